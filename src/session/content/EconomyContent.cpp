/*
 * Turns the server's price points into four tables and answers price questions from them. The
 * static functions read the shared ContentRevisionSystem::m_economyData, whichever object
 * ParseData was called on, and leave the interpolation and clamping to PremiumPrice.
 */
#include "session/content/EconomyContent.h"

#include "core/util/Reading.h"
#include "economy/Upgradable.h"
#include "engine/object/NumberText.h"
#include "session/content/ContentRevisionSystem.h"

#include <algorithm>

namespace
{
/// Points that are no whole numbers are left out.
EconomyContent::Pairs ReadPairs(const Value& p_points)
{
    EconomyContent::Pairs pairs;
    for (const auto& [name, premium] : p_points.Members())
    {
        // The point's value is the member's name and its price the member's content, so "60": 5
        // becomes {60, 5}.
        const std::optional<int> value = ReadNumber<int>(name);
        const std::optional<int> price = Reading::TryInteger(p_points, name);
        if (value && price)
            pairs.push_back({*value, *price});
    }
    return pairs;
}
} // namespace

void EconomyContent::ParseData(const Value& p_data, bool p_saveJson)
{
    // All four tables are checked before anything is stored, so an incomplete reply leaves the old
    // tables and the revision as they were.
    for (const char* key : {"seconds", "freemium1", "freemium2", "freemium3"})
        if (!p_data[key].IsDictionary())
            return;
    ContentRevision::ParseData(p_data, p_saveJson);
    m_secondToPremium = ReadPairs(p_data["seconds"]);
    m_freemium1ToPremium = ReadPairs(p_data["freemium1"]);
    m_freemium2ToPremium = ReadPairs(p_data["freemium2"]);
    m_freemium3ToPremium = ReadPairs(p_data["freemium3"]);
}

int EconomyContent::GetPremiumPriceForTime(int p_timeInSeconds, int p_timeTotalInSeconds)
{
    return PremiumPrice::OfTime(ContentRevisionSystem::m_economyData.m_secondToPremium, p_timeInSeconds, p_timeTotalInSeconds);
}

int EconomyContent::GetPremiumPriceToFinish(const Upgradable& p_upgradable)
{
    // At the highest level there is no next upgrade.
    const Upgrade* const next = p_upgradable.Upgrading() ? p_upgradable.NextUpgrade() : nullptr;
    return next ? GetPremiumPriceForTime(static_cast<int>(p_upgradable.UpgradeTimeLeft()), next->m_duration) : 0;
}

int EconomyContent::GetPremiumPriceForFreemium(const Money& p_freemium)
{
    // Nothing missing costs nothing; the minimum of 1 belongs to the overload for lists.
    if (p_freemium.m_value <= 0)
        return 0;
    const EconomyContent& table = ContentRevisionSystem::m_economyData;
    switch (p_freemium.m_currency)
    {
    case CurrencyType::Freemium1:
        return PremiumPrice::Of(table.m_freemium1ToPremium, p_freemium.m_value);
    case CurrencyType::Freemium2:
        return PremiumPrice::Of(table.m_freemium2ToPremium, p_freemium.m_value);
    case CurrencyType::Freemium3:
        return PremiumPrice::Of(table.m_freemium3ToPremium, p_freemium.m_value);
    // An amount that is already in premium currency adds nothing to the price.
    case CurrencyType::Premium:
        break;
    }
    return 0;
}

int EconomyContent::GetPremiumPriceForFreemium(const std::vector<Money>& p_freemiums)
{
    // The sum has 64 bits because several int prices together could overflow an int; Clamped
    // brings it back into range.
    std::int64_t sum = 0;
    for (const Money& freemium : p_freemiums)
        sum += GetPremiumPriceForFreemium(freemium);
    // Even an empty list, or one whose prices are all 0, costs 1.
    return std::max(1, PremiumPrice::Clamped(sum));
}

int EconomyContent::GetPremiumUsingValues(const EconomyPair& p_min, const EconomyPair& p_max, int p_value)
{
    return PremiumPrice::Between(p_min, p_max, p_value);
}
