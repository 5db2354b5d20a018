/*
 * Publishes HelpInfoClosedEvent on destruction, so whatever removes the component also announces
 * the closing.
 */
#include "sequence/HelpInfo.h"

#include "core/NotificationSystem.h"
#include "sequence/Tutorial.h"

void HelpInfo::OnDestroy()
{
    NotificationSystem::Publish(HelpInfoClosedEvent());
}
