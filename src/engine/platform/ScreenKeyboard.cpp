#include "engine/platform/ScreenKeyboard.h"

#include <SDL.h>

void ScreenKeyboard::Open()
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StartTextInput();
}

void ScreenKeyboard::Close()
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_StopTextInput();
}

bool ScreenKeyboard::IsVisible()
{
    SDL_Window* const window = SDL_WasInit(SDL_INIT_VIDEO) ? SDL_GetKeyboardFocus() : nullptr;
    return window && SDL_IsScreenKeyboardShown(window);
}

float ScreenKeyboard::Height()
{
    if (!IsVisible())
        return 0;
    // The system doesn't tell the size; held sideways, keyboards cover about half of the screen.
    int height = 0;
    SDL_GetWindowSizeInPixels(SDL_GetKeyboardFocus(), nullptr, &height);
    return static_cast<float>(height) * 0.5f;
}
