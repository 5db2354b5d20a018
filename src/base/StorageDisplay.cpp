/*
 * Finds the storage this view stands for, or null when none matches.
 */
#include "base/StorageDisplay.h"

#include "base/Storage.h"
#include "session/Session.h"

std::shared_ptr<Building> StorageDisplay::FindBuilding() const
{
    return FindIn(Session::UserCurrent()->m_storages);
}
