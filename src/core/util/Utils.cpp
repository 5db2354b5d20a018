/*
 * Converts numbers, colours and vector texts, and adds helpers for time, hashing and nested
 * dictionaries. The vector readers share one path: Parts cuts the text at its commas and
 * ParseFloat reads each piece. ParseVector3 throws on a bad piece, while the two Try functions go
 * through CheckVectorString and report false. The dictionary functions call themselves for nested
 * dictionaries. Both timestamp functions can subtract m_timestampOffset, so it must be set before
 * server times are compared.
 */
#include "core/util/Utils.h"

#include "engine/object/Clock.h"
#include "engine/object/NumberText.h"
#include "engine/platform/Log.h"
#include "engine/platform/Random.h"

#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <boost/core/demangle.hpp>
#include <cmath>
#include <fmt/format.h>
#include <optional>
#include <stdexcept>

namespace
{
std::optional<float> ParseFloat(std::string_view p_text)
{
    std::string_view text = boost::algorithm::trim_copy_if(p_text, boost::algorithm::is_any_of(" \t\r\n"));
    // Drops the plus of "+5", but keeps it in "+-5", which would otherwise turn into the valid
    // "-5".
    if (text.size() > 1 && text[0] == '+' && text[1] != '-')
        text.remove_prefix(1);
    if (const auto number = ReadNumber<float>(text))
        return number;
    // A number that is too small for a float becomes 0.
    const auto number = ReadNumber<double>(text);
    // The size tells a too small number from a too large one: 1e-50 is accepted and cast to 0,
    // 1e50 is refused.
    return number && std::abs(*number) < 1 ? std::optional(static_cast<float>(*number)) : std::nullopt;
}

/// The parts between the commas, without the text's first and last character.
std::vector<std::string_view> Parts(std::string_view p_vectorText)
{
    std::vector<std::string_view> parts;
    // For an empty text substr would throw, as position 1 lies past its end.
    if (p_vectorText.size() < 2)
        return parts;
    std::string_view rest = p_vectorText.substr(1, p_vectorText.size() - 2);
    for (auto comma = rest.find(','); comma != std::string_view::npos; comma = rest.find(','))
    {
        parts.push_back(rest.substr(0, comma));
        rest.remove_prefix(comma + 1);
    }
    // The piece after the last comma, so two commas give three parts and "()" gives one empty
    // part. The parts are views into the caller's text and must not outlive it.
    parts.push_back(rest);
    return parts;
}

// Objects are hashed by address, so two objects with equal content differ and the hash is only
// good within one run. Other values are hashed by their text, so values of different kinds with
// the same text hash alike.
std::size_t HashOf(const Value& p_value)
{
    if (const auto object = p_value.As<Object>())
        return std::hash<const void*>()(object.get());
    return std::hash<std::string>()(p_value.ToText());
}
} // namespace

