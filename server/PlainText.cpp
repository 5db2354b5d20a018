/*
 * Measures and converts texts byte by byte, taking them as UTF-8.
 */
#include "server/PlainText.h"

#include <algorithm>

int Server::CountLetters(std::string_view p_text)
{
    // Skips continuation bytes, which look like 10xxxxxx: "é" is C3 A9 and counts once.
    return static_cast<int>(std::ranges::count_if(p_text, [](char p_byte) { return (p_byte & 0xC0) != 0x80; }));
}

std::string Server::LowerCase(std::string p_text)
{
    std::ranges::transform(p_text, p_text.begin(),
                           [](char p_letter) { return static_cast<char>(std::tolower(static_cast<unsigned char>(p_letter))); });
    return p_text;
}
