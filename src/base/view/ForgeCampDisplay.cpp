#include "base/view/ForgeCampDisplay.h"

#include "sequence/tutorial/Tutorial.h"
#include "session/Session.h"

int ForgeCampDisplay::GetCurrentBuildingLevel() const
{
    return Tutorial::TutorialCompleted("forge") ? Session::UserCurrent()->MasterLockLevel() : 0;
}
