/*
 * Sets its object active or inactive once, at the start, by comparing the user's tutorial state
 * with m_unlockIf.
 */
#include "sequence/TutorialEnable.h"

#include "session/Session.h"

void TutorialEnable::Start()
{
    Owner().SetActive(Session::UserCurrent()->TutoState() == m_unlockIf);
}
