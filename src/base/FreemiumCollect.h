#pragma once
// The coins that fly from a mine to their currency's bar. No screen shows them yet, so none are ever on their way.
#include "economy/Money.h"

#include <map>

/// Coins have landed: this balance is to be shown now.
struct CurrencyCollectedEvent
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_newValue = 0;
};

class FreemiumCollect
{
public:
    /// The currencies with coins in the air, and how many flights. The bar shows the new balance when they land.
    static std::map<CurrencyType, int>& CurrencyAnimated()
    {
        static std::map<CurrencyType, int> animated;
        return animated;
    }
};
