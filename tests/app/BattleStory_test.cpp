// An attack is fought, uploaded, downloaded and watched: the replay shows the same battle with the same result.
#include "app/CampaignFixture.h"
#include "app/LatestReplay.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandData.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLife.h"
#include "core/event/NotificationCenter.h"
#include "engine/animation/Animator.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "plan/replay/UIReplay.h"
#include "world/Map.h"
#include "world/PVEStageData.h"

#include <boost/describe/enum_to_string.hpp>
#include <ctime>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <map>
#include <set>

namespace
{
class BattleStoryTest : public CampaignFixture
{
public:
    struct Story
    {
        std::map<int, std::string> m_frames; ///< the state before each frame, as text
        std::string m_end;                   ///< the state at the battle's end, without units that were hit after it
        double m_work = 0;                   ///< milliseconds of computing for each second of the battle
    };

    static constexpr double kStep = 0.04;

    /// The battle's status, the owners of the capture points, and the life of all units except p_without.
    static std::string Describe(const std::set<int>& p_without = {})
    {
        std::string text = boost::describe::enum_to_string(BattleSystem::Status(), "");
        std::map<int, int> owners;
        for (const Ref<Objective>& point : Objective::m_allObjectives)
            owners[point->m_id] = static_cast<int>(point->m_owner);
        for (const auto& [id, owner] : owners)
            text += fmt::format(" {}:{}", id, owner);
        for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
            if (!p_without.contains(unit->m_id))
                text += fmt::format(" {}={}", unit->m_id, unit->m_life ? unit->m_life->LifeCurrent() : -1);
        return text;
    }
    static bool IsOver() { return BattleSystem::Status() == BattleStatus::ActiveWin || BattleSystem::Status() == BattleStatus::ActiveLose; }

    Story Fight()
    {
        Story story;
        constexpr int kLongest = 200 * 25;
        for (int i = 0; i < kLongest && !IsOver(); ++i)
        {
            if (BattleSystem::Status() == BattleStatus::InBattle)
                story.m_frames[CommandSystem::CurrentFrame()] = Describe();
            if (i % 25 == 0 && Session::State() == UserState::PlayingActive)
                UsePowers();
            const std::clock_t start = std::clock();
            Frame(kStep);
            if (BattleSystem::Status() == BattleStatus::InBattle)
                story.m_work += static_cast<double>(std::clock() - start) * 1000 / CLOCKS_PER_SEC;
        }
        story.m_work /= story.m_frames.rbegin()->first * kStep;
        if (Session::State() == UserState::PlayingActive)
            m_hitLater = HitAfterTheEnd(*Session::m_recordCurrent);
        story.m_end = Describe(m_hitLater);
        return story;
    }
    /// The units that were hit in the last step, after the end of the battle. The replay doesn't show these hits.
    static std::set<int> HitAfterTheEnd(const Replay& p_recorder)
    {
        std::set<int> units;
        for (auto command = p_recorder.m_commands.rbegin(); command != p_recorder.m_commands.rend(); ++command)
        {
            const Value entry = (*command)->Dictionary();
            if (entry["c"].AsText() == "CommandBattleEnd")
                break;
            units.insert(entry["d"]["id"].AsInt());
        }
        return units;
    }
    void LeaveBattle()
    {
        Live(2);
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        ASSERT_TRUE(ReachCamp());
    }

    /// Expects the same states and end in the replay, and nearly the same length. Prints the commands at the first difference.
    static void ExpectSame(const Story& p_battle, const Story& p_watched, const Replay& p_replay)
    {
        for (const auto& [frame, state] : p_watched.m_frames)
        {
            const auto then = p_battle.m_frames.find(frame);
            if (then == p_battle.m_frames.end() || then->second == state)
                continue;
            std::string commands;
            for (const auto& command : p_replay.m_commands)
                if (command->Frame() >= frame - 1 && command->Frame() <= frame)
                    commands += WriteJson(command->Dictionary()) + "\n";
            FAIL() << "They part at frame " << frame << ":\n" << commands << then->second << "\n" << state;
        }
        EXPECT_NEAR(p_watched.m_frames.rbegin()->first, p_battle.m_frames.rbegin()->first, 2);
        EXPECT_EQ(p_watched.m_end, p_battle.m_end);
    }

