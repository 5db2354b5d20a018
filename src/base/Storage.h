#pragma once
// A storage of the camp: its capacity adds to the most that the bank can hold of its currency.
#include "base/CurrencyBuilding.h"

class Storage : public BuildingOf<StorageData, CurrencyBuilding>
{
public:
    /// p_upgradeAvailableTimestamp: when the running upgrade ends; -1 when there is none.
    Storage(CurrencyType p_currencyType, int p_index, int p_level, int p_upgradeAvailableTimestamp);

    CurrencyType Currency() const { return m_type; }

protected:
    std::unique_ptr<BuildingUpgradeEndEvent> CreateUpgradeEvent() override { return std::make_unique<StorageUpgradeEvent>(Slot()); }
    std::unique_ptr<BuildingUpgradeBeginEvent> CreateUpgradeBeginEvent() override
    {
        return std::make_unique<StorageUpgradeBeginEvent>(Slot());
    }
};
