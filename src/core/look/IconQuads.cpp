/*
 * Replaces each known token in a text with its icon tag, one kind of token after the other, and
 * leaves other bracketed text as it is.
 */
#include "core/look/IconQuads.h"

#include <string_view>
#include <utility>

std::string IconQuads::WriteQuadsClass(std::string p_text)
{
    constexpr std::pair<std::string_view, std::string_view> kTokens[] = {
        {"[TR]", R"(<quad class="trophy">)"},     {"[IN]", R"(<quad class="invasion">)"},         {"[WP]", R"(<quad class="war_points">)"},
        {"[TOWER]", R"(<quad class="outpost">)"}, {"[IP]", R"(<quad class="inflection_point">)"},
    };
    for (const auto& [token, tag] : kTokens)
        for (std::size_t at = p_text.find(token); at != std::string::npos; at = p_text.find(token, at + tag.size()))
            p_text.replace(at, token.size(), tag);
    return p_text;
}
