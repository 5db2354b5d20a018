/*
 * Sends m_notification through the notification center, passing itself along; an empty name sends
 * nothing.
 */
#include "core/SendNotification.h"

#include "core/NotificationCenter.h"

void SendNotification::Send()
{
    if (!m_notification.empty())
        Quorvel::NotificationCenter::Notify(this, m_notification);
}
