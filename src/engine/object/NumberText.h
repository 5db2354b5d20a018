#pragma once
// Reads numbers from texts. The locale has no influence.
#include <charconv>
#include <cmath>
#include <optional>
#include <string_view>
#include <type_traits>
#include <vector>

/// The number, if the text holds nothing else. None otherwise, for a number outside T's range, and for "nan" and "inf".
template <class T>
std::optional<T> ReadNumber(std::string_view p_text)
{
    T number{};
    const char* const end = p_text.data() + p_text.size();
    const auto [stop, error] = std::from_chars(p_text.data(), end, number);
    if (error != std::errc() || stop != end)
        return std::nullopt;
    if constexpr (std::is_floating_point_v<T>)
        if (!std::isfinite(number))
            return std::nullopt;
    return number;
}

/// The numbers in a text such as "0 0 40 5" or "(1, 2)".
inline std::vector<float> NumbersIn(std::string_view p_text)
{
    std::vector<float> numbers;
    const char* at = p_text.data();
    const char* const end = at + p_text.size();
    while (at < end)
    {
        float number = 0;
        const auto [next, error] = std::from_chars(at, end, number);
        if (error == std::errc())
            numbers.push_back(number);
        at = error == std::errc() ? next : at + 1;
    }
    return numbers;
}
