/*
 * Keeps the member of one row, and turns a tap on its button into events that other classes
 * handle.
 */
#include "social/guild/GuildMemberCellDisplay.h"

#include "core/list/ScrollRectVerticalPosition.h"
#include "core/widget/OptionalParts.h"
#include "engine/ui/RectTransform.h"
#include "social/GuildEvents.h"
#include "social/GuildMember.h"

void GuildMemberCellDisplay::UpdateWith(const std::shared_ptr<GuildMember>& p_member, int)
{
    _member = p_member;
    OptionalParts::Show(m_openButton, p_member && !p_member->IsUser());
}

void GuildMemberCellDisplay::OpenDetails()
{
    if (!_member)
        return;
    // Scrolling is requested first; the button's position is read afterwards, so it includes any
    // movement made by then.
    NotificationSystem::Publish(DisplayRectScrollEvent(GetComponent<RectTransform>()->ScreenRect()));
    NotificationSystem::Publish(GuildMemberDetailsEvent{_member, glm::vec2(m_openButton->Position())});
}
