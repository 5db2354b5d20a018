/*
 * Requests the count when it is enabled and at each WorldmapDisplayEvent. The request returns
 * nothing: SupportDeskManager answers through SupportDeskRefreshEvent, at once with the cached
 * number and later with the new one.
 */
#pragma once
// The number of unread messages on the help button. Hidden while there are none.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/WorldmapEvents.h"
#include "services/SupportDeskManager.h"

class Image;
class Text;

class SupportDeskDisplay : public Component,
                           public Hears<SupportDeskDisplay, SupportDeskRefreshEvent, WorldmapDisplayEvent>
{
public:
    // Either reference may be unset: HandleEvent tests each one by itself.
    Ref<Text> NotificationBadgeCount;
    Ref<Image> NotificationBadge;

    void Awake() override;
    void OnEnable() override { SupportDeskManager::GetNotificationsCount(); }
    void HandleEvent(const SupportDeskRefreshEvent& p_event);
    void HandleEvent(const WorldmapDisplayEvent&) { SupportDeskManager::GetNotificationsCount(); }

private:
    BOOST_DESCRIBE_CLASS(SupportDeskDisplay, (Component), (NotificationBadgeCount, NotificationBadge), (), ())
};
