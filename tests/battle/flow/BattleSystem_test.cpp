// The course of a battle: the view of the map, the landing, the end, the report to the server, and the way home.
#include "army/Roster.h"
#include "battle/flow/FlowFixture.h"
#include "battle/flow/UnreportedBattle.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationCenter.h"
#include "engine/audio/SoundEngine.h"
#include "engine/platform/Application.h"
#include "plan/replay/ReplayUploadInfo.h"
#include "presentation/popup/PopupSystem.h"

#include <SDL.h>

using Quorvel::NotificationCenter;
using testing::ElementsAre;

// Counts the start, the end and the exit of a battle separately. The status changes when the fight
// is decided, the end event follows when the server has accepted the result, and the exit event
// comes when the player leaves.
class BattleSystemTest : public FlowFixture
{
public:
    static void Notify(const char* p_name) { NotificationCenter::Notify({}, p_name); }
    bool AwaitResult()
    {
        // The status is no use for this wait, because it is already final while the report is
        // still on its way.
        return Await([this] { return m_ends->m_events.size() > 0; });
    }
    /// Gives the attacker two soldiers, with five in stock, and publishes the death of one.
    std::shared_ptr<Unit> LoseSoldier()
    {
        // Open adds the attacker first, so index 0 is his soldier. Open has to run before this
        // method.
        const auto unit = Unit::m_allUnits[0];
        Player().UnitRoster()->SetStock(unit->m_unitData, 5, -1);
        unit->m_group->m_squad = std::make_shared<Squad>(nullptr);
        // Two entries of the same type show whether a death removes one of them or both.
        unit->m_group->m_squad->m_units = {unit->m_unitData, unit->m_unitData};
        NotificationSystem::Publish(UnitDieEvent{unit});
        return unit;
    }

    const std::shared_ptr<Counter<BattleStartEvent>> m_starts = Counter<BattleStartEvent>::Make();
    const std::shared_ptr<Counter<BattleEndEvent>> m_ends = Counter<BattleEndEvent>::Make();
    const std::shared_ptr<Counter<BattleExitEvent>> m_exits = Counter<BattleExitEvent>::Make();
};

TEST_F(BattleSystemTest, AnAttackIsObservedStartsByItselfAndRunsOutOfTime)
{
    Open();
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::WaitingLanding);
    // The attack begins by itself after 30 seconds: 29 are not enough, and one more starts it.
    Run(29);
    EXPECT_EQ(m_starts->Take(), 0);
    Run(1);
    EXPECT_EQ(m_starts->Take(), 1);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::InBattle);

    // One result goes out as three requests, and the answer holds one entry for each. The first
    // belongs to the battle's result and brings an extra reward of 5.
    m_server.SetAnswer(R"([{"success": {"battle_reward": {"Freemium1": 5}}}, {"success": {}}, {"success": {}}])");
    // One of three points is a share of 0.33, which falls into the defeat tier; the fixture prices
    // it at 10.
    Objective::UpdateOwner(1, ObjectiveOwner::PlayerActive);
    Run(59);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::InBattle);
    // The map allows 60 seconds, so 59 and 1.1 together pass the limit by a few frames.
    Run(1.1);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose) << "one of three points";
    const BattleResult victory(BattleType::RaidPVP, BattleStatus::ActiveWin, 1, 3, false);
    EXPECT_EQ(victory.m_rewardPrice.Value(CurrencyType::Freemium1), 30) << "a victory counts as half of the points at least";
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 10) << "booked before the server answers";

    ASSERT_TRUE(AwaitResult());
    const BattleResult& result = *m_ends->m_events[0].m_result;
    EXPECT_EQ(result.m_controlPointsSecured, 1);
    // The 10 that were booked at once and the 5 from the answer.
    EXPECT_EQ(result.m_rewardPrice.Value(CurrencyType::Freemium1), 15) << "with the server's extra";
    EXPECT_EQ(Session::GameId(), "");
    const Value requests = Requests();
    ASSERT_EQ(requests.Size(), 3u);
    EXPECT_THAT(requests[0]["path"].AsText(), testing::EndsWith("raid-pvp/battle-result"));
    EXPECT_EQ(requests[0]["body"]["game_id"].AsText(), "game-7");
    EXPECT_EQ(requests[0]["body"]["control_points_secured"].AsInt(), 1);
    EXPECT_FALSE(requests[0]["body"]["no_replay"].AsBool());
}

