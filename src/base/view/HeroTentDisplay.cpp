#include "base/view/HeroTentDisplay.h"

#include "session/Session.h"

int HeroTentDisplay::GetCurrentBuildingLevel() const
{
    return Session::UserCurrent()->MasterLockLevel();
}
