#pragma once
// Texts that players write for others to read: names, mottos, messages.
#include <string>
#include <string_view>

/// Removes letters that can't be seen (IsUnseen) and blanks at both ends. Line breaks, tabs and blanks of any width become simple blanks.
std::string PlainText(std::string_view p_text);

/// Whether a letter can't be seen. False for blanks and for control letters below 0x20.
bool IsUnseen(char32_t p_letter);

/// The length of a text, for limits. What looks like one character, a flag for instance, can be several letters.
int CountLetters(std::string_view p_text);
