#pragma once
// Texts of players, as the rules measure and compare them.
#include "engine/object/PlainText.h"

#include <string>
#include <string_view>

namespace Server
{
using ::PlainText;

/// Letters, not bytes.
int CountLetters(std::string_view p_text);
/// Of the English letters; others stay.
std::string LowerCase(std::string p_text);
} // namespace Server
