// An attack is fought, uploaded, listed by the server, downloaded and watched: the same blows, the same dead, the same result.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandData.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/map/Map.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/navigation/NavigationSetup.h"
#include "engine/object/Json.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"

#include <boost/describe/enum_to_string.hpp>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <map>

namespace
{
class BattleStoryTest : public GameFixture
{
public:
    using History = std::map<int, std::string>; ///< what was true after each frame

    static constexpr double kStep = 0.04;

    BattleStoryTest()
    {
        InstallNavigation(*m_world);
        InstallAnimation(*m_world);
    }

    static std::string Describe()
    {
        std::string text = boost::describe::enum_to_string(BattleSystem::Status(), "");
        std::map<int, int> owners;
        for (const Ref<Objective>& point : Objective::m_allObjectives)
            owners[point->m_id] = static_cast<int>(point->m_owner);
        for (const auto& [id, owner] : owners)
            text += fmt::format(" {}:{}", id, owner);
        for (const std::shared_ptr<Unit>& unit : Unit::m_allUnits)
            text += fmt::format(" {}={}", unit->m_id, unit->m_life ? unit->m_life->LifeCurrent() : -1);
        return text;
    }
    static bool IsOver() { return BattleSystem::Status() == BattleStatus::ActiveWin || BattleSystem::Status() == BattleStatus::ActiveLose; }

    /// Until the command that ends the battle. What was given with it still acts in a battle, but not in its replay.
    History Fight()
    {
        History history;
        for (int i = 0; i < 5000 && !IsOver(); ++i)
        {
            if (BattleSystem::Status() == BattleStatus::InBattle)
                history[CommandSystem::CurrentFrame()] = Describe();
            m_world->Frame(kStep);
        }
        EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
        EXPECT_EQ(Objective::NbObjective(ObjectiveOwner::PlayerActive), std::ssize(Objective::m_allObjectives));
        return history;
    }
    void LeaveBattle()
    {
        Live(8);
        Session::LoadUserCamp();
        Live(3);
    }

    /// Names the commands at which a replay goes its own way.
    static void ExpectSame(const History& p_battle, const History& p_watched, const Replay& p_replay)
    {
        EXPECT_NEAR(p_watched.rbegin()->first, p_battle.rbegin()->first, 2);
        for (const auto& [frame, state] : p_watched)
        {
            const auto then = p_battle.find(frame);
            if (then == p_battle.end() || then->second == state)
                continue;
            std::string commands;
            for (const auto& command : p_replay.m_commands)
                if (command->Frame() >= frame - 1 && command->Frame() <= frame)
                    commands += WriteJson(command->Dictionary()) + "\n";
            FAIL() << "They part at frame " << frame << ":\n" << commands << then->second << "\n" << state;
        }
    }
};

TEST_F(BattleStoryTest, AReplayShowsTheSameBattleAtBothSpeeds)
{
    const auto account = NewPlayer::Create("Ada");
    ASSERT_TRUE(ReachCamp());
    Live(2);
    BattleCommander::Create();
    AttackStage("stage.ford");
    const History battle = Fight();
    LeaveBattle();

    Session::SyncLastReport();
    Live(1);
    ASSERT_EQ(Session::Replays().size(), 1u);
    const std::shared_ptr<Replay> replay = Session::Replays()[0];
    const auto file = m_folder / "replays" / replay->m_fileUrl.substr(replay->m_fileUrl.rfind('/') + 1);
    EXPECT_LT(std::filesystem::file_size(file), 100'000u);
    EXPECT_THAT(battle.rbegin()->second, testing::HasSubstr("=0")) << "somebody has fallen";
    for (const bool isAccelerated : {false, true})
    {
        replay->Watch(DefenseLogOrigin::List);
        while (HttpClient::IsBusy())
            m_world->Frame(0);
        ASSERT_TRUE(replay->DataLoaded());
        while (m_world->ActiveScene() != replay->m_map->m_nameKey)
            m_world->Frame(kStep);
        if (isAccelerated)
            m_world->FindComponent<TimerSystem>()->AccelerateMode(true);
        ExpectSame(battle, Fight(), *replay);
        LeaveBattle();
    }
}
} // namespace
