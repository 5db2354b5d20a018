#pragma once
// The button of a member's row. The player's own row has none.
#include "engine/object/Component.h"

class GuildMember;

class GuildMemberCellDisplay : public Component
{
public:
    Ref<SceneObject> m_openButton;

    void UpdateWith(const std::shared_ptr<GuildMember>& p_member, int p_position);
    /// Bound to the button: brings the row into view and says who was tapped, and where.
    void OpenDetails();

private:
    std::shared_ptr<GuildMember> _member;

    BOOST_DESCRIBE_CLASS(GuildMemberCellDisplay, (Component), (m_openButton, OpenDetails), (), ())
};
