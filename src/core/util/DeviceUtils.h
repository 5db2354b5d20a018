#pragma once
// The toolbox's questions to the device, and the one way to open an address outside the game.
#include <glm/vec2.hpp>
#include <string>

namespace Quorvel::Utils
{
/// Whether screens are laid out for a tablet. Desktops count as one.
bool IsTablet();
/// The same for a phone's or tablet's screen: from 6 inches across the corners.
bool IsTabletScreen(glm::ivec2 p_size, float p_dpi);
/// The first digit of the version; -1 on other systems.
float iOSVersion();
/// Hands an address to the device's browser or store. Many come from the server, so anything but a web or store address
/// is refused with a log line.
void OpenURL(const std::string& p_url);
/// For addresses that may lead to the web and nowhere else, not even to a store.
void OpenWebPage(const std::string& p_url);
} // namespace Quorvel::Utils
