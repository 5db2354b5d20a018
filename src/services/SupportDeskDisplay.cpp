/*
 * Shows the count of each refresh event on the badge and hides the badge at zero.
 */
#include "services/SupportDeskDisplay.h"

#include "engine/ui/Image.h"
#include "engine/ui/text/Text.h"

void SupportDeskDisplay::Awake()
{
    NotificationSystem::Subscribe(this); // not in Start(): the first answer may come before the first frame
    // A default event carries 0, so both parts are hidden until a real count arrives.
    HandleEvent(SupportDeskRefreshEvent());
}

void SupportDeskDisplay::HandleEvent(const SupportDeskRefreshEvent& p_event)
{
    const bool isVisible = p_event.NotificationCount > 0;
    if (NotificationBadgeCount)
    {
        NotificationBadgeCount->m_text = std::to_string(p_event.NotificationCount);
        NotificationBadgeCount->SetEnabled(isVisible);
    }
    if (NotificationBadge)
        NotificationBadge->SetEnabled(isVisible);
}
