// What the screens for linking devices do with the server's answers.
#include "core/language/LanguageManager.h"
#include "engine/content/Assets.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "net/AuthenticationSystem.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionFixture.h"
#include "start/ErrorDisplay.h"
#include "start/account/LinkDeviceDisplay.h"
#include "start/account/LinkNewDeviceDisplay.h"
#include "start/account/OpenLinkDevicePopup.h"

#include <gmock/gmock.h>

namespace
{
using Target = LinkOldDeviceDisplay::TargetPlatform;

// Opens the linking popup and hands its panels replies that are built by hand, calling the
// handlers that a request would otherwise call. The tests then look at the popup on top, because
// the panels tell their errors there.
class LinkAnswersTest : public SessionFixture
{
protected:
    // The expected texts are looked up with TextOf in this same language, so the tests compare
    // message keys and don't depend on the wording.
    LinkAnswersTest()
    {
        SceneObject::Create("Authentication").AddComponent<AuthenticationSystem>();
        Quorvel::LanguageManager::SetCustomLanguage("English", false);
    }
    // Popups and language are reached through static functions and would outlast the fixture, so
    // they are put back here for the next test.
    ~LinkAnswersTest() override
    {
        PopupSystem::CloseAllPopups();
        Quorvel::LanguageManager::Reset();
    }

    // Closes what an earlier round has left, so that Error() sees only popups of the current one.
    // T chooses the panel inside the popup; take a new reference after each call, since the old
    // one belongs to the popup that was closed.
    template <typename T>
    T& Open()
    {
        PopupSystem::CloseAllPopups();
        return *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupLinkDevice"), BlurMode::NoBlur, false, false)
                    ->GetComponentInChildren<T>(true);
    }
    // The time is counted from the fixture's kNow: 100 seconds must show as "1m 40s".
    static Value Code(const char* p_code, int p_seconds)
    {
        return Value::Of({{"link_code", p_code}, {"link_code_expire_at", kNow + p_seconds}});
    }
    // The "error" text is a filler. The messages are chosen by "code", which is a string here.
    static Value Failure(const char* p_code) { return Value::Of({{"code", p_code}, {"error", "no"}}); }

