// From the start of the game to the camp, also when something fails for a while.
#include "app/GameFixture.h"
#include "core/util/FakeOpener.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupSystem.h"
#include "session/GlobalDataManager.h"
#include "start/NewVersion.h"

#include <algorithm>
#include <functional>

using Quorvel::RequestManager;
using Server::Fault;
using Server::ItemFailure;

namespace
{
// Starts the game against a server that the test controls, runs game time until the player stands
// in the camp or the tutorial, and checks what he still has. A test usually makes an account, puts
// faults on the server, starts the game and waits with PlayUntil, which calls Play in small
// slices. Play accepts popups on the way unless the test clears m_pressesButtons to press for
// itself. What the client asked is read from the server's list of batches, so request counts
// depend on when that list was last emptied.
class StartRoadTest : public GameFixture
{
protected:
    // m_games is declared further down but already exists here, as members are initialised before
    // the constructor's body runs. The test keeps its own pointer and can change the platform's
    // user later.
    StartRoadTest() { GameServices::Use(m_games); }

    /// Makes an account, and closes the game.
    void HaveAccount()
    {
        const auto player = NewPlayer::Create("Bertram");
        EXPECT_TRUE(ReachCamp());
        EndGame();
        // Without this, the requests of the sign-up would be counted by CountOf, and the first
        // batch on the list would not be that of the start under test.
        m_server->Control().ForgetBatches();
    }

    /// Runs this much game time without waiting for the server. With m_pressesButtons, accepts popups that are in the way.
    void Play(double p_seconds)
    {
        constexpr double kFrame = 0.05;
        constexpr int kFramesToPress = 20;
        for (double passed = 0; passed < p_seconds; passed += kFrame)
        {
            m_world->Frame(kFrame);
            // Game time is made up, but replies take real time. Without this pause the 120 or so
            // frames of Play(6) could be over before the server had answered at all.
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            // Counts the frames of the world and not those of this loop, since a slice from
            // PlayUntil has just 2 frames and would never get to 20. At 0.05 seconds a frame, this
            // presses about once in a second of game time.
            if (m_pressesButtons && m_world->GetClock().FrameCount() % kFramesToPress == 0)
                PressButton();
        }
    }
    /// Plays for at most two minutes. Returns whether the condition holds.
    bool PlayUntil(const std::function<bool()>& p_condition)
    {
        // The condition is tested before the first slice, so no frame runs if it holds already.
        // 1200 slices of 0.1 seconds make the two minutes.
        for (int i = 0; i < 1200 && !p_condition(); ++i)
            Play(0.1);
        // Asks again because the last slice may have fulfilled it. The condition can thus be
        // called twice in a row and must not change anything.
        return p_condition();
    }
    // Runs the click action directly, without touch input. It does nothing when no popup is open
    // or when the popup has no accept button at this path, so callers that need the press must
    // first wait for the popup.
    static void PressButton()
    {
        SceneObject* const popup = PopupSystem::CurrentPopup();
        if (SceneObject* const button = popup ? popup->Find("Window/Content/Accept") : nullptr)
            button->GetComponent<Button>()->m_onClick.Run();
    }

    // The name of the scene is not enough, as the tutorial plays in the same one. The login state
    // tells that a player has really been signed in.
    bool IsInCamp() const { return m_world->ActiveScene() == "CampScene" && Session::UserCurrent()->LoginState() == LoginStatus::IsLogged; }
    bool IsInTutorial() const { return m_world->ActiveScene() == "CampScene" && m_world->Find("Tutorial"); }
    // Adds up the request in all batches on the server's list, also when one batch holds it
    // several times. Starts before the last ForgetBatches are not included.
    int CountOf(const std::string& p_request)
    {
        int count = 0;
        for (const Server::Received& received : m_server->Control().Batches())
            count += static_cast<int>(std::ranges::count(received.m_requests, p_request));
        return count;
    }

    std::shared_ptr<LocalGameServices> m_games = std::make_shared<LocalGameServices>();
    // Cleared by tests in which a popup has to stay open, or in which a start has to succeed
    // without a press.
    bool m_pressesButtons = true;
};

TEST_F(StartRoadTest, AFirstStartAsksForTheServerThenSignsInWithoutAReboot)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    // The version check travels alone: nothing of the sign-in may be sent before the server has
    // answered it.
    EXPECT_EQ(m_server->Control().Batches().front().m_requests, std::vector<std::string>{"client"});
    EXPECT_EQ(Session::UserCurrent()->NickName(), "Bertram");
    // A reboot on the way would ask for both a second time.
    EXPECT_EQ(CountOf("client"), 1);
    EXPECT_EQ(CountOf("session_get"), 1);
}

