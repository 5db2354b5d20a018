#pragma once
#include <memory>

class UnitData;

/// The player pays to fill the attack army at once, without waiting for the camps.
struct BuyRefillEvent
{
    std::shared_ptr<UnitData> m_unit; ///< the troop that takes longest; null when none is missing
    double m_time = 0;                ///< seconds until the last troop would be trained
    int m_premium = 0;
};
