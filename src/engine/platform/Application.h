#pragma once
// The program as the device sees it: in front or in the background, with or without the focus, asked to end.
//
// The frame loop feeds it the window's events and gives the World no time while it is paused. Whoever cares about going
// to the background and coming back asks to be told; tests call SetPaused themselves.
#include "engine/object/Object.h"

#include <functional>

union SDL_Event;

class Application
{
public:
    static bool IsPaused();

    /// Called with true when the application goes to the background, with false when it is back, for as long as the
    /// guard lives.
    static void OnPause(Ref<Object> p_guard, std::function<void(bool)> p_listener);

    /// Asks the frame loop to end after this frame.
    static void Quit();
    static bool IsQuitting();

    /// A closed terminal ends the program like a closed window, so that it still saves. Once SDL runs.
    static void QuitWithTerminal();
    static void HandleWindowEvent(const SDL_Event& p_event);
    static void SetPaused(bool p_paused);
    static void Reset(); ///< as at the start of the program, without listeners
};
