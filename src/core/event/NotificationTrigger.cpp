/*
 * Connects a named notification to calls set up in content, from Start until OnDestroy.
 */
#include "core/event/NotificationTrigger.h"

#include "core/event/NotificationCenter.h"

using Quorvel::NotificationCenter;
using Quorvel::Observe;

void NotificationTrigger::Start()
{
    if (!m_notification.empty())
        NotificationCenter::AddObserver(m_notification, Observe<&NotificationTrigger::HandleNotification>(this));
}

void NotificationTrigger::OnDestroy()
{
    // Observe builds a new observer, equal to the one from Start. The name must also be the same
    // as then, or the entry isn't found.
    if (!m_notification.empty())
        NotificationCenter::RemoveObserver(m_notification, Observe<&NotificationTrigger::HandleNotification>(this));
}

void NotificationTrigger::HandleNotification(const Quorvel::Notification&)
{
    m_onTrigger.Run();
}