namespace Quorvel
{
int Utils::Timestamp(bool p_useOffset)
{
    // The fraction is cut off before the offset is subtracted: 1000.9 with an offset of 5 gives
    // 995, where TimestampDouble gives 995.9.
    const auto now = static_cast<std::int64_t>(Clock::Current().DeviceDate());
    return static_cast<int>(now - (p_useOffset ? m_timestampOffset : 0));
}

double Utils::TimestampDouble(bool p_useOffset)
{
    return Clock::Current().DeviceDate() - (p_useOffset ? m_timestampOffset : 0);
}

Utils::DateTime Utils::LinuxEpochToDateTime(int p_unixTime)
{
    return DateTime(std::chrono::seconds(p_unixTime));
}

std::int64_t Utils::DateTimeToTimestamp(DateTime p_input)
{
    // The cast rounds towards zero, so half a second before 1970 gives 0, not -1.
    return std::chrono::duration_cast<std::chrono::seconds>(p_input.time_since_epoch()).count();
}

std::string Utils::GroupNumberSeparated(int p_value)
{
    std::string text = fmt::format("{}", p_value);
    // Keeps a space from landing right after the minus: "-123456" becomes "-123 456" and the loop
    // stops at 1.
    const int firstDigit = p_value < 0 ? 1 : 0;
    // Works from the back, so that an inserted space doesn't shift the places still to come:
    // 1234567 gets spaces at 4 and then at 1.
    for (int at = static_cast<int>(text.size()) - 3; at > firstDigit; at -= 3)
        text.insert(static_cast<std::size_t>(at), 1, ' ');
    return text;
}

std::string Utils::GetHexStringFromColor(const Color& p_color)
{
    // Cuts off instead of rounding: 0.5 gives 127.5 and so 7F. Channels must lie between 0 and 1,
    // as nothing is clamped: 2 would give 510, printed as the three digits 1FE.
    const auto byte = [](float p_channel) { return static_cast<unsigned>(static_cast<int>(p_channel * 255)); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(p_color.r), byte(p_color.g), byte(p_color.b));
}

std::string Utils::GetColorString(const Color& p_color, std::string_view p_text)
{
    return fmt::format("<color={}>{}</color>", GetHexStringFromColor(p_color), p_text);
}

std::string Utils::GetSizeString(int p_size, std::string_view p_text)
{
    return fmt::format("<size={}>{}</size>", p_size, p_text);
}

void Utils::Log(std::string_view p_text)
{
    ::Log::Info("{}", p_text);
}

std::string Utils::FormatException(const std::exception& p_exception)
{
    // typeid looks through the reference at the thrown type, so the text names
    // std::invalid_argument, not std::exception.
    return fmt::format("{}: {}", boost::core::demangle(typeid(p_exception).name()), p_exception.what());
}

glm::vec3 Utils::ParseVector3(std::string_view p_vector3Str)
{
    glm::vec3 vector(0);
    const auto parts = Parts(p_vector3Str);
    if (parts.size() != 3)
        return vector;
    for (int i = 0; i < 3; ++i)
    {
        const auto number = ParseFloat(parts[static_cast<std::size_t>(i)]);
        if (!number)
            throw std::invalid_argument(fmt::format("\"{}\" is no vector", p_vector3Str));
        vector[i] = *number;
    }
    return vector;
}

bool Utils::TryParseVector3(std::string_view p_text, glm::vec3& p_vector)
{
    std::vector<float> parts;
    const bool good = CheckVectorString(p_text, 3, parts);
    // One bad part clears the whole vector: "(1, x, 3)" gives (0, 0, 0). The list may be indexed
    // only when the check succeeded, because it is empty after a wrong count.
    p_vector = good ? glm::vec3(parts[0], parts[1], parts[2]) : glm::vec3(0);
    return good;
}

bool Utils::TryParseVector2(std::string_view p_text, glm::vec2& p_vector)
{
    std::vector<float> parts;
    const bool good = CheckVectorString(p_text, 2, parts);
    p_vector = good ? glm::vec2(parts[0], parts[1]) : glm::vec2(0);
    return good;
}

bool Utils::CheckVectorString(std::string_view p_vectorStr, int p_order, std::vector<float>& p_list)
{
    p_list.clear();
    const auto parts = Parts(p_vectorStr);
    // The test for no parts matters when p_order is 0, which a text of fewer than two characters
    // would otherwise match.
    if (parts.size() != static_cast<std::size_t>(p_order) || parts.empty())
        return false;
    bool good = true;
    for (const std::string_view part : parts)
    {
        const auto number = ParseFloat(part);
        // Doesn't stop at a bad part, so that p_list gets one entry for each part: "(1, x, 3)"
        // gives 1, 0, 3 and false.
        good = good && number;
        p_list.push_back(number.value_or(0));
    }
    return good;
}

std::shared_ptr<Dictionary> Utils::ResursivelyMergeIDictionary(std::shared_ptr<Dictionary> p_source, std::shared_ptr<Dictionary> p_update)
{
    if (!p_source)
        return p_update;
    if (!p_update)
        return p_source;
    for (const auto& [key, value] : *p_update)
    {
        Value& merged = (*p_source)[key];
        // Only two dictionaries are merged; otherwise the update's value wins. {a: {x: 1, y: 2}}
        // with {a: {y: 3}} gives {a: {x: 1, y: 3}}, but with {a: 5} it gives {a: 5}.
        if (merged.IsDictionary() && value.IsDictionary())
            ResursivelyMergeIDictionary(merged.AsDictionary(), value.AsDictionary());
        else
            merged = value;
    }
    return p_source;
}

void Utils::DisplayDictionaryString(std::string& p_text, const std::shared_ptr<Dictionary>& p_dictionary)
{
    if (!p_dictionary)
        return;
    for (const auto& [key, value] : *p_dictionary)
    {
        p_text += key + " : ";
        if (value.IsDictionary())
        {
            p_text += "{\n";
            DisplayDictionaryString(p_text, value.AsDictionary());
            p_text += "}\n";
        }
        else
            p_text += value.ToText() + "\n";
    }
}

void Utils::DisplayRecursively(const std::shared_ptr<Dictionary>& p_dictionary)
{
    if (!p_dictionary)
        return;
    for (const auto& [key, value] : *p_dictionary)
        if (value.IsDictionary())
            DisplayRecursively(value.AsDictionary());
        else
            Log(value.ToText());
}

int Utils::Hash(std::initializer_list<Value> p_values)
{
    // Unsigned, because it may overflow.
    unsigned hash = START_HASH;
    // The multiplication makes the order count: hashes 1 and 2 give (17 * 23 + 1) * 23 + 2 = 9018,
    // swapped they give 9040. A skipped None leaves no trace, so its position doesn't matter.
    for (const Value& value : p_values)
        if (!value.IsNone())
            hash = hash * HASH_MODIFIER + static_cast<unsigned>(HashOf(value));
    return static_cast<int>(hash);
}

void Utils::SetRandomSeed(int p_seed)
{
    Random::Seed(p_seed);
}
} // namespace Quorvel
