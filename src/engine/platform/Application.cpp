/*
 * Turns SDL's events into two flags, paused and quitting, and tells listeners when the first one
 * changes. Everything is kept in one State. Events of the application and of its window both end
 * in SetPaused, which passes on real changes only. Quit just sets its flag, which others read
 * through IsQuitting.
 */
#include "engine/platform/Application.h"

#include <SDL.h>
#include <csignal>
#include <vector>

namespace
{
struct Listener
{
    // When its object is gone, the listener is no longer called and is dropped at the next
    // ClearDead.
    Ref<Object> m_guard;
    std::function<void(bool)> m_call;
};

struct State
{
    bool m_paused = false;
    bool m_quitting = false;
    std::vector<Listener> m_listeners;
};

State& Now()
{
    // Made at the first call, so it is ready even for code that runs before main.
    static State state;
    return state;
}

void ClearDead(std::vector<Listener>& p_listeners)
{
    std::erase_if(p_listeners, [](const Listener& p_listener) { return !p_listener.m_guard; });
}

void HandleChangeOfWindow(const SDL_WindowEvent& p_event)
{
    if (p_event.event == SDL_WINDOWEVENT_MINIMIZED || p_event.event == SDL_WINDOWEVENT_HIDDEN)
        Application::SetPaused(true);
    else if (p_event.event == SDL_WINDOWEVENT_RESTORED || p_event.event == SDL_WINDOWEVENT_SHOWN)
        Application::SetPaused(false);
}
} // namespace

bool Application::IsPaused()
{
    return Now().m_paused;
}

void Application::OnPause(Ref<Object> p_guard, std::function<void(bool)> p_listener)
{
    // Without this, dead listeners would pile up in a game that is never paused.
    ClearDead(Now().m_listeners);
    Now().m_listeners.push_back({std::move(p_guard), std::move(p_listener)});
}

void Application::KeepScreenOn(bool p_on)
{
    p_on ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

void Application::Quit()
{
    Now().m_quitting = true;
}
bool Application::IsQuitting()
{
    return Now().m_quitting;
}

// std::signal tells the former handler only while setting a new one. So the new one is set first,
// and an ignored signal is put back to ignored afterwards.
void Application::QuitWithTerminal()
{
    // SDL turns SIGTERM into an event, but not SIGHUP.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN)
        std::signal(SIGHUP, SIG_IGN); // started with nohup: the program must outlive the terminal
}

void Application::HandleWindowEvent(const SDL_Event& p_event)
{
    switch (p_event.type)
    {
    case SDL_QUIT:
    case SDL_APP_TERMINATING:
        return Quit();
    case SDL_APP_WILLENTERBACKGROUND:
        return SetPaused(true);
    case SDL_APP_DIDENTERFOREGROUND:
        return SetPaused(false);
    case SDL_WINDOWEVENT:
        return HandleChangeOfWindow(p_event.window);
    default:
        return;
    }
}

void Application::SetPaused(bool p_paused)
{
    // Phones report one change twice: by the application's event and by the window's.
    if (Now().m_paused == p_paused)
        return;
    // Set before the calls, so that a listener asking IsPaused gets the new value.
    Now().m_paused = p_paused;
    ClearDead(Now().m_listeners);
    // A copy, because a listener may call OnPause, which changes the list. One added that way is
    // first called at the next change.
    const std::vector<Listener> listeners = Now().m_listeners;
    // The guard is tested again here because an earlier listener may have destroyed it during this
    // round.
    for (const Listener& listener : listeners)
        if (listener.m_guard)
            listener.m_call(p_paused);
}

void Application::Reset()
{
    Now() = State();
}
