#pragma once
// How everything about the linking of devices tells the player that something is wrong.
#include <string_view>

namespace LinkDeviceError
{
/// p_key: what follows "settings.linkdevice." in the key of the text.
void Show(std::string_view p_key, bool p_withTitle = true);
} // namespace LinkDeviceError
