#pragma once
#include <boost/algorithm/string/replace.hpp>
#include <string>

namespace Quorvel
{
/// A name that a player chose, for a text with markup: "<b>" and "[TR]" stay letters.
inline std::string WithoutMarkup(std::string p_name)
{
    boost::replace_all(p_name, "<", "\u2039");
    boost::replace_all(p_name, "[", "[\u2060"); // the second letter isn't drawn
    return p_name;
}
} // namespace Quorvel
