/*
 * Computes a stat's value from its default and the modifiers that name it. Evaluate starts from
 * the default each time, so removing a modifier needs no undo step, just another call with the
 * shorter list.
 */
#include "army/stat/Variable.h"

#include <cmath>
#include <cstdint>
#include <limits>

namespace
{
/// p_value as a T. An int is rounded towards 0 and clamped, with 0 for NaN.
template <class T>
T Amount(float p_value)
{
    // The limit is 2 to the power of 31, because the largest int has no exact float; casting a
    // float outside the int range would be undefined.
    if constexpr (std::is_same_v<T, float>)
        return p_value;
    else if (std::isnan(p_value))
        return 0;
    else if (p_value >= 2147483648.0f)
        return std::numeric_limits<T>::max();
    else if (p_value <= -2147483648.0f)
        return std::numeric_limits<T>::min();
    else
        return static_cast<T>(p_value);
}
} // namespace

template <class T>
void Variable<T>::Evaluate(std::span<const Mutagen> p_mutagens)
{
    using Mode = MutagenData::MutagenMode;
    // With a wide sum, integers wrap around once at the end instead of overflowing in between.
    using Sum = std::conditional_t<std::is_same_v<T, int>, std::int64_t, T>;

    // Replacements and sums are collected apart, so an Add counts even if a Set follows it. With
    // default 100, Set 50 at rank 1, Set 80 at rank 0 and Add 10, the second Set is ignored and
    // the result is 50 + 10 = 60.
    T base = m_defaultValue;
    Sum sum{};
    int bestRank = 0;
    auto replace = [&](const MutagenData& p_mutagen, T p_value)
    {
        if (p_mutagen.m_rank < bestRank)
            return;
        base = p_value;
        bestRank = p_mutagen.m_rank;
    };

    for (const Mutagen& mutagen : p_mutagens)
    {
        if (mutagen->m_variableName != m_name)
            continue;
        if constexpr (std::is_same_v<T, bool>)
        {
            if (mutagen->m_mode == Mode::Enable || mutagen->m_mode == Mode::Disable)
                replace(*mutagen, mutagen->m_mode == Mode::Enable);
        }
        else if (mutagen->m_mode == Mode::Set)
            replace(*mutagen, Amount<T>(mutagen->m_value));
        else if (mutagen->m_mode == Mode::Add)
            sum += Amount<T>(mutagen->m_value);
        else if (mutagen->m_mode == Mode::Sub)
            sum -= Amount<T>(mutagen->m_value);
    }

    if constexpr (std::is_same_v<T, bool>)
        _cachedValue = base;
    else
        _cachedValue = static_cast<T>(sum + base);
    _init = true;
}

// Evaluate is defined in this file, so a further stat type needs its own line here to link.
template class Variable<int>;
template class Variable<float>;
template class Variable<bool>;
