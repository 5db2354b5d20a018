// Ann is raided while she is away. She comes back, sees the report, watches the battle, and opens the plan that fought.
#include "app/BattleCommander.h"
#include "app/StageAttack.h"
#include "app/plan/PlanVisit.h"
#include "engine/ui/text/Text.h"
#include "plan/log/DefenseLogCell.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// Tells one story in which each step needs what the one before left in the accounts. Ann's plan is
// cut down to a single squad, and Bert attacks and wins. Ann then returns three times: the first
// stay ends before the report, the second shows it, the third must not show it again. From the log
// she goes on to the replay and from there to the editor.
class DefenseLogStory : public PlanVisit
{
protected:
    SceneObject& Part(const std::string& p_path) const { return *m_world->Find(p_path); }

    void LeaveOneGuard()
    {
        EndGame();
        ChangeAccount(
            [](Value& p_account)
            {
                Value plan = p_account["battle_plans"][0];
                Value guard = plan["squads"][0];
                // The first squad stays as the plan's only one, but its list of units is emptied,
                // so that the attack can be won.
                guard.Set("units", Value::NewList());
                plan.Set("squads", Value::List{guard});
            });
    }
    /// Attacks the player, wins, and returns to the camp.
    void Attack(const std::string& p_player)
    {
        BattleCommander::Create();
        AttackStage(p_player);
        ASSERT_EQ(FinishBattle(), BattleStatus::ActiveWin);
        ASSERT_TRUE(ReachCamp());
    }
};

TEST_F(DefenseLogStory, FromTheAttackToThePlanThatLost)
{
    LeaveOneGuard();
    TakeDevice("Bert");
    const auto player = NewPlayer::Create("Bert");
    ComeHome();
    Attack("Ann");

    TakeDevice("");
    // She only reaches the camp here, and this stay must not use up the report that the next one
    // expects.
    ASSERT_TRUE(ReachCamp());
    ASSERT_FALSE(PopupSystem::CurrentPopup()) << "the game ends before she is told";

    TakeDevice("");
    ComeHome();
    ASSERT_TRUE(PopupSystem::CurrentPopup()) << "she is told as soon as she is back";
    EXPECT_EQ(PopupSystem::CurrentPopup()->Name(), "UIPopupDefenseLogsRecent");
    EXPECT_EQ(PopupSystem::CurrentPopup()->GetComponentsInChildren<DefenseLogCell>().size(), 1);
    PopupSystem::CloseAllPopups();

    TakeDevice("");
    ComeHome();
    EXPECT_FALSE(PopupSystem::CurrentPopup()) << "once";

    Tap(Part("Interface/DefenseLog"));
    Live(0.5);
    const SceneObject& log = *PopupSystem::CurrentPopup();
    const auto row = log.GetComponentInChildren<DefenseLogCell>();
    ASSERT_TRUE(row);
    EXPECT_EQ(row->m_activePlayerName->m_text, "Bert");
    Tap(row->Owner());
    Live(0.5);
    Tap(Part("UIPopupDefenseLogs/Window/Menu/ReplayMenu/Buttons/Watch"));
    ASSERT_TRUE(WaitFor("Battle/Buttons/EditPlan"));
    EXPECT_EQ(Session::State(), UserState::WatchingReplay);

    Live(1);
    Tap(Part("Battle/Buttons/EditPlan"));
    ASSERT_TRUE(WaitFor("Interface/Practice"));
    EXPECT_EQ(Session::State(), UserState::EditingPassive);
    EXPECT_EQ(Session::MapCurrent()->m_nameKey, "MapMeadow");
    // The replay has to lead to the player's own plan, found by map and index, not just to the
    // right map.
    EXPECT_EQ(Session::PlanEdited(), User::GetPlan("MapMeadow", 0));
}
} // namespace
