/*
 * Answers questions about the device from what SDL and the engine report, and hands addresses to
 * SDL after checking how they begin. Web pages pass a narrower check first and then go through the
 * general function, so there is a single call that leaves the game.
 */
#include "core/util/DeviceUtils.h"

#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "engine/render/Graphics.h"

#include <SDL.h>
#include <algorithm>
#include <array>
#include <cmath>
#include <string_view>

namespace Quorvel::Utils
{
bool IsTablet()
{
    const std::string_view platform = SDL_GetPlatform();
    // The screen is measured only on Android and iOS; other platforms return true before that.
    return (platform != "Android" && platform != "iOS") || IsTabletScreen(Graphics::Size(), Input::Dpi());
}

bool IsTabletScreen(glm::ivec2 p_size, float p_dpi)
{
    // Pixels divided by dots per inch give inches. 750 x 1334 pixels at 326 dpi are about 2.3 x
    // 4.1 inches, a diagonal of 4.7 and no tablet; 1536 x 2048 at 264 dpi give 9.7.
    return std::hypot(static_cast<float>(p_size.x) / p_dpi, static_cast<float>(p_size.y) / p_dpi) >= 6;
}

float iOSVersion()
{
    constexpr std::string_view kSystem = "iPhone OS ";
    std::string description = Device::OperatingSystem();
    // "iPhone OS 9.3" becomes "9.3", so the first character is the digit wanted. Without the
    // system's name the text stays as it is.
    if (const auto found = description.find(kSystem); found != std::string::npos)
        description.erase(found, kSystem.size());
    const char first = description.empty() ? ' ' : description.front();
    return first >= '0' && first <= '9' ? static_cast<float>(first - '0') : -1;
}

void OpenURL(const std::string& p_url)
{
    constexpr std::array<std::string_view, 3> kAllowed{"http://", "https://", "market://"};
    if (std::ranges::none_of(kAllowed, [&](std::string_view p_start) { return p_url.starts_with(p_start); }))
    {
        Log::Warning("This is no web or store address and is not opened: {}", p_url);
        return;
    }
    // The address is passed on as one argument, never as part of a shell command.
    if (SDL_OpenURL(p_url.c_str()) != 0)
        Log::Warning("The device can't open {}: {}", p_url, SDL_GetError());
}

void OpenWebPage(const std::string& p_url)
{
    if (p_url.starts_with("https://") || p_url.starts_with("http://"))
        OpenURL(p_url);
    else
        Log::Warning("This is no address of the web and is not opened: {}", p_url);
}
} // namespace Quorvel::Utils