TEST_F(BattleSystemTest, FleeingBeforeTheLandingLeadsHomeAtOnce)
{
    Session::SetReplayUploadInfo(std::make_shared<ReplayUploadInfo>("http://upload", "file"));
    Open();
    // The exit and the cleared session are checked without another frame, so they have to be done
    // when the notification returns. The report and the change to the camp may take longer and are
    // awaited.
    Notify("Flee");
    EXPECT_EQ(m_exits->Take(), 1);
    EXPECT_FALSE(Session::BattleCurrent());
    EXPECT_FALSE(Session::ReplayUploadInfo()) << "or the next battle would go to this address";
    ASSERT_TRUE(Await([this] { return Requests().Size() > 0; }));
    EXPECT_TRUE(Requests()[0]["body"]["no_replay"].AsBool());
    EXPECT_TRUE(Await([this] { return m_scenes.back() == "CampScene"; }));
}

TEST_F(BattleSystemTest, ARefusedRetreatIsReportedAgainFromTheCamp)
{
    Open();
    // One error instead of a list of answers refuses the report as a whole.
    m_server.SetAnswer(R"({"error": "no"})");
    Notify("Flee");
    const auto isAsked = [] { return PopupSystem::PopupDisplayed("popup_battle_error"); };
    ASSERT_TRUE(Await(isAsked));
    EXPECT_EQ(m_scenes.back(), "CampScene");
    // Requests returns all that has arrived since the start of the test, so this count is also the
    // index of the first request of the next attempt.
    const std::size_t before = Requests().Size();
    PopupSystem::ClosePopup(true);
    Notify("RetryBattleResultRequest");
    ASSERT_TRUE(Await(isAsked)) << "refused once more";
    ASSERT_GT(Requests().Size(), before);
    // The player is in the camp by now, yet the repeated report must still name the battle that he
    // fled.
    EXPECT_EQ(WriteJson(Requests()[before]["body"]["game_id"]), R"("game-7")");
    PopupSystem::ClosePopup(true);

    m_server.SetAnswer(R"([{"success": {}}, {"success": {}}, {"success": {}}])");
    Notify("RetryBattleResultRequest");
    EXPECT_TRUE(AwaitResult());
    // The component exists as long as a result waits to be accepted, so it has to be gone now.
    EXPECT_FALSE(m_world.FindComponent<UnreportedBattle>());
}

TEST_F(BattleSystemTest, ConfirmingTheRetreatAfterAVictoryDoesNotLoseTheBattle)
{
    Open();
    m_battle->StartBattle();
    // With all three points held and no defender left, the next frame decides the battle. A share
    // of 1 pays the 60 of the perfect victory.
    for (int i = 0; i < 3; ++i)
        Objective::UpdateOwner(i, ObjectiveOwner::PlayerActive);
    SquadGroup::m_allGroups.pop_back(); // the defender
    Run(kFrame);
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    // The battle was won before the retreat was confirmed, so the confirmation comes too late and
    // must change neither the status nor the reward.
    Notify("Flee");
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), 60);
}

namespace
{
// Throws while the end of the battle is announced, that is, after the server has accepted the
// result. Such an error belongs in the log and must not look like a refused report.
class FailingListener : public Object,
                        public Hears<FailingListener, BattleEndEvent>
{
public:
    void HandleEvent(const BattleEndEvent&) { throw std::runtime_error("a listener's mistake"); }
};
} // namespace

