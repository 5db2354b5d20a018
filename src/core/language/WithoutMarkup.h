#pragma once
#include <string>

namespace Quorvel
{
/// Replaces each "<" in a name that a player chose, so that it can't add markup.
inline std::string WithoutMarkup(std::string p_name)
{
    for (std::size_t at = 0; (at = p_name.find('<', at)) != std::string::npos;)
        p_name.replace(at, 1, "\u2039");
    return p_name;
}
} // namespace Quorvel