TEST_F(StartRoadTest, APlayerWithoutAccountComesToTheTutorial)
{
    for (const char* const user : {"", "somebody"}) // not signed in to the platform's games, then signed in
    {
        m_games->m_userId = user;
        StartGame();
        ASSERT_TRUE(PlayUntil([&] { return IsInTutorial(); })) << user;
        // The list is not emptied between the two rounds, so in the second round this covers both
        // starts.
        EXPECT_EQ(CountOf("login"), 0);
    }
}

TEST_F(StartRoadTest, TheGamesAccountOfThePlatformBringsTheCampBack)
{
    m_games->m_userId = "somebody";
    // The account is tied to the same user id that m_games reports, here as the part of the code
    // before the colon. That link is what the start has to find it by.
    StartRoadTest::NewPlayer().Create(
        "Bertram", Value::Of({{"auth_type", "google_account"}, {"auth_data", Value::Of({{"auth_code", "somebody:1"}})}}));
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    EXPECT_EQ(Session::UserCurrent()->NickName(), "Bertram");
    EXPECT_TRUE(AuthenticationSystem::HasCredentials()) << "for the next start";
}

/// A fault while the game starts, and whether the player still has the account after it.
struct StartTrouble
{
    // Ends the name of the test case, so it has to be unique in the table and made of letters,
    // digits or underscores, as googletest demands.
    const char* m_name;
    Fault m_fault;
    // False means that the start has to end in the tutorial and not in the camp.
    bool m_keepsAccount = true;
};

// Googletest finds this by argument-dependent lookup, so it must stay in the namespace of
// StartTrouble. Without it, a failure would show the parameter as raw bytes.
void PrintTo(const StartTrouble& p_trouble, std::ostream* p_stream)
{
    *p_stream << p_trouble.m_name;
}

// Gives the whole HTTP answer this status when the batch holds the request. With -1 for m_times
// the fault lasts until ClearFaults.
Fault Status(const char* p_request, int p_status)
{
    return {.m_request = p_request, .m_times = -1, .m_status = p_status};
}
// Here the batch is answered, but one request in it carries an error code. The request is named in
// the ItemFailure, and the fault itself names none.
Fault Item(const char* p_request, int p_code)
{
    return {.m_times = -1, .m_item = ItemFailure{.m_request = p_request, .m_code = p_code, .m_error = "a test asked for this"}};
}

// StartRoadTest is already a googletest fixture, so just the parameter interface is added.
// TestWithParam would bring in testing::Test a second time.
class TroubleTest : public StartRoadTest,
                    public testing::WithParamInterface<StartTrouble>
{
};

TEST_P(TroubleTest, LeadsToTheCampOrTheTutorialOnceItIsOver)
{
    HaveAccount();
    // The second round starts from what the recovered first one has left behind, so a recovery
    // that damages the stored account shows up there.
    for (const bool isFirstStart : {true, false})
    {
        SCOPED_TRACE(isFirstStart ? "first start" : "later start");
        m_server->Control().Add(GetParam().m_fault);
        StartGame();
        // Long enough for several presses on the accept button, so the retries behind it also meet
        // the fault.
        Play(6);
        EXPECT_FALSE(IsInCamp()) << "while the trouble lasts";
        m_server->Control().ClearFaults();
        ASSERT_TRUE(PlayUntil([&] { return GetParam().m_keepsAccount ? IsInCamp() : IsInTutorial(); }));
        // Each retry goes through the login again, and none may leave a second system behind.
        EXPECT_EQ(m_world->FindComponents<AuthenticationSystem>(true).size(), 1u);
        // The account is given up now, so a later start has nothing to come back to.
        if (!GetParam().m_keepsAccount)
            break;
        EXPECT_EQ(Session::UserCurrent()->NickName(), "Bertram");
        EXPECT_FALSE(Session::UserCurrent()->m_camps.empty()) << "the whole batch was read";
    }
}

