#pragma once
// Helpers for the whole game, such as the server's time, number texts, vector texts and dictionaries of replies.
//
// Compare a time from the server only with Timestamp(true) or TimestampDouble(true). Stored positions are vector texts such as "(1.5, 0.0,
// -2.3)". No text here depends on the locale.
#include "engine/object/Color.h"
#include "engine/object/Value.h"
#include "engine/platform/Random.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <chrono>
#include <exception>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

/// Texts that the server uses for enumerators instead of their names. Specialise it beside the enumeration.
template <class E>
struct EnumDescriptions
{
    static constexpr std::initializer_list<std::pair<E, std::string_view>> kAll = {};
};

namespace Quorvel::Utils
{
// --- Clock ---
inline constexpr int DAY = 86400;
inline constexpr int HOUR = 3600;
/// Seconds by which the device's clock runs ahead of the server's. RequestManager sets it.
inline int m_timestampOffset = 0;

/// Whole seconds since 1970, UTC; with the offset, the server's time.
int Timestamp(bool p_useOffset);
double TimestampDouble(bool p_useOffset);

using DateTime = std::chrono::system_clock::time_point; ///< UTC
DateTime LinuxEpochToDateTime(int p_unixTime);
std::int64_t DateTimeToTimestamp(DateTime p_input);

// --- Numbers and texts ---
std::string GroupNumberSeparated(int p_value);           ///< "1 234 567"
std::string GetHexStringFromColor(const Color& p_color); ///< "#7FFF00"; ignores alpha
std::string GetColorString(const Color& p_color, std::string_view p_text);
std::string GetSizeString(int p_size, std::string_view p_text);

/// The enumerator's description, else its name.
template <class E>
std::string GetEnumDescription(E p_value)
{
    for (const auto& [value, text] : EnumDescriptions<E>::kAll)
        if (value == p_value)
            return std::string(text);
    return boost::describe::enum_to_string(p_value, "");
}
/// The last enumerator with exactly this description, else the one of value 0.
template <class E>
E GetEnumValueFromDescription(std::string_view p_description)
{
    E found{};
    for (const auto& [value, text] : EnumDescriptions<E>::kAll)
        if (text == p_description)
            found = value;
    return found;
}

void Log(std::string_view p_text);
std::string FormatException(const std::exception& p_exception);

// --- Vector texts: the first and last character are dropped, whatever they are ---
/// (0, 0, 0) unless the text has three parts. Throws std::invalid_argument when one of the three is no number.
glm::vec3 ParseVector3(std::string_view p_vector3Str);
bool TryParseVector3(std::string_view p_text, glm::vec3& p_vector);
bool TryParseVector2(std::string_view p_text, glm::vec2& p_vector);
/// Whether the text has p_order parts, all numbers. p_list holds 0 for a part that is no number, and is empty when the count differs.
bool CheckVectorString(std::string_view p_vectorStr, int p_order, std::vector<float>& p_list);

// --- Dictionaries ---
/// Merges p_update into p_source, dictionaries member by member, and returns p_source. When one is null, returns the other.
std::shared_ptr<Dictionary> ResursivelyMergeIDictionary(std::shared_ptr<Dictionary> p_source, std::shared_ptr<Dictionary> p_update);
/// Appends "key : value" lines, with nested dictionaries in braces.
void DisplayDictionaryString(std::string& p_text, const std::shared_ptr<Dictionary>& p_dictionary);
/// Logs all values, nested ones too, without their keys.
void DisplayRecursively(const std::shared_ptr<Dictionary>& p_dictionary);

// --- Others ---
inline constexpr int START_HASH = 17;
inline constexpr int HASH_MODIFIER = 23;
/// One hash for several values; skips None.
int Hash(std::initializer_list<Value> p_values);

/// Uses Random::Range: the same seed gives the same order.
template <class T>
void Shuffle(std::vector<T>& p_list)
{
    for (std::size_t left = p_list.size(); left > 1; --left)
        std::swap(p_list[static_cast<std::size_t>(Random::Range(0, static_cast<int>(left)))], p_list[left - 1]);
}
/// Seeds Random and Random::Decor.
void SetRandomSeed(int p_seed);
} // namespace Quorvel::Utils
