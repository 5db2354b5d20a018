#include "sequence/tutorial/CompleteTutorial.h"

#include "sequence/tutorial/Tutorial.h"

void CompleteTutorial::Start()
{
    Tutorial::CompleteTutorial(m_tutorialKey);
}
