/*
 * Subscribes before it completes the lesson. A WorldMapPopupEvent destroys the owner at once, a
 * PopupDisplayedEvent only while a popup is displayed.
 */
#include "sequence/tutorial/CompleteTutorial.h"

#include "engine/object/World.h"
#include "session/Tutorial.h"

void CompleteTutorial::Start()
{
    NotificationSystem::Subscribe(this);
    Tutorial::CompleteTutorial(m_tutorialKey);
}

void CompleteTutorial::HandleEvent(const PopupDisplayedEvent&)
{
    if (PopupSystem::DisplayingPopup())
        Destroy(&Owner());
}

void CompleteTutorial::HandleEvent(const WorldMapPopupEvent&)
{
    Destroy(&Owner());
}
