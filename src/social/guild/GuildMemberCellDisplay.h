#pragma once
// The button in a member's row that opens the member's profile, or the menu to manage the member. Hidden in the player's own row.
#include "engine/object/Component.h"

class GuildMember;

class GuildMemberCellDisplay : public Component
{
public:
    Ref<SceneObject> m_openButton;

    void UpdateWith(const std::shared_ptr<GuildMember>& p_member, int p_position);
    /// Bound to the button: scrolls the row into view and publishes GuildMemberDetailsEvent.
    void OpenDetails();

private:
    std::shared_ptr<GuildMember> _member;

    BOOST_DESCRIBE_CLASS(GuildMemberCellDisplay, (Component), (m_openButton, OpenDetails), (), ())
};
