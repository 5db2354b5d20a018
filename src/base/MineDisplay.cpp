/*
 * Finds the mine this view stands for, or null when none matches.
 */
#include "base/MineDisplay.h"

#include "base/Mine.h"
#include "session/Session.h"

std::shared_ptr<Building> MineDisplay::FindBuilding() const
{
    return FindIn(Session::UserCurrent()->m_mines);
}
