/*
 * Finds where characters begin and end by decoding one code point after another. Next does the
 * real work: it joins the code points that belong together, and the other functions repeat its
 * steps from byte 0. Nothing is kept between calls, so each of those takes time in proportion to
 * the text it passes.
 */
#include "engine/ui/text/Characters.h"

#include <algorithm>

namespace
{
struct CodePoint
{
    char32_t m_value = 0;
    std::size_t m_end = 0;
};

// p_byte must lie inside the text. A sequence cut short gives U+FFFD and moves on by one byte
// only, so the bytes after it are read again by themselves.
CodePoint Read(std::string_view p_text, std::size_t p_byte)
{
    const auto first = static_cast<unsigned char>(p_text[p_byte]);
    const std::size_t length = first < 0xC0 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    // The mask keeps the payload of the first byte. For C3 A9 the length is 2, 0xC3 & 0x1F is 3,
    // and 3 << 6 | 0x29 gives 0xE9.
    char32_t value = length == 1 ? first : first & (0x7F >> length);
    std::size_t end = p_byte + 1;
    for (; end < std::min(p_byte + length, p_text.size()) && (p_text[end] & 0xC0) == 0x80; ++end)
        value = value << 6 | (p_text[end] & 0x3F);
    return end - p_byte == length ? CodePoint{value, end} : CodePoint{0xFFFD, p_byte + 1};
}

constexpr char32_t kJoiner = 0x200D;

/// Whether the code point belongs to the character before it.
bool IsExtension(char32_t p_value)
{
    return (p_value >= 0x0300 && p_value <= 0x036F) || (p_value >= 0x1AB0 && p_value <= 0x1AFF) ||
           (p_value >= 0x20D0 && p_value <= 0x20FF) || (p_value >= 0xFE00 && p_value <= 0xFE0F) ||
           (p_value >= 0x1F3FB && p_value <= 0x1F3FF) || p_value == kJoiner;
}

bool IsFlagLetter(char32_t p_value)
{
    return p_value >= 0x1F1E6 && p_value <= 0x1F1FF;
}
} // namespace

std::size_t Characters::Next(std::string_view p_text, std::size_t p_byte)
{
    if (p_byte >= p_text.size())
        return p_text.size();
    CodePoint last = Read(p_text, p_byte);
    bool flag = IsFlagLetter(last.m_value);
    while (last.m_end < p_text.size())
    {
        const CodePoint next = Read(p_text, last.m_end);
        const bool pair = flag && IsFlagLetter(next.m_value);
        if (!pair && !IsExtension(next.m_value) && last.m_value != kJoiner)
            break;
        // A flag is two letters, so a third one starts the next character.
        flag = false;
        last = next;
    }
    return last.m_end;
}

std::size_t Characters::Previous(std::string_view p_text, std::size_t p_byte)
{
    // Where a character starts depends on all before it: two flags are four letters of the same kind.
    std::size_t start = 0;
    for (std::size_t next = 0; next < std::min(p_byte, p_text.size()); next = Next(p_text, next))
        start = next;
    return start;
}

std::size_t Characters::Count(std::string_view p_text)
{
    std::size_t count = 0;
    for (std::size_t byte = 0; byte < p_text.size(); byte = Next(p_text, byte))
        ++count;
    return count;
}

std::string_view Characters::First(std::string_view p_text, std::size_t p_count)
{
    std::size_t end = 0;
    // A count beyond the end gives the whole text.
    for (; p_count > 0 && end < p_text.size(); --p_count)
        end = Next(p_text, end);
    return p_text.substr(0, end);
}
