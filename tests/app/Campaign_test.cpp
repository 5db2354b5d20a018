// Stages of the campaign, fought without a window.
#include "app/CampaignFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitTargeting.h"
#include "core/event/NotificationCenter.h"
#include "engine/navigation/NavMesh.h"

#include <algorithm>
#include <fmt/format.h>
#include <glm/geometric.hpp>
#include <map>

namespace
{
// Collects the result of each battle that ends. Fight empties the list before it attacks and runs
// frames until an entry appears.
class Results : public Object,
                public Hears<Results, BattleEndEvent>
{
public:
    void HandleEvent(const BattleEndEvent& p_event) { m_results.push_back(p_event.m_result); }
    std::vector<std::shared_ptr<BattleResult>> m_results;
};

// Fights whole battles frame by frame and checks the squads on the way. Fight fills m_results and
// m_marches anew for each battle, so one test can fight many.
class CampaignTest : public CampaignFixture
{
protected:
    using Losses = std::map<std::string, int>;
    struct Outcome
    {
        // Null when the battle didn't end within the frames that Fight allows; test it before use.
        std::shared_ptr<BattleResult> m_result;
        float m_time = 0;
        Losses m_losses; ///< of the player's troops
        int m_troops = 0;
    };

    // Members are initialised before this body runs, so m_results already points to its object,
    // although it is declared further down.
    CampaignTest() { NotificationSystem::Subscribe(m_results.get()); }

    // Attacks the stage and runs frames until a result arrives or the limit is reached. Needs a
    // prepared army. Afterwards it compares the stocks with the dead on the field.
    Outcome Fight(const std::string& p_stage, bool p_usePowers)
    {
        Outcome outcome;
        std::map<std::string, int> before;
        for (const auto& stock : Session::UserCurrent()->UnitRoster()->Stocks())
            before[stock->UnitData()->m_nameKey] = stock->Number();
        // Counted before the attack, so that deaths in battle can't lower the number.
        for (const auto& squad : Session::UserCurrent()->ActiveArmy()->m_squads)
            outcome.m_troops += static_cast<int>(squad->m_units.size());
        // Drops the requests of the preparation: the caller's next TakeRequests is then about this
        // battle.
        TakeRequests();
        // A result left from the battle before would end the loop at once. The marches go too,
        // because a new group may get the address of an old one.
        m_results->m_results.clear();
        m_marches.clear();
        AttackStage(p_stage);
        // 5000 frames of 0.04 seconds make 200 seconds. Frames outside the battle, such as those
        // of loading, count as well.
        constexpr int kLongest = 200 * 25;
        for (int i = 0; i < kLongest && m_results->m_results.empty(); ++i)
        {
            Frame(0.04);
            if (BattleSystem::Status() != BattleStatus::InBattle)
                continue;
            // Noted in every frame of the battle, so the value of the last one remains when the
            // battle is over.
            outcome.m_time = TimerSystem::TimeCurrent();
            // 25 frames of 0.04 seconds are one second, the step in which ExpectNobodyStuck
            // counts.
            if (i % 25 == 0)
            {
                ExpectEverybodyOnLand(p_stage);
                ExpectNobodyStuck(p_stage);
                if (p_usePowers)
                    UsePowers();
            }
        }
        EXPECT_EQ(m_results->m_results.size(), 1u) << p_stage << " does not end";
        if (m_results->m_results.empty())
            return outcome;
        outcome.m_result = m_results->m_results[0];
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_team == TeamPlayer::Active && !unit->m_unitData->m_isHero && unit->HasFlag(UnitFlag::Dead))
                ++outcome.m_losses[unit->m_unitData->m_nameKey];
        // Each stock must shrink by exactly the dead of its name: 20 before and 3 dead leave 17.
        // The lookup adds a zero for troops without losses, so their stock must be unchanged.
        for (const auto& stock : Session::UserCurrent()->UnitRoster()->Stocks())
            if (const std::string& name = stock->UnitData()->m_nameKey; !stock->UnitData()->m_isHero)
                EXPECT_EQ(stock->Number(), before[name] - outcome.m_losses[name]) << p_stage << " " << name;
        return outcome;
    }

private:
    struct March
    {
        glm::vec3 m_place{0};
        int m_halt = 0; ///< seconds
    };
    // The pointers serve only as keys and are never followed, so a group may vanish during the
    // battle.
    std::map<const SquadGroup*, March> m_marches;
    const std::shared_ptr<Results> m_results = std::make_shared<Results>();

