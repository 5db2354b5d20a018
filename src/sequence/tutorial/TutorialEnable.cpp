#include "sequence/tutorial/TutorialEnable.h"

#include "session/Session.h"

void TutorialEnable::Start()
{
    Owner().SetActive(Session::UserCurrent()->TutoState() == m_unlockIf);
}
