#include "session/User.h"

#include "core/NotificationSystem.h"

User::User() = default;
User::~User() = default;

void User::SetTutoState(TutorialState p_state)
{
    if (p_state == _tutoState)
        return;
    _tutoState = p_state;
    NotificationSystem::Publish(TutorialStateUpdateEvent());
}
