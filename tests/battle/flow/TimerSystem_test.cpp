/*
 * Checks the clock of a battle: how it writes times, when it runs and stops, and what it leaves
 * behind. The time is read through static functions and the speed belongs to the world, so both
 * could leak from one battle into the next.
 */
#include "battle/flow/TimerSystem.h"

#include "battle/flow/FlowFixture.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "engine/audio/SoundEngine.h"

class TimerSystemTest : public FlowFixture
{
};

TEST_F(TimerSystemTest, WritesTimesForClocksAndSentences)
{
    EXPECT_EQ(TimerSystem::FormatTime(125, true), "2:05");
    // Fractions are cut off and not rounded, so a clock never shows more time than there is.
    EXPECT_EQ(TimerSystem::FormatTime(9.9f, true), "0:09");
    EXPECT_EQ(TimerSystem::FormatTime(65, false), "1m05s");
    EXPECT_EQ(TimerSystem::FormatTime(59.9f, false), "59s");
    EXPECT_EQ(TimerSystem::FormatTime(3, false), "3s");
}

TEST_F(TimerSystemTest, RunsFromTheLandingAndStopsAtItsMinimum)
{
    EXPECT_EQ(TimerSystem::TimeCurrent(), 0);
    Open();
    Run(5);
    EXPECT_EQ(TimerSystem::TimeCurrent(), 0);
    m_battle->StartBattle();
    Run(5);
    EXPECT_NEAR(TimerSystem::TimeCurrent(), 5, 0.05);
    // 5 of 60 seconds are 8.3 percent, cut to 8.
    EXPECT_EQ(TimerSystem::TimeCurrentPercent(), 8);
    TimerSystem::SetMinTime(10);
    // This would pass the limit of 60, but the clock stops with 10 seconds left.
    Run(60);
    EXPECT_NEAR(TimerSystem::TimeLeft(), 10, 0.05);
}

TEST_F(TimerSystemTest, DoubleSpeedEndsWithTheScene)
{
    Open();
    auto& clock = *m_battle->GetComponent<TimerSystem>();
    clock.AccelerateMode(true);
    EXPECT_EQ(m_world.GetClock().TimeScale(), 2);
    // The fixed step doubles together with the time scale, from 0.04 to 0.08.
    EXPECT_FLOAT_EQ(m_world.GetClock().FixedStep(), 0.08f);
    EXPECT_TRUE(TimerSystem::Accelerated());
    DestroyNow(&m_battle->Owner());
    EXPECT_EQ(m_world.GetClock().TimeScale(), 1);
    EXPECT_FLOAT_EQ(m_world.GetClock().FixedStep(), 0.04f);
}

TEST_F(TimerSystemTest, EachBattleBeginsWithCalmMusic)
{
    SceneObject& sounds = SceneObject::Create("Sounds");
    m_world.KeepAcrossScenes(sounds);
    sounds.AddComponent<AudioGlobalEmitter>();
    Open();
    m_battle->StartBattle();
    Run(60);
    // The capture begins after the first battle, so the reset it finds belongs to the second.
    const SoundCapture capture;
    Open();
    EXPECT_THAT(capture.Calls(), testing::Contains("parameter BattleTime 0"));
}
