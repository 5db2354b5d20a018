/*
 * Reads the tutorial's state once, in Start, and shows or hides the object by it.
 */
#include "sequence/tutorial/TutorialEnable.h"

#include "session/SessionState.h"
#include "session/User.h"

void TutorialEnable::Start()
{
    Owner().SetActive(Session::UserCurrent()->TutoState() == m_unlockIf);
}