TEST_F(BattleSystemTest, AnAcceptedResultShowsNoError)
{
    // The local pointer keeps the listener alive until the end event has reached it.
    const auto failing = std::make_shared<FailingListener>();
    NotificationSystem::Subscribe(failing.get());
    Open();
    m_battle->StartBattle();
    // The first answer alone decides whether the result is accepted. The error in the second one
    // must not open the error popup.
    m_server.SetAnswer(R"([{"success": {}}, {"error": "no"}, {"success": {}}])");
    Run(60.2);
    const auto isAsked = [] { return PopupSystem::PopupDisplayed("popup_battle_error"); };
    const auto seesResult = [&]
    {
        Run(kFrame);
        // Either popup ends the wait, so that a wrong one fails in the next check and not by
        // running out of time.
        return isAsked() || m_world.Find("UIPopupBattleResult");
    };
    ASSERT_TRUE(Await(seesResult));
    EXPECT_FALSE(isAsked());
    EXPECT_EQ(m_log.Count("a listener's mistake"), 1);
    m_log.Clear(); // the fixture fails when it finds such a line
}

TEST_F(BattleSystemTest, AfterARefusedResultThePlayerTriesAgainOrGivesUp)
{
    Open();
    m_battle->StartBattle();
    Objective::UpdateOwner(1, ObjectiveOwner::PlayerActive);
    const auto fallen = LoseSoldier();
    m_server.SetAnswer(R"({"error": "no"})");
    Run(60.2);
    // Each attempt sends three requests, so 3 and later 6 mean that an attempt has arrived. The
    // second of play after it leaves time to handle the refusal before the next button is pressed.
    ASSERT_TRUE(Await([this] { return Requests().Size() >= 3; }));
    Run(1);
    Notify("RetryBattleResultRequest");
    ASSERT_TRUE(Await([this] { return Requests().Size() >= 6; }));
    Run(1);
    Notify("GiveUp");
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    // Giving up takes the captured point away again, while the battle stays a defeat.
    EXPECT_EQ(Objective::NbObjective(ObjectiveOwner::PlayerActive), 0);
    // The stock began at 5 and one soldier fell. A loss booked with each of the two attempts would
    // leave 3.
    EXPECT_EQ(Roster::GetStock(fallen->m_unitData)->Number(), 4) << "booked once";
    // No result was accepted, so no end may be announced.
    EXPECT_EQ(m_ends->Take(), 0);
    const auto reboots = Counter<RebootEvent>::Make();
    Notify("Exit");
    EXPECT_EQ(m_exits->Take(), 1);
    EXPECT_EQ(reboots->Take(), 1) << "the game must forget what it has booked";
}

TEST_F(BattleSystemTest, FallenTroopsLeaveTheSquadAndTheStock)
{
    Open();
    m_battle->StartBattle();
    const auto unit = LoseSoldier();
    // Both sides use the same unit type, so a defender counted among the attacker's losses would
    // show up as a quantity of 2 below.
    NotificationSystem::Publish(UnitDieEvent{Unit::m_allUnits[1]}); // a soldier of the defender
    EXPECT_EQ(unit->m_group->m_squad->m_units.size(), 1u);
    Run(60.2);
    EXPECT_EQ(Roster::GetStock(unit->m_unitData)->Number(), 4);
    ASSERT_TRUE(Await([this] { return Requests().Size() > 0; }));
    EXPECT_EQ(WriteJson(Requests()[0]["body"]["casualties"]), R"([{"quantity":1,"unit_name_key":"unit.peasant.name"}])");
}

TEST_F(BattleSystemTest, APracticeCostsNoSoldiers)
{
    Session::SetPractice(true);
    Open();
    m_battle->StartBattle();
    // In a real battle the same death lowers the stock from 5 to 4.
    const auto fallen = LoseSoldier();
    Run(60.2);
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    EXPECT_EQ(Roster::GetStock(fallen->m_unitData)->Number(), 5);
}

TEST_F(BattleSystemTest, APassiveBattleStartsAtOnceAndIsNotReported)
{
    // The start event is published within Open, without the 30 seconds of waiting that an attacker
    // gets. When the time runs out, the battle is left without a report.
    Open(UserState::PlayingPassive);
    EXPECT_EQ(m_starts->Take(), 1);
    Run(60.2);
    EXPECT_EQ(m_exits->Take(), 1);
    EXPECT_EQ(Requests().Size(), 0u);
}

