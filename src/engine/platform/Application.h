#pragma once
// The program as the device sees it: in the foreground, in the background, or asked to end.
//
// The frame loop passes the window's events on and doesn't run the World during a pause. OnPause reports when the game goes to the
// background and comes back; tests call SetPaused themselves.
#include "engine/object/Object.h"

#include <functional>

union SDL_Event;

class Application
{
public:
    static bool IsPaused();

    /// Calls p_listener with true when the game goes to the background, with false when it is back, while the guard lives.
    static void OnPause(Ref<Object> p_guard, std::function<void(bool)> p_listener);

    /// Keeps the device from dimming and locking its screen while nobody touches it. Off at the start of the program.
    static void KeepScreenOn(bool p_on);

    /// Asks the frame loop to end after this frame.
    static void Quit();
    static bool IsQuitting();

    /// Makes a closed terminal end the program like a closed window, so that it still saves. Call it after SDL has started.
    static void QuitWithTerminal();
    static void HandleWindowEvent(const SDL_Event& p_event);
    static void SetPaused(bool p_paused);
    static void Reset(); ///< neither paused nor quitting, without listeners
};
