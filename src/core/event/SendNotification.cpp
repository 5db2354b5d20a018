/*
 * Sends the notification with this component as sender, without parameters.
 */
#include "core/event/SendNotification.h"

#include "core/event/NotificationCenter.h"

void SendNotification::Send()
{
    if (!m_notification.empty())
        Quorvel::NotificationCenter::Notify(this, m_notification);
}