// The faults hit the answer as a whole, the version check, the sign-in batch, or one request
// inside it. Just code 602 on session_get may cost the account; the other cases must keep it. The
// function at the end names the cases, which gives for example
// StartRoad/TroubleTest.LeadsToTheCampOrTheTutorialOnceItIsOver/NoAnswer.
INSTANTIATE_TEST_SUITE_P(
    StartRoad, TroubleTest,
    testing::Values(StartTrouble{"NoAnswer", {.m_times = -1, .m_cut = 0}}, //
                    StartTrouble{"HalfAnAnswer", {.m_times = -1, .m_cut = 300}},
                    StartTrouble{"NoJson", {.m_times = -1, .m_body = "<html>Welcome to our hotel</html>"}},
                    StartTrouble{"VersionCheck400", Status("client", 400)},                                                         //
                    StartTrouble{"VersionCheck401", Status("client", 401)}, StartTrouble{"VersionCheck503", Status("client", 503)}, //
                    StartTrouble{"SignIn400", Status("heroes_get", 400)}, StartTrouble{"SignIn401", Status("heroes_get", 401)},     //
                    StartTrouble{"SignIn403", Status("heroes_get", 403)}, StartTrouble{"SignIn408", Status("heroes_get", 408)},     //
                    StartTrouble{"SignIn450", Status("heroes_get", 450)}, StartTrouble{"SignIn503", Status("heroes_get", 503)},     //
                    StartTrouble{"NoSuchAccount", Item("session_get", 602), false},
                    StartTrouble{"PartOfTheSignIn400", Item("heroes_get", 400)}, //
                    StartTrouble{"PartOfTheSignIn401", Item("heroes_get", 401)},
                    StartTrouble{"PartOfTheSignIn500", Item("league_get", 500)}),
    [](const auto& p_info) { return std::string(p_info.param.m_name); });

/// The session starts over in each of the first 30 frames of a start. Nothing that was under way may open a camp without a player.
TEST_F(StartRoadTest, ARebootInAnyFrameLeadsToTheCampAgain)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(ReachCamp());
    bool reboots = false;
    // Reboots from inside a frame, in its input phase, while the reboot at the top of the loop
    // comes between two frames. The exchange clears the flag, so one request gives one reboot.
    m_world->AddSystem(Phase::Input,
                       [&]
                       {
                           if (std::exchange(reboots, false))
                               Session::Reboot(false, false, false);
                       });
    // With 0 the second reboot falls into the first frame after the first reboot, with 29 into the
    // thirtieth.
    for (int frames = 0; frames < 30; ++frames)
    {
        Session::Reboot(false, false, false);
        for (int i = 0; i < frames; ++i)
            Frame();
        reboots = true;
        Frame();
        ASSERT_TRUE(ReachCamp()) << frames;
        ASSERT_EQ(Session::UserCurrent()->LoginState(), LoginStatus::IsLogged) << frames;
    }
}

TEST_F(StartRoadTest, PressingRestartDuringASignInKeepsWhatThePlayerHasRead)
{
    HaveAccount();
    m_pressesButtons = false;
    for (const int fingers : {1, 2})
    {
        StartGame();
        ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
        Session::UserCurrent()->SetLastNewRead(77);
        // Written to the files now, as the next start reads the value from there.
        Session::UserCurrent()->SaveUserPref();

        m_server->Control().Add(Status("client", 400));
        // Keeps a reply of the sign-in under way while the failed version check already shows its
        // popup.
        m_server->Control().Add({.m_request = "session_get", .m_late = 1});
        StartGame();
        ASSERT_TRUE(PlayUntil([] { return PopupSystem::PopupDisplayed("popup_error"); }));
        HttpClient::Await(); // the next frame would read the reply
        m_server->Control().ClearFaults();
        // No frame runs between the presses, so the second one comes before the game has acted on
        // the first in a frame.
        for (int i = 0; i < fingers; ++i)
            PressButton();
        ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
        EXPECT_EQ(Session::UserCurrent()->LastNewRead(), 77) << fingers << " fingers";
    }
}

TEST_F(StartRoadTest, LeavingAnAccountRightAfterARestartForgetsItsToken)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    Session::Reboot(false, false, false);
    // Follows without a frame in between, so the first reboot is still pending. The later wish to
    // leave the account has to win over it.
    Session::Reboot(true, true, true);
    EXPECT_TRUE(PlayUntil([&] { return IsInTutorial(); }));
}

