#pragma once
// The windows for developers over the running game: the object tree with its fields, pause and single step, frame times
// and the log. F1 opens and closes them. Nothing of them exists before they are opened for the first time.
#include <string>

union SDL_Event;

class DebugWindows
{
public:
    static void Toggle();
    static bool IsOpen();
    /// One more window, which the function fills; a second one of the same name takes its place.
    static void Add(const std::string& p_name, void (*p_draw)());

    /// Shows them the window's event first. True when it was meant for them: the game must not see it then.
    static bool TakeEvent(const SDL_Event& p_event);
    /// The frame's work begins here, for the times.
    static void BeginFrame();
    static void Draw();
};
