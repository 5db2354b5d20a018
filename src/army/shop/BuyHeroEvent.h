#pragma once
// A hero was recruited: he is in the roster already.
#include <memory>

class UnitData;

struct BuyHeroEvent
{
    bool m_tutoShop = false; ///< in one of the two lessons, for which the game paid
    std::shared_ptr<UnitData> m_unit;
};
