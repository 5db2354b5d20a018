/*
 * Passes m_tutorialKey to Tutorial::CompleteTutorial as soon as the component starts.
 */
#include "sequence/CompleteTutorial.h"

#include "sequence/Tutorial.h"

void CompleteTutorial::Start()
{
    Tutorial::CompleteTutorial(m_tutorialKey);
}
