#pragma once
// Cleans texts that players write for others to read: names, mottos, messages.
#include <string>
#include <string_view>

/// The text without invisible letters that change what others see (control letters, fillers, marks that turn the direction of writing), and
/// without blanks at its ends. Line breaks and blanks of any width become simple blanks.
std::string PlainText(std::string_view p_text);

/// Whether a letter takes part in a text but can't be seen. False for blanks.
bool IsUnseen(char32_t p_letter);

/// The length of a text in Unicode letters, which the limits count. One visible character, such as a flag, can be several letters.
int CountLetters(std::string_view p_text);
