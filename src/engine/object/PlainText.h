#pragma once
// What players write for others to read: names, mottos, messages.
#include <string>
#include <string_view>

/// Without what can't be seen but changes what others see (control letters, marks that turn the direction of writing), and
/// without blanks at its ends. Line breaks become blanks.
std::string PlainText(std::string_view p_text);

/// How long a text is where it is stored. What a person calls one character, a flag for instance, can be several letters.
int CountLetters(std::string_view p_text);
