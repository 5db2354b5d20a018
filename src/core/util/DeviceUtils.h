#pragma once
// Facts about the device, and the only functions that open an address outside the game.
#include <glm/vec2.hpp>
#include <string>

namespace Quorvel::Utils
{
/// Whether screens are laid out for a tablet. Desktops count as tablets.
bool IsTablet();
/// Whether a phone's or tablet's screen counts as a tablet's: from 6 inches across the corners.
bool IsTabletScreen(glm::ivec2 p_size, float p_dpi);
/// The first digit of the iOS version; -1 on other systems.
float iOSVersion();
/// Opens a web or store address in the device's browser or store. Refuses any other with a log line, because many addresses come from the
/// server.
void OpenURL(const std::string& p_url);
/// Opens a web address. Refuses any other, even a store's.
void OpenWebPage(const std::string& p_url);
} // namespace Quorvel::Utils