TEST_F(StartRoadTest, WithoutNetworkThePlayerWaitsForIt)
{
    HaveAccount();
    m_server->Control().Add({.m_times = -1, .m_cut = 0});
    HttpClient::PretendNetwork(false);
    m_pressesButtons = false;
    StartGame();
    ASSERT_TRUE(PlayUntil([] { return PopupSystem::PopupDisplayed("popup_error"); }));
    Play(30);
    EXPECT_EQ(m_world->ActiveScene(), "LoginScene");
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_error"));
    // Both obstacles have to go before the press: the server would still cut its answers if just
    // the network came back.
    m_server->Control().ClearFaults();
    HttpClient::PretendNetwork(true);
    // The one press of this test. Play does not press here, so this has to be enough.
    PressButton();
    EXPECT_TRUE(PlayUntil([&] { return IsInCamp(); }));
}

TEST_F(StartRoadTest, AnExpiredTokenIsReplacedWithTheCredentials)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    RequestManager::Instance().SetToken("an old one");
    // Puts the old token into the files, from which the next start takes it.
    Session::UserCurrent()->SaveUserPref();
    m_pressesButtons = false;
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    // The list covers both starts since HaveAccount. One login in total means that the first start
    // managed with its stored token and the second needed a single replacement.
    EXPECT_EQ(CountOf("login"), 1);
    EXPECT_NE(RequestManager::Instance().Token(), "an old one");
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(StartRoadTest, AChangedServerAddressStartsOverOnce)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    RequestManager::Instance().SetApiUrl("http://127.0.0.1:1", Quorvel::ServerType::Dev); // stored; no server answers there
    m_server->Control().ForgetBatches();
    m_pressesButtons = false;
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    // Both requests reached this server although the stored address leads elsewhere: one before
    // the start over and one after it.
    EXPECT_EQ(CountOf("client"), 2);
    EXPECT_EQ(RequestManager::Url(), m_server->Address());
}

TEST_F(StartRoadTest, AMandatoryUpdateHoldsThePlayerAtTheLogin)
{
    HaveAccount();
    StartGame();
    ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
    const auto answer = [&](int p_version) {
        // Names the address the client already uses, so that a changed address does not start the
        // game over as well.
        return WriteJson(Value::Of({{"env", "development"}, {"api_url", m_server->Address()}, {"mandatory_version", p_version}}));
    };
    const int build = GlobalDataManager::Data().m_buildVersion;
    m_server->Control().Add({.m_request = "client", .m_times = -1, .m_body = answer(build + 1)});
    StartGame();
    ASSERT_TRUE(PlayUntil([] { return PopupSystem::PopupDisplayed("popup_version"); }));
    // Buttons are pressed all this time, and still the player must not get past the popup or pile
    // up a second one.
    Play(30);
    EXPECT_EQ(m_world->ActiveScene(), "LoginScene");
    EXPECT_EQ(m_world->FindComponents<NewVersion>(true).size(), 1u);
    const FakeOpener opener;
    PressButton();
    EXPECT_EQ(opener.Calls(1), "1:market://details\n") << "the server has named no address";

    m_server->Control().ClearFaults();
    // The boundary: the build that equals the mandatory version may enter, the one below it may
    // not. For build 10, an answer of 11 holds the player and 10 lets him in.
    m_server->Control().Add({.m_request = "client", .m_times = -1, .m_body = answer(build)});
    StartGame();
    EXPECT_TRUE(PlayUntil([&] { return IsInCamp(); }));
}

TEST_F(StartRoadTest, AnAccountFromAFullDiskIsStoredOnceThereIsRoom)
{
    constexpr const char* kFiles[] = {"user.dat", "pref.dat", "serv.dat", "preferences.json"};
    for (const bool waitsForSave : {true, false})
    {
        for (const std::string file : kFiles)
        {
            // Removes what the round before has stored, or its account would be found again.
            std::filesystem::remove(m_folder / file);
            std::filesystem::create_directory(m_folder / (file + ".new")); // new content can't be stored here, as on a full disk
        }
        // A new name in each round shows that the account comes from this round.
        const std::string name = waitsForSave ? "Ann" : "Bertram";
        StartGame();
        auto player = NewPlayer::Create(name);
        ASSERT_TRUE(PlayUntil([&] { return IsInCamp(); }));
        player.reset();
        for (const std::string file : kFiles)
            std::filesystem::remove(m_folder / (file + ".new"));
        waitsForSave ? Live(11) : AutoSaveSystem::SaveAndWait(); // or the player leaves at once
        StartGame();
        // Also stops at the tutorial, so a lost account fails at once on the name and not after
        // two minutes of waiting.
        ASSERT_TRUE(PlayUntil([&] { return IsInCamp() || IsInTutorial(); }));
        EXPECT_EQ(Session::UserCurrent()->NickName(), name);
    }
}
} // namespace
