/*
 * Feeds SDL events to Application::HandleWindowEvent and checks the pause and quit state that
 * follows. That state is static and outlives a test, so each test begins with Reset().
 */
#include "engine/platform/Application.h"

#include <SDL.h>
#include <csignal>
#include <gtest/gtest.h>

namespace
{
TEST(ApplicationTest, AnnouncesAPauseOnceAndSkipsDestroyedObservers)
{
    Application::Reset();
    const auto living = std::make_shared<Object>();
    auto gone = std::make_shared<Object>();
    std::vector<bool> heard;
    int heardByGone = 0;
    Application::OnPause(living, [&](bool p_paused) { heard.push_back(p_paused); });
    Application::OnPause(gone, [&](bool) { ++heardByGone; });
    // This was the last reference, so registering an observer must not keep its object alive.
    gone.reset();

    SDL_Event event{};
    event.type = SDL_APP_WILLENTERBACKGROUND;
    Application::HandleWindowEvent(event);
    // The game is already in the background when its window is minimized. The second event must
    // not announce another pause, so only one true comes before the false.
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_MINIMIZED;
    Application::HandleWindowEvent(event);
    EXPECT_TRUE(Application::IsPaused());
    event.window.event = SDL_WINDOWEVENT_RESTORED;
    Application::HandleWindowEvent(event);

    EXPECT_EQ(heard, (std::vector{true, false}));
    EXPECT_EQ(heardByGone, 0);
    EXPECT_FALSE(Application::IsPaused());
}

TEST(ApplicationTest, AClosedTerminalAsksTheGameToEnd)
{
    Application::Reset();
    // SDL_PollEvent below needs the event subsystem.
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    Application::QuitWithTerminal();
    std::raise(SIGHUP);
    for (SDL_Event event; SDL_PollEvent(&event);)
        Application::HandleWindowEvent(event);
    EXPECT_TRUE(Application::IsQuitting());
    Application::Reset();
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}
} // namespace
