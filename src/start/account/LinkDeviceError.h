#pragma once
// Shows the errors of linking devices.
#include <string_view>

namespace LinkDeviceError
{
/// `p_key` is the end of the text's key, after "settings.linkdevice.".
void Show(std::string_view p_key, bool p_withTitle = true);
} // namespace LinkDeviceError
