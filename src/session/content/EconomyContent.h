#pragma once
// What waiting time and missing resources cost in premium currency: every such price of the game. The static operations
// answer from the current table; prices between two of its points are interpolated, those beyond the last extrapolated.
// Screens ask every frame while a countdown runs.
#include "economy/Money.h"
#include "economy/PremiumPrice.h"
#include "session/content/ContentRevision.h"

#include <vector>

class Upgradable;

class EconomyContent : public ContentRevision
{
public:
    using Pairs = std::vector<EconomyPair>;

    // In the order of the reply, which the server sends ascending.
    Pairs m_freemium1ToPremium;
    Pairs m_freemium2ToPremium;
    Pairs m_freemium3ToPremium;
    Pairs m_secondToPremium;

    void ParseData(const Value& p_data, bool p_saveJson) override;

    /// To skip what is left of a task. The table prices the whole task, and the rest pays its share.
    static int GetPremiumPriceForTime(int p_timeInSeconds, int p_timeTotalInSeconds);
    /// To end the running upgrade now; 0 when none runs.
    static int GetPremiumPriceToFinish(const Upgradable& p_upgradable);
    static int GetPremiumPriceForFreemium(const Money& p_freemium);
    /// Of all together: at least 1.
    static int GetPremiumPriceForFreemium(const std::vector<Money>& p_freemiums);
    static int GetPremiumUsingValues(const EconomyPair& p_min, const EconomyPair& p_max, int p_value);
};
