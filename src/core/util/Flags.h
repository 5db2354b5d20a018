#pragma once
// Operators for enumerations whose values are combined: with kIsFlags<E> = true beside the enumeration, A | B works for it.
#include <type_traits>

template <class E>
inline constexpr bool kIsFlags = false;

template <class E>
    requires kIsFlags<E>
constexpr E operator|(E p_left, E p_right)
{
    using Number = std::underlying_type_t<E>;
    return static_cast<E>(static_cast<Number>(p_left) | static_cast<Number>(p_right));
}

/// Whether the two have a value in common.
template <class E>
    requires kIsFlags<E>
constexpr bool HasAny(E p_left, E p_right)
{
    using Number = std::underlying_type_t<E>;
    return (static_cast<Number>(p_left) & static_cast<Number>(p_right)) != 0;
}

/// Whether the first has all values of the second.
template <class E>
    requires kIsFlags<E>
constexpr bool HasAll(E p_flags, E p_asked)
{
    using Number = std::underlying_type_t<E>;
    return (static_cast<Number>(p_flags) & static_cast<Number>(p_asked)) == static_cast<Number>(p_asked);
}

/// p_flags without the values of p_taken.
template <class E>
    requires kIsFlags<E>
constexpr E Without(E p_flags, E p_taken)
{
    using Number = std::underlying_type_t<E>;
    return static_cast<E>(static_cast<Number>(p_flags) & ~static_cast<Number>(p_taken));
}
