#pragma once
// Steps through a UTF-8 text by what a person calls a character: a letter with its accents, an emoji with its skin
// tone, a flag, a family joined from several people. Broken bytes count as one character each.
#include <cstddef>
#include <string_view>

namespace Characters
{
/// The byte after the character that starts at p_byte; the text's size at its end.
std::size_t Next(std::string_view p_text, std::size_t p_byte);
/// The byte at which the character before p_byte starts; 0 at the start.
std::size_t Previous(std::string_view p_text, std::size_t p_byte);
std::size_t Count(std::string_view p_text);
/// The first p_count characters.
std::string_view First(std::string_view p_text, std::size_t p_count);
} // namespace Characters