    /// Called every second: fails when a squad that could march on has stood still for four seconds.
    void ExpectNobodyStuck(const std::string& p_stage)
    {
        // Compared for equality below, so a long halt is reported once, at the fourth check, and
        // not again at the fifth.
        constexpr int kLongestHalt = 4;
        // A unit with a target in attack range has a good reason to stand. One busy unit excuses
        // its whole squad; an empty reference excuses nobody.
        const auto isBusy = [](const Ref<Unit>& p_unit)
        {
            return p_unit && (p_unit->HasFlag(UnitFlag::OnTurtle | UnitFlag::Frozen) ||
                              (p_unit->m_targeting && p_unit->m_targeting->TargetInAttackRange()));
        };
        for (const auto& group : SquadGroup::m_allGroups)
        {
            const glm::vec3 place = group->m_move->Centroid();
            March& march = m_marches[group.get()];
            // The distance is measured from the check before, not from where the halt began. A
            // move of 0.1 in a second still counts as standing, one of 0.5 sets the count back to
            // zero.
            const bool stands = !group->m_units.empty() && group->m_move->HasDestination() && !group->IsAggressive() &&
                                std::ranges::none_of(group->m_units, isBusy) && glm::distance(place, march.m_place) < 0.4f;
            march = {place, stands ? march.m_halt + 1 : 0};
            EXPECT_NE(march.m_halt, kLongestHalt) << p_stage << ": a squad is stuck at " << place.x << " " << place.z;
        }
    }
    static void ExpectEverybodyOnLand(const std::string& p_stage)
    {
        // Reachability is measured to the first objective only; a map without objectives makes
        // at() throw.
        const Ref<Objective> goal = Objective::m_allObjectives.at(0);
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_transform && !unit->HasFlag(UnitFlag::Dead) && !unit->HasFlag(UnitFlag::OnTurtle))
            {
                const glm::vec3 place = unit->m_transform->Position();
                NavMeshPath way;
                NavMesh::CalculatePath(place, goal->Owner().Position(), NavMesh::kAllAreas, way);
                // Both parts are needed: a unit on a cut-off piece of land has mesh under its
                // feet, but no complete path to the goal.
                EXPECT_TRUE(NavMesh::SamplePosition(place, 0.5f) && way.m_status == PathStatus::Complete)
                    << p_stage << ": " << unit->m_unitData->m_nameKey << " stands at " << place.x << " " << place.z;
            }
    }
};

/// The heroes use their powers: without powers, luck decides the last battles. Unoptimised builds fight only every seventh stage.
TEST_F(CampaignTest, EveryStageIsFoughtToItsEnd)
{
#ifdef __OPTIMIZE__
    constexpr int kEvery = 1;
#else
    // Takes stages 0, 7, 14 and so on.
    constexpr int kEvery = 7;
#endif
    for (int stage = 0; stage < static_cast<int>(Stages().size()); stage += kEvery)
    {
        Outcome outcome;
        // A second attempt follows a defeat as well as a battle without an end. Each one prepares
        // the army again, since the first may have cost troops.
        for (int attempt = 0; attempt < 2 && !(outcome.m_result && outcome.m_result->PlayerWin()); ++attempt) // some battles are close
        {
            ASSERT_NO_FATAL_FAILURE(Prepare(stage, 0));
            outcome = Fight(Stages()[static_cast<std::size_t>(stage)]["m_nameKey"].AsText(), true);
        }
        ASSERT_TRUE(outcome.m_result);
        EXPECT_TRUE(outcome.m_result->PlayerWin()) << "an army of the opponent's level loses in stage " << stage;
        const std::string report = "campaign_battle_result world_map_refresh world_map_get mission_status";
        const auto requests = TakeRequests();
        // One batch must carry these requests in this order, with or without the troops at its
        // end. Two reports of one battle would fail as well.
        EXPECT_EQ(std::ranges::count(requests, report) + std::ranges::count(requests, report + " troops_get"), 1);
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        EXPECT_TRUE(ReachCamp());
        for (const auto& line : m_log.Lines())
            EXPECT_NE(line.m_level, LogLevel::Error) << line.m_text;
    }
}

/// A table for tuning the campaign, without powers: --gtest_also_run_disabled_tests --gtest_filter=CampaignTest.*Table. Luck decides close
/// battles: to repeat one stage with other seeds, set STAGE to its name, and add --gtest_repeat=10 --gtest_shuffle.
TEST_F(CampaignTest, DISABLED_Table)
{
    fmt::print("| stage | army | result | points | seconds | lost |\n|---|---|---|---|---|---|\n");
    // Null when the variable isn't set; then every stage is fought.
    const char* const only = getenv("STAGE");
    for (int stage = 0; stage < static_cast<int>(Stages().size()); ++stage)
        for (const auto& [army, training] :
             {std::pair("weak", -2), std::pair("behind", -1), std::pair("fitting", 0), std::pair("strong", 2)})
        {
            const std::string name = Stages()[static_cast<std::size_t>(stage)]["m_nameKey"].AsText();
            if (only && name != only)
                continue;
            ASSERT_NO_FATAL_FAILURE(Prepare(stage, training));
            const Outcome outcome = Fight(name, false);
            // Fight has already recorded the failure, so the row is left out.
            if (!outcome.m_result)
                continue;
            int lost = 0;
            for (const auto& [troop, count] : outcome.m_losses)
                lost += count;
            fmt::print("| {} | {} | {} | {} of {} | {:.0f} | {} of {} |\n", name, army, outcome.m_result->PlayerWin() ? "won" : "lost",
                       outcome.m_result->m_controlPointsSecured, outcome.m_result->m_controlPointsTotal, outcome.m_time, lost,
                       outcome.m_troops);
            // Shows each row as soon as its battle is over, even when the output goes to a file or
            // a pipe.
            std::fflush(stdout);
        }
}
} // namespace
