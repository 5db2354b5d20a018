/*
 * Makes the service that Current() uses by default, and appends each scheduled notification, even
 * if its id is there already.
 */
#include "engine/platform/LocalNotifications.h"

#include "engine/platform/Log.h"

std::shared_ptr<LocalNotifications> LocalNotifications::MakeOwn()
{
    return std::make_shared<KeptNotifications>();
}

void KeptNotifications::Schedule(const LocalNotification& p_notification)
{
    Log::Info("Notification in {} s: {}", p_notification.m_delay, p_notification.m_text);
    m_scheduled.push_back(p_notification);
}
