// Battles left at the worst moments: the game stays usable, and shows what the server says that the player has.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/LatestReplay.h"
#include "app/StageAttack.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitStock.h"
#include "battle/display/BattleResultDisplay.h"
#include "battle/flow/BattleSystem.h"
#include "battle/unit/Unit.h"
#include "core/event/RebootEvent.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "plan/order/Order.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BuyHandler.h"
#include "session/SessionFixture.h"
#include "world/CampaignStage.h"

#include <fmt/format.h>
#include <map>

namespace
{
// Plays whole battles against a test server and breaks them off by fleeing, restarting, the back
// key, a long absence or a failed result. The constructor creates the player and notes in
// m_afterTheFare what is left once the fare for one battle is paid. Some tests compare Holdings()
// with that text, and most end in ExpectAUsableGame, which restarts the game and starts another
// battle, so it has to come last. LostResultTest builds on the same helpers and repeats its tests
// for several server faults.
class LeaveBattleTest : public GameFixture
{
protected:
    // Uses EXPECT and not ASSERT, because googletest's fatal assertions return from the function
    // and can't be used in a constructor.
    LeaveBattleTest()
    {
        OpenEyes();
        const auto player = ::NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        // Taken before any battle, with the fare already deducted, so a test can compare it
        // directly with Holdings() after one attack.
        m_afterTheFare = Holdings(Session::CampaignBattleTax().Value(CurrencyType::Freemium1));
    }

    /// Installs what camp and battles need. The player's squads fight by themselves.
    void OpenEyes()
    {
        InstallEverything();
        BattleCommander::Create();
    }
    void CloseAndOpenTheGame()
    {
        StartGame();
        OpenEyes();
        EXPECT_TRUE(ReachCamp());
    }

    // Runs the game in steps of 0.04 seconds until the condition holds or the time is up. The
    // condition is called before each frame and once more at the end, so it must not change
    // anything.
    bool Await(const std::function<bool()>& p_condition, double p_seconds = 200)
    {
        // The limit is measured on the world's clock and not in real time. A condition that
        // already holds costs no frame.
        for (const double end = m_world->GetClock().Time() + p_seconds; m_world->GetClock().Time() < end && !p_condition();)
            Frame(0.04);
        // Asked again after the loop, so that a condition fulfilled by the very last frame still
        // counts.
        return p_condition();
    }
    /// Fights until the first of the player's soldiers has fallen.
    void FightUntilSomebodyFalls()
    {
        AttackStage("stage.ford");
        // Heroes are left out: only a fallen soldier of the player's own team ends the wait.
        const auto hasFallen = [](const std::shared_ptr<Unit>& p_unit)
        { return p_unit->m_team == TeamPlayer::Active && !p_unit->m_unitData->m_isHero && p_unit->HasFlag(UnitFlag::Dead); };
        // A failed ASSERT leaves only this helper. The calling test goes on, but is marked as
        // failed.
        ASSERT_TRUE(Await([&] { return std::ranges::any_of(Unit::m_allUnits, hasFallen); }));
    }
    void FightToTheEnd()
    {
        AttackStage("stage.ford");
        ASSERT_TRUE(Await(BattleSystem::IsOver));
        // The tests that build on this need a victory, so a lost battle fails here and not later
        // at some missing button.
        ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    }

    // Looks only at the current popup, and is false when there is none. Being static, it can be
    // handed to Await as it is.
    static bool IsResultShown()
    {
        const SceneObject* const window = PopupSystem::CurrentPopup();
        return window && window->GetComponent<BattleResultDisplay>();
    }

