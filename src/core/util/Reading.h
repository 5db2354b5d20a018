#pragma once
// Reads members of server replies and content records. A whole number may come as a number or as its decimal text, an enumerator as its
// exact name. A missing member or another form throws a ReadError, unless the function says otherwise.
#include "engine/object/Value.h"

#include <boost/describe/enum_from_string.hpp>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

class ReadError : public std::runtime_error
{
    using std::runtime_error::runtime_error;
};

namespace Reading
{
/// Throws a ReadError that names the member.
[[noreturn]] void Fail(std::string_view p_expected, std::string_view p_key);

int Integer(const Value& p_dictionary, std::string_view p_key);
/// p_fallback when the member is missing or null.
int Integer(const Value& p_dictionary, std::string_view p_key, int p_fallback);
/// None unless the member is a whole number that fits an int.
std::optional<int> TryInteger(const Value& p_dictionary, std::string_view p_key);
/// A whole number of 64 bits, for times; p_fallback when it is missing or no whole number.
std::int64_t Long(const Value& p_dictionary, std::string_view p_key, std::int64_t p_fallback);
/// Whether the member is true or the text "true" in any letter case. Never throws.
bool Truth(const Value& p_dictionary, std::string_view p_key);
/// The member as text. Throws when it is missing, null, a list or a dictionary.
std::string Text(const Value& p_dictionary, std::string_view p_key);

template <class E>
E Enumerator(const Value& p_dictionary, std::string_view p_key)
{
    E value{};
    if (!boost::describe::enum_from_string(p_dictionary[p_key].AsText().c_str(), value))
        Fail("a known name", p_key);
    return value;
}
} // namespace Reading
