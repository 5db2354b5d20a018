#pragma once
// Calculates prices in premium currency, for the game and its server alike. Both must get exactly the same result.
//
// Prices are defined in single precision, with the division before the multiplication. Any other order or precision makes some prices
// differ by one.
#include <algorithm>
#include <cstdint>
#include <limits>
#include <utility>
#include <vector>

/// One point of a price table.
struct EconomyPair
{
    int m_value = 0; ///< an amount of a resource, or seconds
    int m_premium = 0;
};

namespace PremiumPrice
{
inline int Clamped(std::int64_t p_value)
{
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<std::int64_t>(p_value, Limits::min(), Limits::max()));
}

inline std::int64_t Truncated(float p_value)
{
    constexpr float kLimit = 1e18f;
    return static_cast<std::int64_t>(std::clamp(p_value, -kLimit, kLimit));
}

inline float Difference(int p_left, int p_right)
{
    return static_cast<float>(std::int64_t{p_left} - p_right);
}

/// The price on the line through two points of the table, also beyond the second one. 1 below the first.
inline int Between(const EconomyPair& p_min, const EconomyPair& p_max, int p_value)
{
    if (p_value < p_min.m_value)
        return 1;
    if (p_max.m_value == p_min.m_value)
        return p_min.m_premium;
    const float share = Difference(p_value, p_min.m_value) / Difference(p_max.m_value, p_min.m_value);
    return Clamped(p_min.m_premium + Truncated(share * Difference(p_max.m_premium, p_min.m_premium)));
}

/// The price of a value above 0. The table is in ascending order.
inline int Of(const std::vector<EconomyPair>& p_table, int p_value)
{
    if (p_table.empty())
        return 1; // the server hasn't sent the table yet
    const EconomyPair* lower = &p_table.front();
    const EconomyPair* upper = lower;
    while (p_value >= upper->m_value && upper != &p_table.back())
        lower = std::exchange(upper, upper + 1);
    return Between(*lower, *upper, p_value);
}

/// The price for skipping the rest of a task: the price of the whole task, times the share of its time that is left. At least 1 until the
/// time is over.
inline int OfTime(const std::vector<EconomyPair>& p_table, int p_left, int p_whole)
{
    if (p_left < 1)
        return 0;
    const int whole = std::max(p_left, p_whole);
    const float share = static_cast<float>(p_left) / static_cast<float>(whole);
    return std::max(1, Clamped(Truncated(share * static_cast<float>(Of(p_table, whole)))));
}
} // namespace PremiumPrice
