#pragma once
// The arithmetic of every price in premium currency, for the game and for its server alike: they must agree to the last
// crystal.
//
// Prices are defined in single precision, divided before multiplied: any other order or precision gives a price that is one
// off here and there.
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

/// Between two points, or on their line beyond the second.
inline int Between(const EconomyPair& p_min, const EconomyPair& p_max, int p_value)
{
    if (p_value < p_min.m_value)
        return 1;
    if (p_max.m_value == p_min.m_value)
        return p_min.m_premium;
    const float share = Difference(p_value, p_min.m_value) / Difference(p_max.m_value, p_min.m_value);
    return Clamped(p_min.m_premium + Truncated(share * Difference(p_max.m_premium, p_min.m_premium)));
}

/// Of a value above 0, by a table in ascending order.
inline int Of(const std::vector<EconomyPair>& p_table, int p_value)
{
    if (p_table.empty())
        return 1; // the server has not told yet
    const EconomyPair* lower = &p_table.front();
    const EconomyPair* upper = lower;
    while (p_value >= upper->m_value && upper != &p_table.back())
        lower = std::exchange(upper, upper + 1);
    return Between(*lower, *upper, p_value);
}

/// To skip what is left of a task. The table prices the whole task, and the rest pays its share.
inline int OfTime(const std::vector<EconomyPair>& p_table, int p_left, int p_whole)
{
    if (p_left < 1)
        return 0;
    const int whole = std::max(p_left, p_whole);
    const float share = static_cast<float>(p_left) / static_cast<float>(whole);
    return std::max(1, Clamped(Truncated(share * static_cast<float>(Of(p_table, whole)))));
}
} // namespace PremiumPrice
