#pragma once
// Prices in premium currency for waiting time and missing resources, from the server's tables.
#include "economy/Money.h"
#include "economy/PremiumPrice.h"
#include "session/content/ContentRevision.h"

#include <vector>

class Upgradable;

class EconomyContent : public ContentRevision
{
public:
    using Pairs = std::vector<EconomyPair>;

    // Points of each table in the order of the reply; the server sends them ascending.
    Pairs m_freemium1ToPremium;
    Pairs m_freemium2ToPremium;
    Pairs m_freemium3ToPremium;
    Pairs m_secondToPremium;

    void ParseData(const Value& p_data, bool p_saveJson) override;

    /// The price to skip the rest of a task: its whole price times the share that is left, at least 1. 0 when no time is left.
    static int GetPremiumPriceForTime(int p_timeInSeconds, int p_timeTotalInSeconds);
    /// The price to finish the running upgrade now; 0 when there is nothing to wait for.
    static int GetPremiumPriceToFinish(const Upgradable& p_upgradable);
    static int GetPremiumPriceForFreemium(const Money& p_freemium);
    /// The price of all amounts together, at least 1.
    static int GetPremiumPriceForFreemium(const std::vector<Money>& p_freemiums);
    static int GetPremiumUsingValues(const EconomyPair& p_min, const EconomyPair& p_max, int p_value);
};