TEST_F(BattleSystemTest, ScreenStaysOnOnlyDuringABattle)
{
    // SDL keeps the state of the screen saver in its video subsystem, which has to be running for
    // the queries below to mean anything.
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0) << SDL_GetError();
    Application::KeepScreenOn(false);
    Open();
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    // 30 seconds of waiting, 60 of battle, and a few frames to pass the limit.
    Run(90.2);
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    EXPECT_TRUE(SDL_IsScreenSaverEnabled()) << "the result may stand there for hours";

    Open();
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    m_world.LoadScene("CampScene"); // leaves the battle before its end
    m_world.Frame(kFrame);
    EXPECT_TRUE(SDL_IsScreenSaverEnabled());

    Player().SetTutoState(TutorialState::Step04_ActiveCapture);
    Open();
    EXPECT_TRUE(SDL_IsScreenSaverEnabled()) << "in the lessons, the attack waits for the player";
    m_battle->StartBattle();
    EXPECT_FALSE(SDL_IsScreenSaverEnabled());
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_F(BattleSystemTest, ABattleHasItsMusicAgainAfterTheSongOfAnEnding)
{
    SceneObject& audio = SceneObject::Create("Audio");
    // Open changes the scene, and the emitter has to survive that to play the battle's music.
    m_world.KeepAcrossScenes(audio);
    audio.AddComponent<AudioGlobalEmitter>().m_listener = audio;
    // The capture begins before Open, or the first Music_Battle would be missed.
    const SoundCapture sound;
    Open();
    Run(90.2);
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    // Showing the battle's interface again is what brings back its music after the song of the
    // defeat.
    BattleSystem::DisplayUI(true);
    auto music = sound.Events();
    // The other sounds are dropped, so that the check can demand exactly these three pieces in
    // this order.
    std::erase_if(music, [](const std::string& p_event) { return p_event.find("Music") == std::string::npos; });
    EXPECT_THAT(music, ElementsAre("Music_Battle", "Action_Defeat_Music", "Music_Battle"));
}

// --- The end rule ---

struct EndCase
{
    // Becomes part of the test's name, so it has to be unique and made of letters and digits.
    const char* m_name;
    bool m_attackers, m_defenders; ///< whether the side still has soldiers
    int m_held;                    ///< points that the attacker holds, of three
    BattleStatus m_status;
};

class EndRuleTest : public BattleSystemTest,
                    public testing::WithParamInterface<EndCase>
{
};

TEST_P(EndRuleTest, Decides)
{
    const EndCase& now = GetParam();
    Open();
    m_battle->StartBattle();
    for (int i = 0; i < now.m_held; ++i)
        Objective::UpdateOwner(i, ObjectiveOwner::PlayerActive);
    // The group stays in the list without soldiers. The victory test above removes the group
    // instead, and both have to count as a side that is wiped out.
    if (!now.m_attackers)
        SquadGroup::m_allGroups.front()->m_units.clear();
    if (!now.m_defenders)
        SquadGroup::m_allGroups.back()->m_units.clear();
    Run(kFrame);
    EXPECT_EQ(BattleSystem::Status(), now.m_status);
}

using enum BattleStatus;
// The battle goes on while the surviving side has points to take: attackers with 2 of 3 need the
// last one, and defenders have to win back the 1 that is held. When nobody is left, the share
// decides, and 2 of 3 is more than half, so the attacker wins.
INSTANTIATE_TEST_SUITE_P(All, EndRuleTest,
                         testing::Values(EndCase{"BothFight", true, true, 3, InBattle}, EndCase{"PointsAreLeft", true, false, 2, InBattle},
                                         EndCase{"Won", true, false, 3, ActiveWin}, EndCase{"PointsAreKept", false, true, 1, InBattle},
                                         EndCase{"Lost", false, true, 0, ActiveLose}, EndCase{"NobodyIsLeft", false, false, 2, ActiveWin}),
                         [](const auto& p_info) { return p_info.param.m_name; });
