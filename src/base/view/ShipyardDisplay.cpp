/*
 * Sets the level once at start, without the build-up effect, from the unlocked turtles.
 */
#include "base/view/ShipyardDisplay.h"

#include "base/view/UpgradeDisplay.h"
#include "session/SessionState.h"
#include "session/User.h"

void ShipyardDisplay::Start()
{
    if (m_upgradeDisplay)
        m_upgradeDisplay->SetLevel(Session::UserCurrent()->NbTurtleUnlocked(), false);
}
