// AutoLogout in the whole game, with a player in the camp.
#include "start/AutoLogout.h"

#include "app/GameFixture.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Storage.h"
#include "core/event/RebootEvent.h"
#include "core/storage/LocalFile.h"
#include "engine/input/Input.h"
#include "engine/input/InputSetup.h"
#include "engine/platform/Application.h"
#include "engine/platform/LocalNotifications.h"
#include "engine/ui/widget/Button.h"
#include "plan/order/Order.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupSystem.h"
#include "sequence/tutorial/HelpInfo.h"
#include "session/SessionFixture.h"
#include "start/ErrorDisplay.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

// Runs the game up to the camp and then plays the events AutoLogout reacts to: pauses, failures
// and the back key. Scheduled notifications land in m_device, and the counters collect the reboots
// and the returns from the background.
class AutoLogoutTest : public GameFixture
{
protected:
    AutoLogoutTest()
    {
        LocalNotifications::Use(m_device);
        InstallInput(*m_world);
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        Live(1);
        // Empties the counter, so that each test counts only the reboots it causes itself.
        m_reboots->Take();
    }
    // These settings are static and outlive the fixture. Without the reset, a paused application
    // or a threshold of 300 seconds would carry over into the next test.
    ~AutoLogoutTest() override
    {
        Application::Reset();
        Input::Reset();
        LocalNotifications::Use(nullptr);
        AutoLogout::m_thresholdBackgroundReboot = 60;
    }

    // Publishes the failure directly, as if a request had failed, without any request to the
    // server.
    static void Fail(int p_code, const char* p_url = "")
    {
        NotificationSystem::Publish(Quorvel::ParseFailedEvent{Value::Of({{"code", p_code}, {"url", p_url}})});
    }
    void PressBack()
    {
        for (const auto kind : {Input::Event::Kind::KeyDown, Input::Event::Kind::KeyUp})
            Input::Feed({.m_kind = kind, .m_id = static_cast<int>(Key::Escape), .m_text = {}});
        m_world->Frame(0.1);
        m_world->Frame(0.1);
    }
    // Joins delay and text in the order of scheduling, for example "499 Treasury: level 2!".
    std::vector<std::string> Scheduled() const
    {
        std::vector<std::string> texts;
        for (const LocalNotification& each : m_device->m_scheduled)
            texts.push_back(std::to_string(each.m_delay) + " " + each.m_text);
        return texts;
    }

    // Members are built before the constructor body runs, which is why it can already hand over
    // m_device and empty m_reboots.
    std::shared_ptr<KeptNotifications> m_device = std::make_shared<KeptNotifications>();
    std::shared_ptr<Counter<RebootEvent>> m_reboots = Counter<RebootEvent>::Make();
    std::shared_ptr<Counter<AppBackFromBackgroundEvent>> m_returns = Counter<AppBackFromBackgroundEvent>::Make();
};

TEST_F(AutoLogoutTest, ALongStayInTheBackgroundStartsTheSessionOver)
{
    // The limit itself is still allowed: 60 seconds keep the session and 61 start it over. The
    // return event is published both times and tells the two apart by m_reboot.
    BeAwayFor(60);
    EXPECT_EQ(m_reboots->Take(), 0);
    EXPECT_FALSE(m_returns->m_events.at(0).m_reboot);
    BeAwayFor(61);
    EXPECT_EQ(m_reboots->Take(), 1);
    EXPECT_TRUE(m_returns->m_events.at(1).m_reboot);
    ASSERT_TRUE(ReachCamp());

    AutoLogout::m_thresholdBackgroundReboot = 300; // a film was started
    // 120 seconds lie above the usual 60 but below the raised 300. The raised limit holds for one
    // return only and then falls back to 60.
    BeAwayFor(120);
    EXPECT_EQ(m_reboots->Take(), 0);
    EXPECT_EQ(AutoLogout::m_thresholdBackgroundReboot, 60);
}

TEST_F(AutoLogoutTest, LeavesNotificationsForTheTimeAway)
{
    User& player = *Session::UserCurrent();
    const int now = Quorvel::Utils::Timestamp(true);
    // All the end times are set from the same "now". The expected delays are one second shorter:
    // 299 for the dwarf at 300 and 499 for the storage at 500. The camp at 400 and the peasant at
    // 4 add no text to the five.
    player.m_storages = {std::make_shared<Storage>(CurrencyType::Freemium1, 0, 1, now + 500)};
    player.m_camps.front() = std::make_shared<Camp>(player.m_camps.front()->Data()->m_nameKey, 1, now + 400);
    const auto dwarf = Session::FindHero("unit.dwarf.name");
    const auto peasant = Session::FindTroop("unit.peasant.name");
    UnitEvolutionsContainer::GetEvolutions(dwarf).front()->SetCompletedAt(now + 300);
    UnitEvolutionsContainer::GetEvolutions(peasant).front()->SetCompletedAt(now + 4); // ends too soon for a notification
    const std::string level = std::to_string(UnitEvolutionsContainer::GetUnitLevel(dwarf) + 1);

    Application::SetPaused(true);
    auto texts = Scheduled();
    ASSERT_EQ(texts.size(), 5u);
    EXPECT_THAT(texts[0], testing::HasSubstr("The Wood league season is over."));
    EXPECT_THAT(std::vector(texts.begin() + 1, texts.end()),
                ElementsAre("260000 Your heroes are asking for you.", "600000 Your mines are full. Come back and collect!",
                            "299 Dwarf: level " + level + "!", "499 Treasury: level 2!"));
    // Coming back must clear the list, or the player would be told of things while playing.
    Application::SetPaused(false);
    EXPECT_TRUE(Scheduled().empty());

    player.SetTutoState(TutorialState::Step12_PlayerName);
    Application::SetPaused(true);
    EXPECT_TRUE(Scheduled().empty()) << "the tutorial comes first";
}

