/*
 * Applies the lock at the start and again at each change of the tutorial's state.
 */
#include "sequence/tutorial/TutorialLock.h"

#include "engine/physics/Collider.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>

void TutorialLock::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateLock();
}

void TutorialLock::HandleEvent(const TutorialStateUpdateEvent&)
{
    UpdateLock();
}

void TutorialLock::UpdateLock()
{
    const TutorialState state = Session::UserCurrent()->TutoState();
    const bool isUnlocked = state >= m_lockBefore;
    // An exception leaves the lock as it was, which isn't the same as opening it. It counts only
    // for states before m_lockBefore; from there on the lock opens in any case.
    if (!isUnlocked && std::ranges::count(m_unlockException, state) > 0)
        return;
    if (m_collider)
        m_collider->SetEnabled(isUnlocked);
    else
        Owner().SetActive(isUnlocked);
}
