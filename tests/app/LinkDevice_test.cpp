// Two devices, each with a data folder of its own, on one server.
#include "app/popups/CampVisit.h"
#include "engine/platform/ServiceCalls.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/InputField.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/HelpInfo.h"

#include <gmock/gmock.h>

namespace
{
using testing::HasSubstr;
using testing::Not;

/// Ann has her camp on the phone, which is the first device.
class LinkDeviceTest : public CampVisit
{
protected:
    static constexpr const char* kPhone = ""; ///< no subfolder: the first device uses the data folder itself

    // Closes the popups before the base classes take down the rest of the game.
    ~LinkDeviceTest() override { PopupSystem::CloseAllPopups(); }

    // Gives a device the games account with this id. With Ann's id, the second device looks like
    // another one of hers.
    static std::shared_ptr<GameServices> GamesAccount(const std::string& p_id)
    {
        const auto games = std::make_shared<LocalGameServices>();
        games->m_userId = p_id;
        return games;
    }
    /// Waits for the camp, and returns its owner's nickname.
    std::string Camp()
    {
        // Lets a change of camp set off by the last press begin. Otherwise the camp that is still
        // open might be taken for the new one.
        Live(1);
        EXPECT_TRUE(ReachCamp());
        // Gives an offer of another camp time to open, since tests check right after this call
        // that there is none.
        Live(2);
        return Session::UserCurrent()->NickName();
    }

    void OpenLinking()
    {
        PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupSettings"), BlurMode::Normal, false, true);
        Live(1);
        Press("Ways/LinkDevice");
    }
    // Paths start below the window's content, and hold for whichever popup is open.
    static SceneObject& Part(const std::string& p_path) { return PopupPart("Window/Content/" + p_path); }
    void Press(const std::string& p_path)
    {
        Tap(Part(p_path));
        Live(1);
    }
    // Sets the text directly, without a keyboard, and confirms it.
    void Type(const std::string& p_code)
    {
        Part("NewDevice/Code").GetComponent<InputField>()->SetText(p_code);
        Press("NewDevice/Validate");
    }
    std::string Message() { return Part("Message").GetComponent<Text>()->m_text; }
};

TEST_F(LinkDeviceTest, ACodeBringsTheSecondDeviceIntoTheCamp)
{
    // Each of the two requests fails once, and each time exactly one hint must appear.
    for (const char* const request : {"third_party_authentication_get", "third_party_authentication_check"})
    {
        m_server->Control().Add({.m_request = request, .m_status = 500});
        OpenLinking();
        EXPECT_EQ(m_world->FindComponents<HelpInfo>().size(), 1u) << "the player reads why nothing opens";
        // The hint has to be gone before the next round, which again expects just one.
        Live(3);
    }
    OpenLinking();
    Press("Choice/Old");
    // An Android device needs no code, only a hint to sign in. The code is shown for the computer.
    Press("Platform/Android");
    EXPECT_THAT(Message(), HasSubstr("just sign in"));
    Press("Accept");
    Press("Platform/Computer");
    const std::string code = Part("OldDevice/Code").GetComponent<InputField>()->m_text;
    ASSERT_EQ(code.size(), 9u) << "two groups of four";

    TakeDevice("tablet");
    const auto bert = NewPlayer::Create("Bert");
    ASSERT_EQ(Camp(), "Bert");
    OpenLinking();
    Press("Choice/New");
    Type("WRON GONE");
    EXPECT_THAT(Message(), HasSubstr("wrong or has expired"));
    Press("Accept");
    Type(code);
    EXPECT_THAT(Message(), AllOf(HasSubstr("Ann"), HasSubstr("Bert")));
    Press("Decline");
    Type(code); // the player has changed their mind
    // Only the linking itself fails. The code was checked when it was typed, so this is a code
    // that expires while the player reads the question.
    const Server::Fault expired{.m_request = "link_device_link", .m_item = Server::ItemFailure{-1, "link_device_link", 617, "expired"}};
    m_server->Control().Add(expired);
    Press("Accept");
    EXPECT_THAT(Message(), HasSubstr("wrong or has expired"));
    Press("Accept");
    Type(code); // the input field is shown again, not the question
    // A value other than 0, so that the check below shows that it was reset along with the change
    // of camp.
    Session::UserCurrent()->m_chatTimestamp = 11;
    Press("Accept");
    EXPECT_EQ(Camp(), "Ann");
    EXPECT_EQ(Session::UserCurrent()->m_chatTimestamp, 0) << "only Bert has read the chat here";

    // Both devices must now start in Ann's camp, the tablet also after the phone was used in
    // between.
    for (const char* const device : {"tablet", kPhone, "tablet"})
    {
        TakeDevice(device);
        EXPECT_EQ(Camp(), "Ann") << device;
        EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "offered another camp";
    }
    // The code without the character between its groups: "ABCD EFGH" becomes "ABCDEFGH". Neither
    // form may turn up in the service calls or in the log.
    const std::string sent = code.substr(0, 4) + code.substr(5);
    for (const std::string& call : ServiceCalls::Journal())
        EXPECT_THAT(call, AllOf(Not(HasSubstr(code)), Not(HasSubstr(sent))));
    for (const auto& line : m_log.Lines())
        EXPECT_THAT(line.m_text, AllOf(Not(HasSubstr(code)), Not(HasSubstr(sent))));
}

TEST_F(LinkDeviceTest, ADeviceWithoutItsPasswordComesBackByItsGamesAccount)
{
    // Empties the account's tokens and passwords on the server and the list p_last, while no game
    // is running, then starts the phone again.
    const auto forgetDevice = [this](const char* p_last)
    {
        EndGame();
        ChangeAccount(
            [&](Value& p_account)
            {
                for (const char* const list : {"tokens", "passwords", p_last})
                    p_account.Set(list, Value::NewList());
            });
        TakeDevice(kPhone);
    };
    // Names a list that is emptied anyway, so the link to the games account remains and leads back
    // to Ann.
    forgetDevice("passwords");
    EXPECT_EQ(Camp(), "Ann");
    EXPECT_FALSE(PopupSystem::DisplayingPopup());

    // Now that link is gone as well, and nothing is left to sign in with.
    forgetDevice("game_service");
    Live(5);
    EXPECT_THAT(Message(), HasSubstr("Your session has ended"));
    EXPECT_TRUE(AuthenticationSystem::HasCredentials()) << "the server may know them again";
}

TEST_F(LinkDeviceTest, TheCampOfTheGamesAccountIsOfferedAtEachStart)
{
    // Read while the phone is still the current device. After the change this would be the
    // tablet's account.
    const std::string anns = GameServices::Current().UserId();
    TakeDevice("tablet");
    const auto bert = NewPlayer::Create("Bert");
    ASSERT_EQ(Camp(), "Bert");
    EXPECT_FALSE(PopupSystem::DisplayingPopup());

    TakeDevice("tablet", GamesAccount(anns));
    ASSERT_EQ(Camp(), "Bert");
    NotificationSystem::Publish(AppBackFromBackgroundEvent{}); // the player looked at another program meanwhile
    Live(1);
    EXPECT_THAT(Message(), AllOf(HasSubstr("Ann"), HasSubstr("Bert's camp will be lost")));
    Press("Decline");
    // Coming back from the background must not have put a second offer beneath the first.
    EXPECT_FALSE(PopupSystem::DisplayingPopup());

    // Declining holds only until the next start, where the same offer appears again.
    TakeDevice("tablet", GamesAccount(anns));
    ASSERT_EQ(Camp(), "Bert");
    Press("Accept");
    EXPECT_EQ(Camp(), "Ann");
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}
} // namespace
