#include "engine/platform/LocalNotifications.h"

#include "engine/platform/Log.h"

namespace
{
std::shared_ptr<LocalNotifications> s_notifications;
}

LocalNotifications& LocalNotifications::Current()
{
    if (!s_notifications)
        s_notifications = std::make_shared<KeptNotifications>();
    return *s_notifications;
}

void LocalNotifications::Use(std::shared_ptr<LocalNotifications> p_notifications)
{
    s_notifications = std::move(p_notifications);
}

void KeptNotifications::Schedule(const LocalNotification& p_notification)
{
    Log::Info("Notification in {} s: {}", p_notification.m_delay, p_notification.m_text);
    m_scheduled.push_back(p_notification);
}
