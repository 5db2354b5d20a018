/*
 * Calls single battle steps from the library on an owner and checks both their result and their
 * effect on the battle's status.
 */
#include "sequence/LibraryFixture.h"

#include "battle/deployment/TurtleAnimation.h"
#include "battle/flow/BattleSystem.h"

namespace
{
using BattleMethodsTest = LibraryFixture;

TEST_F(BattleMethodsTest, TheLandingStartsTheBattleThatWaitsForIt)
{
    EXPECT_TRUE(Call(R"(["Landing", 1.5])", m_owner)) << "nothing happens without a battle";
    SceneObject::Create("Battle").AddComponent<BattleSystem>();
    BattleSystem::SetStatus(BattleStatus::WaitingLanding);
    EXPECT_EQ(Ask(R"(["BattleStatus", "InBattle"])", m_owner), "no");
    EXPECT_TRUE(Call(R"(["Landing", 1.5])", m_owner));
    EXPECT_EQ(Ask(R"(["BattleStatus", "InBattle"])", m_owner), "yes");
}

TEST_F(BattleMethodsTest, OnlyTurtlesSwimBack)
{
    // The step fails on an owner without a TurtleAnimation and works as soon as it has one.
    EXPECT_FALSE(Call(R"(["PostLanding"])", m_owner));
    m_owner.AddComponent<TurtleAnimation>();
    EXPECT_TRUE(Call(R"(["PostLanding"])", m_owner));
}
} // namespace
