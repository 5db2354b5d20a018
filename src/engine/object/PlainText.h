#pragma once
// What players write for others to read: names, mottos, messages.
#include <string>
#include <string_view>

/// Without what can't be seen but changes what others see (control letters, fillers, marks that turn the direction of
/// writing), and without blanks at its ends. Line breaks and blanks of any width become simple ones.
std::string PlainText(std::string_view p_text);

/// Takes part in a text, yet nobody sees it. Blanks are no such letters.
bool IsUnseen(char32_t p_letter);

/// How long a text is where it is stored. What a person calls one character, a flag for instance, can be several letters.
int CountLetters(std::string_view p_text);