    // Waits up to 30 seconds for a button whose object has this name, then taps it. Tests can
    // therefore list their presses one after the other without waiting for each window.
    void Press(const std::string& p_name)
    {
        // Searches the world anew at each call. The button is looked up again for the tap, since
        // half a second of frames has passed since it was first found.
        const auto find = [&]() -> std::shared_ptr<Button>
        {
            for (const auto& button : m_world->FindComponents<Button>())
                if (button->Owner().Name() == p_name)
                    return button;
            return nullptr;
        };
        ASSERT_TRUE(Await([&] { return find() != nullptr; }, 30)) << p_name;
        Live(0.5); // windows open with an animation
        Tap(find()->Owner());
    }

    /// Units, progress in the campaign, and gold less p_spent, as text.
    static std::string Holdings(int p_spent = 0)
    {
        // One text for everything lets a single comparison show all differences. With 500 gold and
        // p_spent 100 it begins with "gold 400".
        const auto& user = Session::UserCurrent();
        std::string all = fmt::format("gold {} stage {} turtles {}", user->Bank().Get(CurrencyType::Freemium1) - p_spent,
                                      Session::CampaignCurrent()->m_ordering, user->NbTurtleUnlocked());
        // The map sorts the units by name, so the text doesn't depend on the order in which the
        // roster lists its stocks.
        std::map<std::string, int> units;
        for (const auto& stock : user->UnitRoster()->Stocks())
            units[stock->UnitData()->m_nameKey] = stock->Number();
        for (const auto& [unit, number] : units)
            all += fmt::format(" {} {}", unit, number);
        return all;
    }
    /// Expects the camp without popups, the same holdings after a restart, and that a battle can begin.
    void ExpectAUsableGame()
    {
        ASSERT_TRUE(ReachCamp());
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        // What the running game shows is noted before the restart. Afterwards the game has signed
        // in again, so a difference means that it had shown something the server doesn't know.
        const std::string here = Holdings();
        CloseAndOpenTheGame();
        EXPECT_EQ(Holdings(), here);
        AttackStage("stage.ford");
        EXPECT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::InBattle; }, 60));
    }

    std::string m_afterTheFare;
};

TEST_F(LeaveBattleTest, FleeingBeforeTheLandingCostsOnlyTheFare)
{
    AttackStage("stage.ford");
    Press("Flee");
    Press("Accept");
    ASSERT_TRUE(ReachCamp());
    EXPECT_EQ(Holdings(), m_afterTheFare);
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, FleeingFromAFightLosesTheDeadSoldiers)
{
    // No fixed holdings are expected here. The losses are checked by ExpectAUsableGame, which
    // compares the unit numbers in camp with those after a restart.
    FightUntilSomebodyFalls();
    Press("Flee");
    Press("Accept");
    Press("Close");
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, ClosingTheGameDuringABattleCostsOnlyTheFare)
{
    FightUntilSomebodyFalls();
    CloseAndOpenTheGame();
    // A soldier had fallen, yet the numbers are those from before the battle: deaths in a battle
    // without a result don't count.
    EXPECT_EQ(Holdings(), m_afterTheFare);
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, TheBackKeyTellsWhatLeavingTheGameCosts)
{
    // The first press opens the question and the second one closes it, so this can be called
    // several times during one battle.
    const auto ask = [this]
    {
        PressBackKey();
        const std::string text = PopupPart("Window/Content/Message").GetComponent<Text>()->m_text;
        PressBackKey();
        return text;
    };
    AttackStage("stage.ford");
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::WaitingLanding; }));
    EXPECT_EQ(ask(), "If you leave now, the battle is lost.") << "before the landing";
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::InBattle; }));
    EXPECT_EQ(ask(), "If you leave now, the battle is lost.");
    Session::SetPractice(true);
    EXPECT_EQ(ask(), "Your camp keeps watch until you return.") << "an attack before this practice wasn't reported";
    // Practice is switched off again, so that the next answer depends on the game id alone.
    Session::SetPractice(false);
    Session::SetGameId("");
    EXPECT_EQ(ask(), "Your camp keeps watch until you return.") << "the server knows the result";
}

