#pragma once
// The page for creating or editing a guild. Shows the form that the player may use, or how to unlock guilds.
#include "engine/object/Component.h"

#include <vector>

class Text;

class GuildCreationMenuDisplay : public Component
{
public:
    Ref<Text> m_teamsLockedText;
    // While guilds are locked, the first are hidden and the second shown.
    std::vector<Ref<SceneObject>> m_lockedTeamsHideOptions, m_lockedTeamsShowOptions;
    std::vector<Ref<SceneObject>> m_hideOptions; ///< the form for creating a guild
    std::vector<Ref<SceneObject>> m_showOptions; ///< the form for editing the player's guild

    void Start() override { ManageDisplay(); }

    void ManageDisplay();

private:
    BOOST_DESCRIBE_CLASS(GuildCreationMenuDisplay, (Component),
                         (m_teamsLockedText, m_lockedTeamsHideOptions, m_lockedTeamsShowOptions, m_hideOptions, m_showOptions), (), ())
};
