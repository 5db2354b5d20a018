/*
 * Opens information and question popups, presses their buttons and checks texts, fading and what
 * is left open. Closing an information popup or declining a question destroys it at once.
 * Confirming takes the question off the stack but does not destroy it at once, so that its handler
 * can open or close popups itself. A line in the log makes a test fail, even if its own checks
 * pass.
 */
#include "app/AllTypes.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/content/ContentSetup.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupSystem.h"

#include <gtest/gtest.h>

namespace
{
class PopupInfoDisplayTest : public testing::Test
{
protected:
    PopupInfoDisplayTest()
    {
        RegisterAllTypes();
        InstallContent(m_world);
        InstallAnimation(m_world);
    }
    ~PopupInfoDisplayTest() override
    {
        // The popups are closed first, so that messages written while closing are found as well.
        PopupSystem::CloseAllPopups();
        for (const auto& line : m_log.Lines())
            ADD_FAILURE() << line.m_text;
    }
    // The path has to lead to an object with a Button, because neither result is checked before it
    // is used.
    static void Click(SceneObject& p_popup, const char* p_button) { p_popup.Find(p_button)->GetComponent<Button>()->Click(); }

    LogCapture m_log;
    World m_world;
};
} // namespace

TEST_F(PopupInfoDisplayTest, ShowsItsTextsUntilItIsClosed)
{
    PopupInfoDisplay::DisplayInfo("common.on", "Costs 5 [TR] today.");
    const Ref<SceneObject> popup = PopupSystem::CurrentPopup();
    const auto* display = popup->GetComponent<PopupInfoDisplay>();
    // The title was given as a text key, so the label must show something else than the key
    // itself.
    EXPECT_NE(display->TitleLabel->m_text, "common.on");
    // The short mark "[TR]" is replaced by a tag for an inline picture, and the text around it
    // stays as it is.
    EXPECT_EQ(display->DescriptionLabel->m_text, "Costs 5 <quad class=\"trophy\"> today.");
    Click(*popup, "Window/Close");
    // The popup is destroyed without waiting for a frame, so display must not be used from here
    // on.
    EXPECT_FALSE(popup);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(PopupInfoDisplayTest, FadesInFromItsFirstFrameOn)
{
    PopupInfoDisplay::DisplayInfo("common.on", "");
    const auto* window = PopupSystem::CurrentPopup()->Find("Window")->GetComponent<CanvasGroup>();
    m_world.Frame(0.02);
    // The first frame must already be nearly transparent, or the window would flash up before it
    // fades in. After 21 frames, 0.42 seconds in all, it is fully visible.
    EXPECT_LT(window->m_alpha, 0.5f);
    for (int i = 0; i < 20; ++i)
        m_world.Frame(0.02);
    EXPECT_EQ(window->m_alpha, 1);
}

TEST_F(PopupInfoDisplayTest, ConfirmingRunsTheHandlerAndClosesTheQuestionAlone)
{
    int confirmed = 0;
    PopupInfoDisplay* question = PopupInfoDisplay::DisplayConfirm("Leave?", "", [&] { ++confirmed; });
    Click(question->Owner(), "Window/Content/Confirm");
    EXPECT_EQ(confirmed, 1);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_FALSE(question->IsDestroyed());

    // The handler puts a new popup on top. The question has to close itself and not whatever is on
    // top by then.
    question = PopupInfoDisplay::DisplayConfirm("Leave?", "", [] { PopupInfoDisplay::DisplayInfo("No", "Not now."); });
    Click(question->Owner(), "Window/Content/Confirm");
    EXPECT_EQ(PopupSystem::CurrentPopup()->GetComponent<PopupInfoDisplay>()->TitleLabel->m_text, "No");
    EXPECT_FALSE(PopupSystem::PopupInStack(*question->GetComponent<Popup>()));

    // Here the handler has already closed the question. Closing the top once more would hit the
    // popup "No", which is still open from the step before.
    question = PopupInfoDisplay::DisplayConfirm("Leave?", "", [] { PopupSystem::ClosePopup(true); });
    Click(question->Owner(), "Window/Content/Confirm");
    EXPECT_TRUE(PopupSystem::DisplayingPopup()) << "the popup below must stay";
}

TEST_F(PopupInfoDisplayTest, DecliningOnlyCloses)
{
    int confirmed = 0;
    const Ref<PopupInfoDisplay> question = PopupInfoDisplay::DisplayConfirm("Leave?", "", [&] { ++confirmed; });
    Click(question->Owner(), "Window/Content/Decline");
    EXPECT_FALSE(question);
    EXPECT_EQ(confirmed, 0);
}
