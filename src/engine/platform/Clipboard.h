#pragma once
// The device's clipboard for texts; without a window, a text in memory.
#include <string>

namespace Clipboard
{
std::string Text();
void SetText(const std::string& p_text);
} // namespace Clipboard
