#pragma once
#include <memory>

class UnitData;

/// The player fills his attack army with troops that the camps were still to train.
struct BuyRefillEvent
{
    std::shared_ptr<UnitData> m_unit; ///< that takes longest; null when nothing is missing any more
    double m_time = 0;                ///< seconds that it would take
    int m_premium = 0;
};
