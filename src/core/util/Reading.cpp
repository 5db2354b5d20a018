/*
 * Converts members of a dictionary by way of their text, so the number 12 and the text "12" are
 * read alike. The strict functions report a bad member through one function that throws; the
 * lenient ones return an empty result, a fallback or false.
 */
#include "core/util/Reading.h"

#include "engine/object/NumberText.h"

#include <fmt/format.h>
#include <strings.h>

void Reading::Fail(std::string_view p_expected, std::string_view p_key)
{
    throw ReadError(fmt::format("\"{}\" is not {}", p_key, p_expected));
}

std::optional<int> Reading::TryInteger(const Value& p_dictionary, std::string_view p_key)
{
    return ReadNumber<int>(p_dictionary[p_key].ToText());
}

int Reading::Integer(const Value& p_dictionary, std::string_view p_key)
{
    const std::optional<int> number = TryInteger(p_dictionary, p_key);
    if (!number)
        Fail("a whole number", p_key);
    return *number;
}

int Reading::Integer(const Value& p_dictionary, std::string_view p_key, int p_fallback)
{
    // Only a missing or null member gets the fallback. One that is present but no whole number
    // still throws, unlike in Long.
    return p_dictionary[p_key].IsNone() ? p_fallback : Integer(p_dictionary, p_key);
}

std::int64_t Reading::Long(const Value& p_dictionary, std::string_view p_key, std::int64_t p_fallback)
{
    return ReadNumber<std::int64_t>(p_dictionary[p_key].ToText()).value_or(p_fallback);
}

bool Reading::Truth(const Value& p_dictionary, std::string_view p_key)
{
    return strcasecmp(p_dictionary[p_key].ToText().c_str(), "true") == 0;
}

std::string Reading::Text(const Value& p_dictionary, std::string_view p_key)
{
    const Value& value = p_dictionary[p_key];
    // Numbers and truth values pass and are returned in their text form.
    if (value.IsNone() || value.IsList() || value.IsDictionary())
        Fail("a text", p_key);
    return value.ToText();
}