TEST_F(AutoLogoutTest, KeepsWhatOlderVersionsHaveStored)
{
    const std::string file = PathManager::PersistentDataPath() + "push.dat";
    LocalFile::Write(file, Value::Of({{"push", Value(Value::List{7, 9})}}));
    StartGame();
    ASSERT_TRUE(ReachCamp());
    // The check has to schedule its notifications and still leave the stored list [7,9] as it was.
    AutoLogout::CheckLocalNotification();
    EXPECT_EQ(WriteJson(LocalFile::Read(file)), R"({"push":[7,9]})");
    EXPECT_FALSE(Scheduled().empty());
}

TEST_F(AutoLogoutTest, AnswersTheServersCodes)
{
    Fail(503);
    const Ref<SceneObject> maintenance = PopupSystem::CurrentPopup();
    // A second 503 must keep the popup that is already open, not stack another one or replace it.
    Fail(503);
    EXPECT_EQ(PopupSystem::CurrentPopup(), maintenance.Get());
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_maintenance"));
    PopupSystem::ClosePopup(true);

    Fail(451, "market://fernhold");
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_version"));
    PopupSystem::ClosePopup(true);

    for (const int code : {401, 403, 450})
    {
        Fail(code);
        ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_error")) << code;
        EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<ErrorDisplay>()->m_reboot);
        PopupSystem::ClosePopup(true);
    }
    // The popups so far only offer a restart. A 400 is different: it reboots at once, without
    // asking.
    EXPECT_EQ(m_reboots->Take(), 0);
    Fail(400);
    EXPECT_EQ(m_reboots->Take(), 1);

    // During the new sign-in, AutoLogout ignores these failures.
    Fail(400);
    Fail(401);
    Fail(500);
    NotificationSystem::Publish(Quorvel::ParseFailedEvent{});
    EXPECT_EQ(m_reboots->Take(), 0);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
}

TEST_F(AutoLogoutTest, EachFailureIsToldOnce)
{
    // A failure may be told by a help message or by a popup. Adding both up shows whether it was
    // told twice or not at all.
    const auto messages = [this] { return m_world->FindComponents<HelpInfo>().size() + (PopupSystem::DisplayingPopup() ? 1 : 0); };
    for (const int code :
         {-1, 302, 401, 402, 403, 404, 408, 409, 417, 429, 450, 451, 500, 502, 503, 504, 602, 620, 621, 622, 623, 624, 625, 626, 650})
    {
        // The -1 stands for a failure without any content; the other codes are sent as text.
        const Value failure = code < 0 ? Value() : Value::Of({{"code", std::to_string(code)}});
        int calls = 0;
        // The same failure arrives on two paths, first through the request's handler and then as
        // an event. Together they may give one message, and the wrapped handler must still be
        // called once.
        AutoLogout::TellFailure([&](const Value&, bool p_success) { calls += p_success ? 0 : 1; })(failure, false);
        NotificationSystem::Publish(Quorvel::ParseFailedEvent{failure});
        EXPECT_EQ(messages(), 1u) << code;
        EXPECT_EQ(calls, 1);
        PopupSystem::ClosePopup(true);
        // Gives the help message time to go away, so that the next code starts from zero messages.
        Live(4);
        ASSERT_EQ(messages(), 0u) << code;
    }
    // An empty handler must not be called. Success stays silent, and a failure is still told.
    const RequestHandler tell = AutoLogout::TellFailure({}); // for a request that has no handler
    tell({}, true);
    EXPECT_EQ(messages(), 0u);
    tell({}, false);
    EXPECT_EQ(messages(), 1u);
}

