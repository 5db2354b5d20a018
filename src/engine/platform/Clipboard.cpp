/*
 * Uses SDL's clipboard while SDL's video part is running and a string in memory otherwise; the two
 * texts are never brought together.
 */
#include "engine/platform/Clipboard.h"

#include <SDL.h>
#include <memory>

namespace
{
std::string& OwnText()
{
    static std::string text;
    return text;
}
} // namespace

std::string Clipboard::Text()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return OwnText();
    // SDL allocates the text, so SDL_free must release it.
    const std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::SetText(const std::string& p_text)
{
    if (SDL_WasInit(SDL_INIT_VIDEO))
        SDL_SetClipboardText(p_text.c_str());
    else
        OwnText() = p_text;
}
