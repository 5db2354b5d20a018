/*
 * Builds a storage by picking the data of its currency and then applying its level and upgrade
 * time.
 */
#include "base/Storage.h"

#include "session/GlobalDataManager.h"

Storage::Storage(CurrencyType p_currencyType, int p_index, int p_level, int p_upgradeAvailableTimestamp)
    : BuildingOf("storage", p_currencyType, p_index)
{
    FindData(GlobalDataManager::Data().m_storagesData, &StorageData::m_currency, p_currencyType);
    SetState(p_level, p_upgradeAvailableTimestamp);
}
