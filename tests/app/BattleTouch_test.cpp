// A stage of the campaign, fought by recorded fingers from the first look at the map to the victory. The recording also plays in the game:
// ./play --new-player Ann --battle stage.mill --input tests/app/WinTheMill.txt
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "engine/input/InputRecording.h"

namespace
{
class BattleTouchTest : public GameFixture
{
protected:
    BattleTouchTest() { InstallEverything(); }
};

TEST_F(BattleTouchTest, ARecordedFingerWinsAStage)
{
    InputRecording finger;
    ASSERT_TRUE(finger.Read("tests/app/WinTheMill.txt"));
    const auto player = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    AttackStage("stage.mill");
    constexpr double kLongest = 100;
    while (m_world->GetClock().Time() < kLongest && BattleSystem::Status() != BattleStatus::ActiveWin)
    {
        finger.Play(m_world->GetClock().UnscaledTime());
        Frame(0.04);
    }
    EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
    EXPECT_TRUE(finger.IsOver());
}
} // namespace
