/*
 * Finds the player's camp by the unit it trains, passing over camps of unknown kind.
 */
#include "base/CampDisplay.h"

#include "base/Camp.h"
#include "session/Session.h"

std::shared_ptr<Building> CampDisplay::FindBuilding() const
{
    for (const std::shared_ptr<Camp>& camp : Session::UserCurrent()->m_camps)
        if (camp->Data() && camp->Data()->m_unit == m_unit)
            return camp;
    return nullptr;
}
