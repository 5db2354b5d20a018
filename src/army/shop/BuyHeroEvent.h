#pragma once
// A hero was recruited and is in the roster already.
#include <memory>

class UnitData;

struct BuyHeroEvent
{
    bool m_tutoShop = false; ///< in one of the two shop lessons, in which the game pays
    std::shared_ptr<UnitData> m_unit;
};
