// How the game starts on machines without a screen or without OpenGL ES 3. Each start is a process of its own, because an open window would
// change the tests after this one.
#include "app/Game.h"
#include "engine/render/Graphics.h"

#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
/// Ends this process with the seconds after which the game would end, or with 99 when it doesn't start.
[[noreturn]] void Start(CommandLine p_options)
{
    p_options.m_data = testing::TempDir() + "window-test";
    const bool opens = Game::OpenWindow(p_options);
    std::filesystem::remove_all(p_options.m_data);
    std::_Exit(opens ? static_cast<int>(p_options.m_seconds) : 99);
}

/// The same on a machine on which SDL has found no screen.
[[noreturn]] void StartWithoutScreen(const CommandLine& p_options)
{
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    Graphics::Open("Test", 64, 64);
    unsetenv("SDL_VIDEODRIVER");
    Start(p_options);
}

class WindowDeathTest : public testing::Test
{
protected:
    WindowDeathTest() { GTEST_FLAG_SET(death_test_style, "threadsafe"); }
};

TEST_F(WindowDeathTest, WithoutAScreenTheGameEndsAndLeavesAPicture)
{
    const auto endsAfter = [](int p_seconds) { return testing::ExitedWithCode(p_seconds); };
    const auto silent = testing::Not(testing::HasSubstr("unseen"));
    EXPECT_EXIT(StartWithoutScreen({}), endsAfter(20), "unseen for 20 seconds and then saves its picture: .*window-test/picture.png");
    EXPECT_EXIT(StartWithoutScreen({.m_shot = "own.png"}), endsAfter(20), "unseen for 20 seconds and then saves its picture: /.*/own.png");
    EXPECT_EXIT(StartWithoutScreen({.m_seconds = 3}), endsAfter(3), silent);
    EXPECT_EXIT(StartWithoutScreen({.m_until = "CampScene"}), endsAfter(0), silent);
    EXPECT_EXIT(StartWithoutScreen({.m_offscreen = true}), endsAfter(0), silent);
}

TEST_F(WindowDeathTest, WithoutOpenGLTheGameDoesNotStart)
{
    setenv("SDL_VIDEODRIVER", "dummy", 1); // opens no windows for OpenGL
    EXPECT_EXIT(Start({}), testing::ExitedWithCode(99), "ERROR The game can't open a window with OpenGL ES 3");
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
}
} // namespace
