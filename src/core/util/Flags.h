#pragma once
// Enumerations whose values are combined: say kIsFlags<E> = true beside the enumeration, then A | B works for it.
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
