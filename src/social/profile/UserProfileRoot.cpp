/*
 * Offers its owner as the place for embedded profiles while it is enabled, and broadcasts the
 * event that closes them.
 */
#include "social/profile/UserProfileRoot.h"

#include "core/event/NotificationSystem.h"
#include "social/profile/UserProfileDisplay.h"

void UserProfileRoot::OnEnable()
{
    UserProfileDisplay::Root = Owner();
}

void UserProfileRoot::OnDisable()
{
    UserProfileDisplay::Root = nullptr;
}

void UserProfileRoot::CloseUserProfile()
{
    NotificationSystem::Publish(CloseProfileDisplayEvent());
}
