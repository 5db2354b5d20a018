#pragma once
// Facts about the device, and the only functions that open an address outside the game.
#include <glm/vec2.hpp>
#include <string>

namespace Quorvel::Utils
{
/// Whether the device is a tablet. Desktops count as tablets.
bool IsTablet();
/// Whether a screen of p_size pixels counts as a tablet's: from 6 inches, measured diagonally.
bool IsTabletScreen(glm::ivec2 p_size, float p_dpi);
/// The first digit of the iOS version; -1 on other systems.
float iOSVersion();
/// Opens a web or store address in the device's browser or store. Refuses any other with a log line, because some addresses come from the
/// server.
void OpenURL(const std::string& p_url);
/// Opens a web address. Refuses any other, even a store's.
void OpenWebPage(const std::string& p_url);
} // namespace Quorvel::Utils