TEST_F(AutoLogoutTest, ChangesFromBeforeAMaintenanceAreSavedBeforeTheSessionStartsOver)
{
    // Looks the squad up again at each use, because a restart loads the session anew and a kept
    // pointer could be out of date.
    const auto squad = [] { return User::GetPlan("MapMeadow", 0)->m_squads.at(0); };
    const std::pair<const char*, std::function<void()>> kWays[] = {
        {"Try again", [] { PopupPart("Window/Content/Accept").GetComponent<Button>()->Click(); }},
        {"a long stay in the background", [this] { BeAwayFor(100); }}};
    // Grows with each way, so x is 1 in the first round and 2 in the second. The value saved in
    // the first round can't pass for that of the second.
    float place = 0;
    for (const auto& [name, startOver] : kWays)
    {
        SCOPED_TRACE(name);
        squad()->SetOrder({++place, 0, 1}, false);
        m_server->Control().Add({.m_times = -1, .m_status = 503});
        // This request meets the 503 and so brings up the maintenance popup.
        Session::RefreshBank();
        Frame();
        // A long maintenance, and then a server that comes back.
        for (const int status : {503, 503, 503, 503, 503, 503, 502, 500})
        {
            m_server->Control().ClearFaults();
            m_server->Control().Add({.m_times = -1, .m_status = status});
            // Checked before each attempt: the failed attempt before it must have left the popup
            // open.
            ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_maintenance"));
            startOver();
            EXPECT_EQ(m_reboots->Take(), 0) << "the server can't save yet: " << status;
            Frame();
        }
        m_server->Control().ClearFaults();
        startOver();
        EXPECT_EQ(m_reboots->Take(), 1);
        Frame();
        ASSERT_TRUE(ReachCamp());
        // The session was loaded again, so this destination shows that the order was saved before
        // the restart.
        EXPECT_FLOAT_EQ(squad()->m_order->m_destination.x, place);
    }
}

TEST_F(AutoLogoutTest, ChangesFromBeforeAMaintenanceWaitForASilentServer)
{
    const auto squad = [] { return User::GetPlan("MapMeadow", 0)->m_squads.at(0); };
    squad()->SetOrder({3, 0, 1}, false);
    Fail(503);
    // Only the save is held back, and it gets no error, just no answer. A restart at this point
    // would lose the order, so the popup stays.
    m_server->Control().Add({.m_request = "user_zerkavons_update", .m_times = -1, .m_delay = 1000});
    PopupPart("Window/Content/Accept").GetComponent<Button>()->Click();
    EXPECT_EQ(m_reboots->Take(), 0);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_maintenance"));
    m_server->Control().ClearFaults();
    // The first save was never answered, yet it must not block this second attempt.
    PopupPart("Window/Content/Accept").GetComponent<Button>()->Click();
    EXPECT_EQ(m_reboots->Take(), 1);
    Frame();
    ASSERT_TRUE(ReachCamp());
    EXPECT_FLOAT_EQ(squad()->m_order->m_destination.x, 3);
}

TEST_F(AutoLogoutTest, ChangesMadeWithoutANetworkOutliveALongStayInTheBackground)
{
    const auto squad = [] { return User::GetPlan("MapMeadow", 0)->m_squads.at(0); };
    squad()->SetOrder({3, 0, 1}, false);
    m_server->Control().Add({.m_times = -1, .m_status = 500});
    // The server fails during the pause, so the order can't be saved on the way out. The faults
    // are cleared before the return, which must then save first and reboot afterwards.
    Application::SetPaused(true);
    SetServerDate(ServerDate() + 100);
    m_server->Control().ClearFaults();
    Application::SetPaused(false);
    EXPECT_EQ(m_reboots->Take(), 1);
    Frame();
    ASSERT_TRUE(ReachCamp());
    EXPECT_FLOAT_EQ(squad()->m_order->m_destination.x, 3);
}

TEST_F(AutoLogoutTest, ASaveThatAlwaysFailsDoesNotHoldThePlayerInTheMaintenance)
{
    // A save refused with 400 gives way on the first press. With 500 the popup holds for 19
    // presses, and the 20th, made 60 seconds later on the server's clock, starts the session over.
    for (const auto& [code, tries] : {std::pair(400, 1), {500, 20}})
    {
        SCOPED_TRACE(code);
        User::GetPlan("MapMeadow", 0)->m_squads.at(0)->SetOrder({3, 0, 1}, false);
        Fail(503);
        m_server->Control().Add(
            {.m_request = "user_zerkavons_update", .m_times = -1, .m_item = Server::ItemFailure{-1, "user_zerkavons_update", code, "no"}});
        for (int i = 0; i < tries; ++i)
        {
            EXPECT_EQ(m_reboots->Take(), 0);
            // A single try gets no extra time, hence the check for i > 0.
            if (i > 0 && i == tries - 1)
                SetServerDate(ServerDate() + 60); // a server that starts needs some time
            PopupPart("Window/Content/Accept").GetComponent<Button>()->Click();
        }
        EXPECT_EQ(m_reboots->Take(), 1);
        m_server->Control().ClearFaults();
        Frame();
        ASSERT_TRUE(ReachCamp());
    }
}

TEST_F(AutoLogoutTest, TheBackKeyAsksBeforeItEndsTheGame)
{
    PressBack();
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_exit"));
    // A second press of the key takes the question back; the third one below asks it again.
    PressBack();
    EXPECT_FALSE(PopupSystem::DisplayingPopup());
    PressBack();
    PopupSystem::CurrentPopup()->Find("Window/Content/Leave")->GetComponent<Button>()->Click();
    EXPECT_TRUE(Application::IsQuitting());
    EXPECT_FALSE(Scheduled().empty()) << "for the time until the next start";
}
} // namespace
