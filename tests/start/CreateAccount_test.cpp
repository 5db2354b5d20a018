/*
 * Types names into the real nickname popup and checks which requests reach the scripted server and
 * what the player can still do afterwards. A test sets the server's answer, calls Press, lets the
 * popup's delay run out with Wait and then collects the names with TakeNames, which also lets the
 * answer arrive. The state of the popup is therefore checked after TakeNames. Its frames last no
 * time, so they don't count towards the delays under test.
 */
#include "app/AllTypes.h"
#include "start/CreateAccount.h"

#include "app/Game.h"
#include "engine/content/Assets.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "start/ErrorDisplay.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

/// The real popup, opened at the end of the tutorial.
class CreateAccountTest : public SessionFixture
{
protected:
    // The types are registered before the template is loaded, since its components are created
    // from them. The final frame lets the popup start before a test presses anything.
    CreateAccountTest()
    {
        RegisterAllTypes();
        m_settings.m_storagesData[0]->m_evolutions[0]->m_storageCapacity = 1500;
        Player().SetTutoState(TutorialState::Step12_PlayerName);
        SceneObject::Create("Authentication").AddComponent<AuthenticationSystem>();
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupNickname"), BlurMode::NoBlur, true, false);
        m_popup = PopupSystem::CurrentPopup()->GetComponent<CreateAccount>();
        m_world.Frame(0);
    }
    ~CreateAccountTest() override { PopupSystem::CloseAllPopups(); }

    // Runs the button's click event directly, as a player would who presses again and again.
    void Press(const std::string& p_name)
    {
        m_popup->m_inputField->SetText(p_name);
        m_popup->m_validateButton->m_onClick.Run();
    }
    // Runs frames of a quarter second, so 0.75 gives three. The small limit keeps a rounding
    // remainder from adding a frame.
    void Wait(double p_seconds)
    {
        for (; p_seconds > 0.001; p_seconds -= 0.25)
            m_world.Frame(0.25);
    }
    /// The names in the requests since the last call.
    std::vector<std::string> TakeNames()
    {
        for (int i = 0; i < 5; ++i) // the request waits for the game service's code
            m_world.Frame(0);
        // The request has to be finished before the calls are read, and one more frame lets the
        // game handle the answer.
        Await([] { return !HttpClient::IsBusy(); });
        m_world.Frame(0);
        std::vector<std::string> names;
        const auto calls = m_server.Calls();
        // _read remembers how far the calls have been read, so each name is reported once.
        // Requests without a nick are passed over.
        for (; _read < calls.size(); ++_read)
            for (const Value& request : ReadJson(calls[_read].body).m_value["requests"].Items())
                if (request["body"].Has("nick"))
                    names.push_back(request["body"]["nick"].AsText());
        return names;
    }
    static void Fail(ScriptedServer& p_server, int p_code)
    {
        // Doubled braces stand for single ones in fmt. For 408 the answer is [{"error": {"code":
        // 408, "message": "no"}, "code": 408}].
        p_server.SetAnswer(fmt::format(R"([{{"error": {{"code": {0}, "message": "no"}}, "code": {0}}}])", p_code));
    }
    /// Whether the player can change the name and press again.
    bool IsFree() const { return m_popup->m_inputField->m_interactable && m_popup->m_validateButton->m_interactable; }

    Ref<CreateAccount> m_popup;

private:
    std::size_t _read = 0;
};

TEST_F(CreateAccountTest, ImpatientPressesWithoutANameDelayNothing)
{
    for (int i = 0; i < 8; ++i)
        Press("  Al ");
    // The help message appears one second after the presses. Eight of them neither bring it
    // earlier nor push it back.
    Wait(0.75);
    EXPECT_FALSE(m_world.Find("UIHelpInfo"));
    Wait(0.25);
    EXPECT_TRUE(m_world.Find("UIHelpInfo"));
    EXPECT_THAT(TakeNames(), ElementsAre());
    EXPECT_TRUE(IsFree());

    Press("Robin");
    // The name goes out after the usual second, so the refused presses have not lengthened the
    // delay.
    Wait(1);
    EXPECT_THAT(TakeNames(), ElementsAre("Robin"));
}

TEST_F(CreateAccountTest, TheAccountEndsTheTutorialOnceForAll)
{
    // The first answer holds the account and plain successes follow. Its nick "x" differs from the
    // typed name on purpose: the player must keep the typed one.
    m_server.SetAnswer(R"([{"success": {"token": "t", "id": "7", "password": "p", "user": {"nick": "x"}}}, {"success": {}}, {"success": {}},
                           {"success": {}}, {"success": {}}])");
    const auto created = Counter<CreateAccountEvent>::Make();
    for (int i = 0; i < 2; ++i)
        Press(" Ann\u200D of Ash "); // the game sends no invisible characters
    Wait(3);
    EXPECT_THAT(TakeNames(), ElementsAre("Ann of Ash")) << "one account, however often the button was pressed";
    EXPECT_EQ(created->Take(), 1);
    EXPECT_EQ(Player().NickName(), "Ann of Ash");
    EXPECT_TRUE(Player().m_postTuto);
    EXPECT_EQ(Player().TutoState(), TutorialState::Done);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    EXPECT_THAT(ServiceCalls::Journal(), testing::Contains(HasSubstr("fireEvent: tutorial_09_end")));
}

TEST_F(CreateAccountTest, SilentFailuresAreRepeatedAndShownOnesAreThePlayers)
{
    Fail(m_server, 408);
    Press("Robin");
    Wait(1);
    EXPECT_THAT(TakeNames(), ElementsAre("Robin"));
    EXPECT_FALSE(IsFree());
    EXPECT_FALSE(PopupSystem::CurrentPopup()->GetComponent<ErrorDisplay>());
    // The first failure doubles the delay to two seconds: nothing is sent after 1.75, and the name
    // has gone out after 2.25.
    Wait(1.75);
    EXPECT_THAT(TakeNames(), ElementsAre());
    // Set before the repeat is sent, so the second attempt fails with a code that is shown. This
    // frees the field and puts the interval back to 1.
    Fail(m_server, 623);
    Wait(0.5);
    EXPECT_THAT(TakeNames(), ElementsAre("Robin")) << "twice as long after the failure";
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<ErrorDisplay>());
    EXPECT_TRUE(IsFree());
    EXPECT_EQ(m_popup->m_retryInterval, 1);
}

TEST_F(CreateAccountTest, ABadRequestLeavesOnlyTheRestart)
{
    Fail(m_server, 400);
    Press("Robin");
    Wait(1.25);
    // Called only to let the request and its answer through; the names don't matter here.
    TakeNames();
    ErrorDisplay* const error = PopupSystem::CurrentPopup()->GetComponent<ErrorDisplay>();
    ASSERT_TRUE(error);
    EXPECT_TRUE(error->m_reboot);
    EXPECT_FALSE(IsFree());
}
} // namespace
