/*
 * Switches SDL's text input and tells how much of the screen the keyboard covers. A pretended
 * height above 0 replaces the system's answers, so that it works without a window.
 */
#include "engine/platform/ScreenKeyboard.h"

#include <SDL.h>

namespace
{
bool s_isOpen = false;
float s_pretendedHeight = 0;
} // namespace

void ScreenKeyboard::Open()
{
    s_isOpen = true;
    // Without video, only the flag changes.
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StartTextInput();
}

void ScreenKeyboard::Close()
{
    s_isOpen = false;
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StopTextInput();
}

bool ScreenKeyboard::IsVisible()
{
    if (s_pretendedHeight > 0)
        return s_isOpen;
    SDL_Window* const window = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetKeyboardFocus() : nullptr;
    return window && SDL_IsScreenKeyboardShown(window);
}

float ScreenKeyboard::Height()
{
    if (!IsVisible())
        return 0;
    if (s_pretendedHeight > 0)
        return s_pretendedHeight;
    // The system doesn't tell the height. On a device held sideways, keyboards cover about half of the screen.
    int height = 0;
    // IsVisible has just found a window with the focus. If it is 1080 pixels high, the result is
    // 540.
    SDL_GetWindowSizeInPixels(SDL_GetKeyboardFocus(), nullptr, &height);
    return static_cast<float>(height) * 0.5f;
}

void ScreenKeyboard::Pretend(float p_height)
{
    s_pretendedHeight = p_height;
}
