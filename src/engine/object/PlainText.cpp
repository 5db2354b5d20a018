#include "engine/object/PlainText.h"

#include <algorithm>
#include <array>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/trim.hpp>

namespace
{
constexpr std::size_t kLongest = 3; // bytes of an unseen letter

/// The bytes of the unseen letter that the text begins with; 0 when one can see it.
std::size_t UnseenBytes(std::string_view p_text)
{
    struct Range
    {
        std::string_view m_first, m_last;
    };
    static constexpr std::array kUnseen = {
        Range{"\x7F", "\x7F"},                 // delete
        Range{"\xC2\x80", "\xC2\x9F"},         // more control letters
        Range{"\xD8\x9C", "\xD8\x9C"},         // Arabic mark
        Range{"\xE2\x80\x8B", "\xE2\x80\x8F"}, // blanks without width, marks of direction
        Range{"\xE2\x80\xA8", "\xE2\x80\xAE"}, // line separators, embeddings, overrides
        Range{"\xE2\x81\xA0", "\xE2\x81\xAF"}, // joiners, isolates
        Range{"\xEF\xBB\xBF", "\xEF\xBB\xBF"}, // byte order mark
    };
    for (std::size_t length = 1; length <= kLongest; ++length)
        for (const auto& [first, last] : kUnseen)
            if (const std::string_view letter = p_text.substr(0, length); first.size() == length && letter >= first && letter <= last)
                return length;
    return 0;
}
} // namespace

std::string PlainText(std::string_view p_text)
{
    std::string plain;
    while (!p_text.empty())
    {
        const std::size_t unseen = UnseenBytes(p_text);
        if (unseen == 0)
            plain += static_cast<unsigned char>(p_text.front()) < ' ' ? ' ' : p_text.front();
        p_text.remove_prefix(std::max<std::size_t>(unseen, 1));
    }
    boost::algorithm::trim_if(plain, boost::algorithm::is_any_of(" "));
    return plain;
}

int CountLetters(std::string_view p_text)
{
    return static_cast<int>(std::ranges::count_if(p_text, [](char p_byte) { return (p_byte & 0xC0) != 0x80; }));
}