TEST_F(LeaveBattleTest, ALongStayInTheBackgroundEndsTheBattle)
{
    FightUntilSomebodyFalls();
    BeAwayFor(100);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::NoBattle);
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, ALongStayInTheBackgroundWithTheResultStartsOverOnceThePlayerLeaves)
{
    FightToTheEnd();
    ASSERT_TRUE(Await(IsResultShown, 20));
    // Counts from before both absences. Neither of them may restart the game while the result is
    // open, and together they lead to one restart, not two.
    const auto restarts = Counter<RebootEvent>::Make();
    BeAwayFor(100);
    BeAwayFor(100);
    Press("Close"); // the reward is still being counted: this shows all of it
    EXPECT_EQ(restarts->Take(), 0);
    Press("Close");
    EXPECT_EQ(restarts->Take(), 1);
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, TheBackKeyShowsTheWholeResultAndThenLeadsHome)
{
    FightToTheEnd();
    ASSERT_TRUE(Await(IsResultShown, 20));
    // The close button is still hidden, so the first press of the back key can only complete the
    // display. The window must survive it, and the second press leaves.
    ASSERT_FALSE(PopupPart("Window/Close").IsActive());
    PressBackKey();
    Live(0.6);
    ASSERT_TRUE(IsResultShown());
    PressBackKey();
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, AResultClosedWithAllPopupsLeadsHome)
{
    FightToTheEnd();
    // The finger goes down before the result appears and is lifted after it, at the same point but
    // on a screen of another size. Such a touch must not close the window.
    Touch(Input::Event::Kind::TouchDown, {640, 300}); // on the map
    ASSERT_TRUE(Await(IsResultShown, 20));
    Graphics::SetSize(1024, 768);
    Touch(Input::Event::Kind::TouchUp, {640, 300});
    EXPECT_TRUE(IsResultShown()) << "the finger meant the map";
    PopupSystem::CloseAllPopups();
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, AResultRefusedOnTheWayToTheBackgroundCanBeSentAgain)
{
    Server::Fault refusal;
    refusal.m_request = "campaign_battle_result";
    refusal.m_status = 401;
    m_server->Control().Add(refusal);
    AttackStage("stage.ford");
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::InBattle; }));
    // Fights on without delivering replies, so that the refusal is still on its way when the game
    // goes to the background. The limit of 10,000 frames is 400 seconds of battle.
    for (int i = 0; i < 10'000 && !BattleSystem::IsOver(); ++i)
        FrameWithoutReplies(0.04);
    BeAwayFor(100); // the refusal arrives while the game waits for its last replies
    Press("Accept");
    Press("Close");
    Press("Close");
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, ARefusedResultLeadsToANewSignIn)
{
    Server::Fault refusal;
    refusal.m_request = "campaign_battle_result";
    // Here the failure is set for the single item and not as the status of the whole reply. The
    // battle then ends without any button being pressed.
    refusal.m_item = Server::ItemFailure{-1, refusal.m_request, 400, "no"};
    m_server->Control().Add(refusal);
    AttackStage("stage.ford");
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::InBattle; }));
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::NoBattle; }));
    ExpectAUsableGame();
}

