#include "engine/object/PlainText.h"

#include <algorithm>
#include <array>
#include <boost/algorithm/string/classification.hpp>
#include <boost/algorithm/string/trim.hpp>
#include <boost/locale/encoding_utf.hpp>

namespace
{
struct Letters
{
    char32_t m_first, m_last;
};

template <std::size_t TCount>
bool IsAmong(const std::array<Letters, TCount>& p_ranges, char32_t p_letter)
{
    return std::ranges::any_of(p_ranges, [=](const Letters& p_each) { return p_letter >= p_each.m_first && p_letter <= p_each.m_last; });
}

/// Whether a letter is a blank of any script, a line break or another control letter below 0x20.
bool IsBlank(char32_t p_letter)
{
    static constexpr std::array kBlanks = {
        Letters{0x00, 0x20},     Letters{0x85, 0x85},     Letters{0xA0, 0xA0},     Letters{0x1680, 0x1680}, Letters{0x2000, 0x200A},
        Letters{0x2028, 0x2029}, Letters{0x202F, 0x202F}, Letters{0x205F, 0x205F}, Letters{0x2800, 0x2800}, Letters{0x3000, 0x3000}};
    return IsAmong(kBlanks, p_letter);
}
} // namespace

bool IsUnseen(char32_t p_letter)
{
    static constexpr std::array kUnseen = {
        Letters{0x7F, 0x84},       Letters{0x86, 0x9F},       // control letters
        Letters{0xAD, 0xAD},                                  // soft hyphen
        Letters{0x34F, 0x34F},                                // joiner of accents
        Letters{0x61C, 0x61C},                                // Arabic mark
        Letters{0x115F, 0x1160},   Letters{0x3164, 0x3164},   // fillers of Korean syllables
        Letters{0xFFA0, 0xFFA0},                              // half-width filler of Korean syllables
        Letters{0x17B4, 0x17B5},                              // invisible vowels of Khmer
        Letters{0x180B, 0x180F},                              // Mongolian variant selectors and vowel separator
        Letters{0x200B, 0x200F},                              // blanks without width, joiners, marks of direction
        Letters{0x202A, 0x202E},   Letters{0x2060, 0x206F},   // more invisible marks and operators
        Letters{0xFE00, 0xFE0F},                              // selectors of letter variants
        Letters{0xFEFF, 0xFEFF},                              // byte order mark
        Letters{0xFFF0, 0xFFFB},                              // marks of notes between lines
        Letters{0x1BCA0, 0x1BCA3}, Letters{0x1D173, 0x1D17A}, // control letters of shorthand and music
        Letters{0x1F3FB, 0x1F3FF},                            // skin colours of emojis
        Letters{0xE0000, 0xE0FFF},                            // tags, more selectors of letter variants
    };
    return IsAmong(kUnseen, p_letter);
}

std::string PlainText(std::string_view p_text)
{
    auto letters = boost::locale::conv::utf_to_utf<char32_t>(p_text.data(), p_text.data() + p_text.size());
    std::erase_if(letters, IsUnseen);
    std::ranges::replace_if(letters, IsBlank, U' ');
    boost::algorithm::trim_if(letters, boost::algorithm::is_any_of(U" "));
    return boost::locale::conv::utf_to_utf<char>(letters);
}

int CountLetters(std::string_view p_text)
{
    return static_cast<int>(std::ranges::count_if(p_text, [](char p_byte) { return (p_byte & 0xC0) != 0x80; }));
}
