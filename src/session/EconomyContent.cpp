/*
 * Turns the server's price points into premium prices by drawing straight lines between
 * neighbouring points. ParseData fills the four tables, and the price methods read them from the
 * shared ContentRevisionSystem::m_economyData, not from the object at hand. Until a table has
 * points, its prices are 1.
 */
#include "session/EconomyContent.h"

#include "core/Reading.h"
#include "session/ContentRevisionSystem.h"

#include <algorithm>
#include <charconv>
#include <limits>

// Prices are defined in single precision, divided before multiplied: any other order or precision gives a price that is one
// off here and there.
namespace
{
int Clamped(std::int64_t p_value)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(p_value, Limits::min(), Limits::max()));
}

std::int64_t Truncated(float p_value)
{
    // Casting a float beyond the 64-bit range is undefined, so it is limited first. The cast then
    // drops the fraction.
    constexpr float kLimit = 1e18f;
    return static_cast<std::int64_t>(std::clamp(p_value, -kLimit, kLimit));
}

float Difference(int p_left, int p_right)
{
    // Subtracted in 64 bits, because two ints of opposite sign can differ by more than an int
    // holds.
    return static_cast<float>(std::int64_t{p_left} - p_right);
}

/// Points that are no whole numbers are left out.
EconomyContent::Pairs ReadPairs(const Value& p_points)
{
    EconomyContent::Pairs pairs;
    for (const auto& [name, premium] : p_points.Members())
    {
        int value = 0;
        const char* const end = name.data() + name.size();
        const auto [stop, error] = std::from_chars(name.data(), end, value);
        const std::optional<int> price = Reading::TryInteger(p_points, name);
        // The whole name must be a number: "60" passes, while "60s" stops early and is left out.
        if (error == std::errc() && stop == end && price)
            pairs.push_back({value, *price});
    }
    return pairs;
}

// Expects the points in ascending order. With (60, 1), (3600, 20) and (86400, 260), a value of
// 7200 ends between the last two: 3600 / 82800 of 240 is 10.4, so the price is 20 + 10 = 30.
// Beyond the last point, the last line is simply continued.
int PriceOf(const EconomyContent::Pairs& p_pairs, int p_value)
{
    if (p_pairs.empty())
        return 1; // the server has not told yet
    const EconomyPair* lower = &p_pairs.front();
    const EconomyPair* upper = lower;
    while (p_value >= upper->m_value && upper != &p_pairs.back())
        lower = std::exchange(upper, upper + 1);
    return EconomyContent::GetPremiumUsingValues(*lower, *upper, p_value);
}
} // namespace

void EconomyContent::ParseData(const Value& p_data, bool p_saveJson)
{
    // All four tables are checked before anything changes, so an incomplete reply leaves the old
    // prices in place.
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
    if (p_timeInSeconds < 1)
        return 0;
    // The total is raised to at least the time left, which keeps the share at 1 or below. If the
    // total costs 30, a quarter of it left costs 7, as 7.5 is truncated.
    const int total = std::max(p_timeInSeconds, p_timeTotalInSeconds);
    const int price = PriceOf(ContentRevisionSystem::m_economyData.m_secondToPremium, total);
    const float share = static_cast<float>(p_timeInSeconds) / static_cast<float>(total);
    return std::max(1, Clamped(Truncated(share * static_cast<float>(price))));
}

int EconomyContent::GetPremiumPriceForFreemium(const Money& p_freemium)
{
    if (p_freemium.m_value <= 0)
        return 0;
    const EconomyContent& table = ContentRevisionSystem::m_economyData;
    switch (p_freemium.m_currency)
    {
    case CurrencyType::Freemium1:
        return PriceOf(table.m_freemium1ToPremium, p_freemium.m_value);
    case CurrencyType::Freemium2:
        return PriceOf(table.m_freemium2ToPremium, p_freemium.m_value);
    case CurrencyType::Freemium3:
        return PriceOf(table.m_freemium3ToPremium, p_freemium.m_value);
    case CurrencyType::Premium:
        break;
    }
    return 0;
}

int EconomyContent::GetPremiumPriceForFreemium(const std::vector<Money>& p_freemiums)
{
    std::int64_t sum = 0;
    for (const Money& freemium : p_freemiums)
        sum += GetPremiumPriceForFreemium(freemium);
    // Even an empty list costs 1, unlike a single amount of 0, which is free.
    return std::max(1, Clamped(sum));
}

int EconomyContent::GetPremiumUsingValues(const EconomyPair& p_min, const EconomyPair& p_max, int p_value)
{
    if (p_value < p_min.m_value)
        return 1;
    // Also covers a table with a single point, where both ends are the same and the division below
    // would be by zero.
    if (p_max.m_value == p_min.m_value)
        return p_min.m_premium;
    const float share = Difference(p_value, p_min.m_value) / Difference(p_max.m_value, p_min.m_value);
    return Clamped(p_min.m_premium + Truncated(share * Difference(p_max.m_premium, p_min.m_premium)));
}