    /// The error that is shown; empty for none.
    static std::string Error()
    {
        // Looks at the topmost popup only. No popup and a popup without an ErrorDisplay both give
        // the empty string, so tests that care about the difference also ask DisplayingPopup.
        SceneObject* const popup = PopupSystem::CurrentPopup();
        ErrorDisplay* const error = popup ? popup->GetComponent<ErrorDisplay>() : nullptr;
        return error ? error->m_text->m_text : "";
    }
    static std::string TextOf(const std::string& p_key) { return Quorvel::LanguageManager::GetStringForKey(p_key); }
};

TEST_F(LinkAnswersTest, CodesAreShownInGroupsOfFour)
{
    // Eight and twelve letters divide into fours. Ten don't, and such a code is shown as it came.
    for (const auto& [code, shown] :
         {std::pair("ABCDEFGH", "ABCD EFGH"), std::pair("ABCDEFGHJKLM", "ABCD EFGH JKLM"), std::pair("ABCDEFGHJK", "ABCDEFGHJK")})
    {
        auto& panel = Open<LinkOldDeviceDisplay>();
        panel.OnLinkCodeReceived(Code(code, 100), true);
        // A typed text must give way to the code on the next frame. That frame lasts 0 seconds, so
        // the full 100 seconds are still left below.
        panel.m_oldDeviceInputField->SetText("my own");
        m_world.Frame(0);
        EXPECT_EQ(panel.m_oldDeviceInputField->m_text, shown) << "it can't be edited";
        EXPECT_THAT(panel.m_expirationCodeText->m_text, testing::HasSubstr("1m 40s"));
    }
}

TEST_F(LinkAnswersTest, ACodeEndsWithItsTime)
{
    Open<LinkOldDeviceDisplay>().OnLinkCodeReceived(Code("ABCDEFGH", 2), true);
    // Runs quarters of a second. With a code of 2 seconds, 7 quarters end at 1.75 while it is
    // valid, and 2 more end at 2.25, after it has expired.
    const auto live = [this](int p_quarters)
    {
        for (int i = 0; i < p_quarters; ++i)
            m_world.Frame(0.25);
    };
    live(7);
    EXPECT_EQ(Error(), "");
    live(2);
    EXPECT_EQ(Error(), TextOf("settings.linkdevice.hasExpired"));
    // After the message is closed, one more quarter runs. A panel that was still counting would
    // tell the end a second time.
    PopupSystem::ClosePopup(true);
    live(1);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "told once, and nothing is left below";
}

TEST_F(LinkAnswersTest, FailuresOfTheOldDeviceEndTheLinking)
{
    // One reply for one platform, with the key of the message that must follow.
    struct Case
    {
        Target m_target;
        Value m_reply;
        const char* m_text;
    };
    // The code 611 has a message for each platform, and 613 has its own. Another code is appended
    // to "requesterror.", and a reply without any code counts as -1.
    for (const Case& each :
         {Case{Target::GameCenter, Failure("611"), "settings.linkdevice.linkedGC"},
          Case{Target::GooglePlay, Failure("611"), "settings.linkdevice.linkedGP"},
          Case{Target::Vasko, Failure("611"), "settings.linkdevice.linkedVasko"},
          Case{Target::Vasko, Failure("613"), "settings.linkdevice.linkedOtherGP"}, Case{Target::Vasko, Failure("500"), "requesterror.500"},
          Case{Target::Vasko, Value::NewDictionary(), "requesterror.-1"}})
    {
        auto& panel = Open<LinkOldDeviceDisplay>();
        // The target has to be set before the reply arrives, because it decides the text for 611.
        panel.Display(each.m_target);
        // The empty dictionary has no "code" and is therefore passed as a success: a successful
        // reply without a link code must end in an error too.
        panel.OnLinkCodeReceived(each.m_reply, !each.m_reply.Has("code"));
        EXPECT_EQ(Error(), TextOf(each.m_text));
        // Closing the error must leave no popup at all, which shows that the linking popup went
        // away with the failure.
        PopupSystem::ClosePopup(true);
        EXPECT_FALSE(PopupSystem::DisplayingPopup()) << each.m_text;
    }
    Open<LinkOldDeviceDisplay>().GoogleAuthTokenRefreshed(false);
    EXPECT_EQ(Error(), TextOf("settings.linkdevice.mustAuthGP"));
    PopupSystem::ClosePopup(true);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "an empty window";
}

TEST_F(LinkAnswersTest, TheNewDeviceKeepsItsAccountUntilItHasAnother)
{
    AuthenticationSystem::SetUserID("old");
    AuthenticationSystem::SetUserPassword("secret");
    auto& panel = Open<LinkNewDeviceDisplay>();
    panel.OnLinkCodeChecked(Failure("616"), false);
    EXPECT_EQ(Error(), TextOf("settings.linkdevice.badPtfGP"));
    panel.OnSwitchAccount(Failure("617"), false);
    EXPECT_EQ(Error(), TextOf("requesterror.617"));
    // Each reply claims success but lacks the id, the password or both. Taking over half an
    // account would lose the old one, so id and password change together or not at all.
    for (const char* const reply : {R"({})", R"({"id": "new"})", R"({"password": "new", "nick": "Ann"})"})
        panel.OnSwitchAccount(ReadJson(reply).m_value, true);
    // Joining id and password checks both at once: "old" and "secret" must be untouched.
    EXPECT_EQ(AuthenticationSystem::UserID() + AuthenticationSystem::UserPassword(), "oldsecret");
    EXPECT_TRUE(m_scenes.empty());

    // The id is a number here and must be stored as the text "7".
    panel.OnSwitchAccount(ReadJson(R"({"id": 7, "password": "new", "nick": "Ann"})").m_value, true);
    m_world.Frame(0);
    EXPECT_EQ(AuthenticationSystem::UserID() + AuthenticationSystem::UserPassword(), "7new");
    EXPECT_THAT(m_scenes, testing::ElementsAre("LoginScene"));
}

TEST_F(LinkAnswersTest, OnlyAnAccountOfTheGamesAccountCanBeLinked)
{
    AuthenticationSystem::SetUserID("7");
    auto& button = SceneObject::Create("Settings").AddComponent<OpenLinkDevicePopup>();
    button.m_popup = Assets::LoadTemplate("UIPopupLinkDevice");
    button.Open();
    EXPECT_EQ(Error(), TextOf("settings.linkdevice.mustAuthGP"));
    // A null id and an empty one both count as not linked.
    button.IsAccountLinked(ReadJson(R"({"google_user_id": null, "apple_player_id": ""})").m_value, true);
    EXPECT_EQ(Error(), TextOf("settings.linkdevice.mustLinkGP"));
    // None of these replies names the current player "7": two have no id, and the last has another
    // one.
    for (const char* const reply : {"null", "{}", R"({"id": "8"})"})
    {
        PopupSystem::CloseAllPopups();
        button.IsAccountChecked(ReadJson(reply).m_value, true);
        EXPECT_EQ(Error(), TextOf("settings.linkdevice.badLinkGP")) << reply;
    }
    PopupSystem::CloseAllPopups();
    // The button's own object becomes the popup below. After two replies, closing one window must
    // bring it back; with two windows, the second would still cover it.
    PopupSystem::AddPopup(button.Owner(), BlurMode::NoBlur);
    for (int tap = 0; tap < 2; ++tap)
        button.IsAccountChecked(ReadJson(R"({"id": 7})").m_value, true);
    ASSERT_TRUE(PopupSystem::CurrentPopup());
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<LinkDeviceDisplay>());
    PopupSystem::ClosePopup(true);
    EXPECT_EQ(PopupSystem::CurrentPopup(), &button.Owner()) << "two taps opened two windows";
}
} // namespace
