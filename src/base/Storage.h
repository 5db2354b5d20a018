#pragma once
// A storage of the camp: what it holds of its currency adds to the most that the bank can hold.
#include "base/BuildingData.h"
#include "core/GlobalDataManager.h"
#include "engine/object/Object.h"

class Storage : public Object
{
public:
    Storage(CurrencyType p_currency, int /*p_index*/, int p_level, int /*p_upgradeAvailableTimestamp*/)
    {
        for (const std::shared_ptr<StorageData>& data : GlobalDataManager::Data().m_storagesData)
            if (data && data->m_currency == p_currency)
                for (const std::shared_ptr<StorageEvolution>& evolution : data->m_evolutions)
                    if (evolution->m_upgrade.m_level == p_level)
                        _evolution = evolution;
    }

    /// The record of its level; may be null.
    const std::shared_ptr<StorageEvolution>& EvolutionCurrent() const { return _evolution; }

private:
    std::shared_ptr<StorageEvolution> _evolution;
};
