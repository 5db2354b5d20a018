#include "sequence/tutorial/HelpInfo.h"

#include "core/event/NotificationSystem.h"
#include "events/TutorialEvents.h"
#include "sequence/tutorial/Tutorial.h"

void HelpInfo::OnDestroy()
{
    NotificationSystem::Publish(HelpInfoClosedEvent());
}