    /// Fights the stage, then watches it twice. Returns how the battle ended. p_training: see Prepare.
    BattleStatus FightAndWatch(const std::string& p_stage, int p_training)
    {
        SCOPED_TRACE(fmt::format("{}, trained {}", p_stage, p_training));
        Prepare(p_stage, p_training);
        AttackStage(p_stage);
        const Story battle = Fight();
        const BattleStatus result = BattleSystem::Status();
        LeaveBattle();
        FindReplay();
        if (!m_replay)
            return result;
        const std::shared_ptr<Replay> replay = m_replay;
        EXPECT_LT(FileSize(*replay), 100'000u);
        m_figures = fmt::format("{} bytes, a second takes {:.1f} ms", FileSize(*replay), battle.m_work);
        for (const bool isAccelerated : {false, true})
        {
            OpenReplay();
            if (isAccelerated)
                m_world->FindComponent<TimerSystem>()->AccelerateMode(true);
            const Story watched = Fight();
            ExpectSame(battle, watched, *replay);
            m_figures += fmt::format(", watched {:.1f}", watched.m_work);
            LeaveBattle();
        }
        return result;
    }
    void FindReplay()
    {
        FindLatestReplay([this](const auto& p_replay) { m_replay = p_replay; });
        Live(0.2);
        EXPECT_TRUE(m_replay);
    }
    void OpenReplay()
    {
        m_replay->Watch(DefenseLogOrigin::List);
        Frame(0);
        EXPECT_TRUE(m_replay->DataLoaded());
        for (int i = 0; i < 100 && m_world->ActiveScene() != m_replay->m_map->m_nameKey; ++i)
            Frame(kStep);
    }
    std::uintmax_t FileSize(const Replay& p_replay) const
    {
        return std::filesystem::file_size(m_folder / "replays" / p_replay.m_fileUrl.substr(p_replay.m_fileUrl.rfind('/') + 1));
    }

    std::shared_ptr<Replay> m_replay; ///< replay of the last battle
    std::string m_figures;            ///< size of the last replay, and computing times

private:
    std::set<int> m_hitLater;
};

/// One battle on each map.
TEST_F(BattleStoryTest, AReplayShowsTheSameBattleAtBothSpeeds)
{
    struct
    {
        const char* m_stage;
        int m_training;
        BattleStatus m_result;
    } const battles[] = {
        {"stage.shrine", 0, BattleStatus::ActiveWin}, // a meadow
        {"stage.ford", 0, BattleStatus::ActiveWin},   // through water
        {"stage.toll", 0, BattleStatus::ActiveWin},   // quicksand between cliffs
        {"stage.ferry", 0, BattleStatus::ActiveWin},  // a marsh
        {"stage.gate", -9, BattleStatus::ActiveLose}  // snow; an army of beginners
    };
    for (const auto& [stage, training, result] : battles)
        EXPECT_EQ(FightAndWatch(stage, training), result) << stage;
}

/// The heroes who defend the citadel use traps, a meteor and other skills.
TEST_F(BattleStoryTest, SkillsActInAReplayAsTheyDid)
{
    FightAndWatch("stage.citadel", 0); // the attackers nearly always win, but not with every seed
    std::set<std::string> played;
    for (const auto& command : m_replay->m_commands)
        if (const Value entry = command->Dictionary(); entry["c"].AsText() == "CommandPlaySequence")
            played.insert(entry["d"]["id"].AsText());
    EXPECT_THAT(played, testing::IsSupersetOf(
                            {"skill.icetrap.burst", "skill.meteor.fall", "skill.raven.dive", "skill.stag.run", "skill.trap.spikes"}));
}

/// The recording ends before the deaths of the last attackers are played.
TEST_F(BattleStoryTest, TheLastAttackersFallInAReplay)
{
    Prepare("stage.mill", 0);
    AttackStage("stage.mill");
    constexpr int kOnLand = 60; // frames
    for (int i = 0; i < 1000 && CommandSystem::CurrentFrame() < kOnLand; ++i)
        Frame(kStep);
    for (const auto& unit : Unit::m_allUnits)
        if (unit->m_team == TeamPlayer::Active)
            unit->m_life->RegisterLifeModification(-unit->m_life->LifeCurrent(), EffectTag::Normal, {}, -1);
    Fight();
    ASSERT_EQ(BattleSystem::Status(), BattleStatus::ActiveLose);
    LeaveBattle();
    FindReplay();
    OpenReplay();
    Fight();
    Frame(kStep);
    for (const auto& unit : Unit::m_allUnits)
        if (unit->m_team == TeamPlayer::Active)
            EXPECT_THAT(unit->m_animation->m_animator->CurrentState(), testing::StartsWith("Die")) << unit->m_unitData->m_nameKey;
}

TEST_F(BattleStoryTest, TheTutorialsReplayIsABattleThatIsOnlyShown)
{
    Prepare("stage.mill", 0);
    Replay entry("", 0, "", "MapMeadow", true);
    entry.m_fakeReplay = Assets::Load<PVEStageData>("stages/raid.ambush");
    entry.Watch(DefenseLogOrigin::Popup);
    Live(4);
    EXPECT_EQ(Session::State(), UserState::PlayingPassive);
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::InBattle);
    const auto* const sign = m_world->FindComponent<UIReplay>();
    EXPECT_TRUE(sign && sign->Owner().IsActive());
}

/// Run this by hand after a change to battles: --gtest_also_run_disabled_tests --gtest_filter=*EveryStage
TEST_F(BattleStoryTest, DISABLED_EveryStage)
{
    for (const Value& stage : Stages())
        for (const int training : {-3, 0, 2})
        {
            const std::string name = stage["m_nameKey"].AsText();
            const BattleStatus result = FightAndWatch(name, training);
            fmt::print("{} {}: {}, {}{}\n", name, training, boost::describe::enum_to_string(result, ""), m_figures,
                       HasFailure() ? ", see above" : "");
            std::fflush(stdout);
        }
}
} // namespace