TEST_F(LeaveBattleTest, ChangesFromBeforeAReplayOutliveAMaintenance)
{
    FightToTheEnd();
    Press("Close");
    Press("Close");
    ASSERT_TRUE(ReachCamp());
    // Fetches the squad at each use, because the last check comes after a replay and a return to
    // camp.
    const auto squad = [] { return User::GetPlan("MapMeadow", 0)->m_squads.at(0); };
    FindLatestReplay(
        [&](const auto& p_replay)
        {
            // The order is changed just before the replay starts and the server begins to fail, so
            // the change must outlast both.
            squad()->SetOrder({3, 0, 1}, false);
            p_replay->Watch(DefenseLogOrigin::List);
            m_server->Control().Add({.m_times = -1, .m_status = 503});
        });
    ASSERT_TRUE(Await([] { return BattleSystem::Status() == BattleStatus::InBattle; }));
    // Sends a request that meets the maintenance during the replay. The message has to wait until
    // the player is back in camp.
    Session::RefreshBank();
    Live(0.5);
    EXPECT_FALSE(PopupSystem::DisplayingPopup()) << "nothing would save the changes here";
    Quorvel::NotificationCenter::Notify(nullptr, "Exit");
    ASSERT_TRUE(ReachCamp());
    Live(0.5);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_maintenance"));
    // The faults go before the press, so that what is sent after it gets through.
    m_server->Control().ClearFaults();
    Press("Accept");
    ASSERT_TRUE(ReachCamp());
    EXPECT_FLOAT_EQ(squad()->m_order->m_destination.x, 3);
}

/// What can go wrong when a battle's result is sent to the server.
struct Trouble
{
    // Also becomes the end of the test's name, so it must be unique and consist of letters, digits
    // or underscores.
    const char* m_name;
    Server::Fault m_fault;
};
// googletest finds this by the type of its argument, so it has to stay in the namespace of
// Trouble. Without it a failing test would print the bytes of the struct.
void PrintTo(const Trouble& p_trouble, std::ostream* p_stream)
{
    *p_stream << p_trouble.m_name;
}

class LostResultTest : public LeaveBattleTest,
                       public testing::WithParamInterface<Trouble>
{
protected:
    // The fault is added before the fight, so it is in place when the result is sent.
    void FightAndLoseTheResult()
    {
        m_server->Control().Add(GetParam().m_fault);
        FightToTheEnd();
        ASSERT_TRUE(Await([] { return PopupSystem::PopupDisplayed("popup_battle_error"); }, 20));
    }
};

TEST_P(LostResultTest, IsSentAgain)
{
    FightAndLoseTheResult();
    // Noted while the result is still lost. The later comparison shows that the victory counted
    // once it was sent again.
    const int stage = Session::CampaignCurrent()->m_ordering;
    for (int second = 0; second < 300; ++second)
        Frame(1); // new troops are trained meanwhile
    BeAwayFor(100);
    BuyHandler({}, false); // a purchase from before the battle has failed late
    Press("Accept");
    Press("Close"); // the reward is still being counted: this shows all of it
    // Made between the two presses, so it counts only what the second one sets off.
    const auto restarts = Counter<RebootEvent>::Make();
    Press("Close");
    EXPECT_EQ(restarts->Take(), 1) << "the long stay in the background still counts";
    ASSERT_TRUE(ReachCamp());
    EXPECT_GT(Session::CampaignCurrent()->m_ordering, stage);
    ExpectAUsableGame();
}

TEST_P(LostResultTest, IsGivenUp)
{
    FightAndLoseTheResult();
    BeAwayFor(100);
    Press("GiveUp");
    Press("Close");
    ExpectAUsableGame();
}

Server::Fault Refuse(int p_status)
{
    Server::Fault fault;
    fault.m_request = "campaign_battle_result";
    fault.m_status = p_status;
    return fault;
}
/// The server has judged the battle, but its reply gets lost.
Server::Fault CutReply()
{
    Server::Fault fault = Refuse(0);
    fault.m_cut = 20;
    // With a single cut, the game's own repeat would succeed and the error window would never
    // open.
    fault.m_times = 2; // here the game repeats a request once by itself
    return fault;
}
// Runs both tests with each of the three troubles, which makes six, with names such as
// All/LostResultTest.IsSentAgain/ServerFails.
INSTANTIATE_TEST_SUITE_P(All, LostResultTest,
                         testing::Values(Trouble{"ServerFails", Refuse(500)}, Trouble{"Maintenance", Refuse(503)},
                                         Trouble{"ReplyIsLost", CutReply()}),
                         [](const auto& p_info) { return p_info.param.m_name; });
} // namespace
