#pragma once
// The windows for developers over the running game: the object tree with its fields, pause and single step, frame times and the log. F1
// opens and closes them. They are made when they are first opened.
#include <string>

union SDL_Event;

class DebugWindows
{
public:
    static void Toggle();
    static bool IsOpen();
    /// Adds a window that p_draw fills, or replaces an added one of this name.
    static void Add(const std::string& p_name, void (*p_draw)());

    /// Passes an event to the debug windows. True when the game must not see it.
    static bool TakeEvent(const SDL_Event& p_event);
    /// Begins to measure this frame.
    static void BeginFrame();
    static void Draw();
};
