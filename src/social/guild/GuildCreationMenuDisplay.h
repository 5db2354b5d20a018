#pragma once
// The page that founds or edits a guild: shows the right one of its two forms, or what opens guilds.
#include "engine/object/Component.h"

#include <vector>

class Text;

class GuildCreationMenuDisplay : public Component
{
public:
    Ref<Text> m_teamsLockedText;
    std::vector<Ref<SceneObject>> m_lockedTeamsHideOptions, m_lockedTeamsShowOptions; ///< while guilds are locked
    std::vector<Ref<SceneObject>> m_hideOptions;                                      ///< for players who found one
    std::vector<Ref<SceneObject>> m_showOptions;                                      ///< for those who may edit theirs

    void Start() override { ManageDisplay(); }

    void ManageDisplay();

private:
    BOOST_DESCRIBE_CLASS(GuildCreationMenuDisplay, (Component),
                         (m_teamsLockedText, m_lockedTeamsHideOptions, m_lockedTeamsShowOptions, m_hideOptions, m_showOptions), (), ())
};
