/*
 * Opens and closes the debug windows with the F1 key, as a player would, and checks the picture,
 * the pause and the text input. Key events are fed to the input and take effect in the world's
 * next frame. Whether the windows are open is static, so the fixture closes them after each test.
 */
#include "engine/debug/DebugSetup.h"
#include "engine/debug/DebugWindows.h"
#include "engine/debug/FieldEditor.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/object/World.h"
#include "engine/platform/ScreenKeyboard.h"
#include "engine/render/Graphics.h"
#include "engine/render/RenderSetup.h"

#include <SDL.h>
#include <gmock/gmock.h>
#include <imgui.h>

namespace
{
class DebugWindowsTest : public testing::Test
{
protected:
    DebugWindowsTest()
    {
        InstallInput(m_world);
        InstallDebug(m_world);
        InstallRender(m_world);
    }
    ~DebugWindowsTest() override
    {
        // Runs in the destructor's body because the key press needs a frame, and m_world is still
        // alive here.
        if (DebugWindows::IsOpen())
            PressF1(); // the next test must begin with a picture without them
        Input::Reset();
    }
    void PressF1()
    {
        Input::Feed({Input::Event::Kind::KeyDown, static_cast<int>(Key::F1), {}, 0, {}});
        m_world.Frame(0.02);
    }

    World m_world;
};

TEST_F(DebugWindowsTest, OpenAndCloseOverTheGame)
{
    if (!Graphics::Open("Test", 640, 480))
        FAIL() << "no graphics driver";
    m_world.Frame(0.02);
    const auto before = Graphics::ReadPixels();
    PressF1();
    m_world.Frame(0.02);
    // Opening is given one more frame before the picture is read. Closing below must show in the
    // very frame that takes in the key.
    EXPECT_NE(Graphics::ReadPixels(), before);
    PressF1();
    EXPECT_EQ(Graphics::ReadPixels(), before);
}

TEST_F(DebugWindowsTest, ClosingThemLetsAPausedWorldRunOn)
{
    if (!Graphics::Open("Test", 640, 480))
        FAIL() << "no graphics driver";
    PressF1();
    m_world.Pause(true);
    // A paused world still has to take in the key, or nobody could close the windows.
    PressF1();
    EXPECT_FALSE(m_world.IsPaused());
}

/// The game ends all typing when one of its own text fields closes.
TEST_F(DebugWindowsTest, TheirFieldsTakeLettersAfterATextFieldOfTheGame)
{
    if (!Graphics::Open("Test", 640, 480))
        FAIL() << "no graphics driver";
    DebugWindows::Add("Name",
                      []
                      {
                          // Static because the function runs anew in each frame while the typed
                          // text must last. It holds seven bytes and the final zero.
                          static char text[8];
                          ImGui::SetKeyboardFocusHere();
                          ImGui::InputText("Name", text, sizeof text);
                      });
    ScreenKeyboard::Close();
    // Proves that typing is off beforehand, so that the last check can succeed only if the field
    // turns it on.
    ASSERT_FALSE(SDL_IsTextInputActive());
    PressF1();
    // ImGui grants the requested focus in a later frame, so a single one would not do.
    for (int i = 0; i < 3; ++i)
        m_world.Frame(0.02);
    EXPECT_TRUE(SDL_IsTextInputActive());
}

TEST(FieldEditorTest, KnowsTheNamesOfAnEnumeration)
{
    EXPECT_THAT(FieldEditor::EnumNames("one of Opaque Transparent"), testing::ElementsAre("Opaque", "Transparent"));
    EXPECT_THAT(FieldEditor::EnumNames("a number"), testing::IsEmpty());
}
} // namespace
