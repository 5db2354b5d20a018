/*
 * Polls CanShare every frame to show or hide the button, and checks it again before publishing the
 * request.
 */
#include "plan/video/ReplayShare.h"

#include "plan/video/ReplayKitSystem.h"

void ReplayShare::Update()
{
    m_buttonShare->SetActive(ReplayKitSystem::CanShare());
}

void ReplayShare::Share()
{
    if (ReplayKitSystem::CanShare())
        NotificationSystem::Publish(ReplayKitShareRecordEvent());
}
