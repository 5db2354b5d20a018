/*
 * Checks how a failure becomes a popup: which codes show one, what it says and what its button
 * does. DisplayPopupError picks the text from the code, while ShowErrorPopup opens the popup and
 * leaves the text to SetError. Both reuse a popup that is already open, so much of the testing is
 * about what the next error keeps and what it resets. The tests read the result from the current
 * popup through Shown.
 */
#include "app/AllTypes.h"
#include "start/ErrorDisplay.h"

#include "core/event/SendNotification.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"

#include <gmock/gmock.h>

namespace
{
class ErrorDisplayTest : public SessionFixture
{
protected:
    ErrorDisplayTest() { RegisterAllTypes(); }
    ~ErrorDisplayTest() override { PopupSystem::CloseAllPopups(); }

    static Value Failure(const Value& p_code) { return Value::Of({{"code", p_code}}); }
    // Needs an open error popup on top, as both pointers are followed without a check.
    static ErrorDisplay& Shown() { return *PopupSystem::CurrentPopup()->GetComponent<ErrorDisplay>(); }
    static void Press() { Shown().Owner().Find("Window/Content/Accept")->GetComponent<Button>()->Click(); }
};

TEST_F(ErrorDisplayTest, SomeCodesPassSilently)
{
    // For these codes no display is returned and no popup opens.
    for (const int code : {401, 408, 603, 604})
        EXPECT_FALSE(ErrorDisplay::DisplayPopupError(Failure(code), false)) << code;
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(ErrorDisplayTest, TellsWhatIsWrong)
{
    // Codes count the same as text or as numbers. One that can't be read, such as "many", gets the
    // same sentence as an empty failure, and an unknown one is named in the text. The popup stays
    // open between the cases, so the case after 699 also shows that the help button is hidden
    // again.
    const struct
    {
        Value m_failure;
        const char* m_text;
        bool m_help;
    } cases[] = {
        {Failure("403"), "Your session has ended. The game will restart.", false},
        {Failure(699), "This account is closed. Our support can tell you more.", true},
        {Failure("200"), "This network wants you to sign in first. Open a web page in your browser, then come back and try again.", false},
        {Failure(409), "This is not possible at the moment.", false},
        {Failure(777), "Unknown error 777", false},
        {Failure("many"), "The server sent no usable answer. Please try again.", false},
        {{}, "The server sent no usable answer. Please try again.", false}};
    for (const auto& each : cases)
    {
        EXPECT_TRUE(ErrorDisplay::DisplayPopupError(each.m_failure, false));
        EXPECT_EQ(Shown().m_text->m_text, each.m_text);
        EXPECT_EQ(Shown().m_helpButton->IsActiveSelf(), each.m_help) << each.m_text;
    }
}

TEST_F(ErrorDisplayTest, TheNextErrorTakesTheSamePopupWithItsLock)
{
    ErrorDisplay::DisplayPopupError(500, false, false);
    const ErrorDisplay* const first = &Shown();
    ErrorDisplay::DisplayPopupError(403, true, false);
    EXPECT_EQ(&Shown(), first);
    // Closing is refused here because the second error demands a restart. Only the button leads
    // on, to the login scene.
    Shown().GetComponent<Popup>()->Close();
    ASSERT_TRUE(PopupSystem::DisplayingPopup()) << "it must start the session over";
    Press();
    m_world.Frame(0);
    EXPECT_EQ(m_scenes, std::vector<std::string>{"LoginScene"});
}

TEST_F(ErrorDisplayTest, TheNextErrorDoesNotKeepTheTitleAndTheHelp)
{
    ErrorDisplay& display = *ErrorDisplay::DisplayPopupError(699, false, true);
    // Lets the popup start first, so that its usual title is in place before it is noted and
    // replaced.
    m_world.Frame(0);
    const std::string usual = display.m_title->m_text;
    display.SetTitleString("Wrong device");
    EXPECT_EQ(ErrorDisplay::ShowErrorPopup(BlurMode::Normal, true), &display);
    EXPECT_EQ(display.m_title->m_text, usual);
    EXPECT_FALSE(display.m_helpButton->IsActiveSelf());
}

TEST_F(ErrorDisplayTest, TheButtonClosesEvenALockedPopup)
{
    // A key without a text falls back to a general sentence.
    ErrorDisplay::ShowErrorPopup(BlurMode::Normal, true)->SetError("does not exist");
    EXPECT_EQ(Shown().m_text->m_text, "Something went wrong. Please try again.");
    m_world.Frame(0);
    NotificationSystem::Publish(BackButtonEvent()); // the device's back key acts as the button
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    // The popup was locked but asked for no restart, so the button closes it and no scene is
    // loaded.
    EXPECT_TRUE(m_scenes.empty());
}

TEST_F(ErrorDisplayTest, AButtonWithAMessageOnlySendsIt)
{
    ErrorDisplay& display = *ErrorDisplay::DisplayPopupError(500, true, false);
    // Once this is set, a press no longer closes the popup or restarts the game.
    display.m_sendMessageButton = display.Owner().AddComponent<SendNotification>();
    Press();
    EXPECT_EQ(&Shown(), &display);
}
} // namespace
