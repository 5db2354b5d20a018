/*
 * Checks where a guarding group decides to go: to a lost point, to an enemy, or back to its post.
 * Each test arranges the surroundings, lets the group's AI decide, and compares the destination of
 * its movement with the expected place.
 */
#include "battle/group/GroupAI.h"

#include "battle/group/GroupFixture.h"
#include "battle/map/Objective.h"

namespace
{
/// Defenders around their post at the origin.
class GroupAITest : public GroupFixture
{
protected:
    GroupAITest() : m_guards(AddSquad({0, 0, 0}, 3)) { Run(0.2); }

    static void AddLostPoint(const glm::vec3& p_place)
    {
        SceneObject& point = SceneObject::Create("Point");
        point.SetPosition(p_place);
        auto& objective = point.AddComponent<Objective>();
        objective.m_id = static_cast<int>(Objective::m_allObjectives.size());
        // Owned by the attacker, which makes it a point that the guards may want back.
        objective.m_owner = ObjectiveOwner::PlayerActive;
    }
    void ExpectGoal(const glm::vec3& p_place)
    {
        m_world.Frame(kFrame);
        // Asks for a decision right now, so the test doesn't depend on when the AI would next
        // think by itself.
        m_guards->m_ai->UpdateAI();
        EXPECT_LT(glm::distance(m_guards->m_move->CurrentDestination(), p_place), 0.5f);
    }

    const std::shared_ptr<SquadGroup> m_guards;
};

TEST_F(GroupAITest, GuardsTakeBackAPointNearTheirPostAndComeHome)
{
    // Too far at 23, while the next point at 21 is close enough, so the limit lies between the
    // two.
    AddLostPoint({23, 0, 0});
    ExpectGoal({0, 0, 0});
    AddLostPoint({0, 0, 21});
    ExpectGoal({0, 0, 21});
    Objective::m_allObjectives[1]->m_owner = ObjectiveOwner::PlayerPassive;
    ExpectGoal({0, 0, 0});
}

TEST_F(GroupAITest, GuardsMeetEnemiesWhoComeNearUnlessTheyAreHidden)
{
    const auto enemies = AddSquad({15, 0, 0}, 3, TeamPlayer::Active);
    Run(0.1);
    ExpectGoal(enemies->m_move->Centroid());
    enemies->AddFlag(UnitFlag::Invisibility, false);
    ExpectGoal({0, 0, 0});
    // The enemies are still hidden, but the guards can now see them and go out again.
    m_guards->AddFlag(UnitFlag::CanDetectInvisibility, false);
    ExpectGoal(enemies->m_move->Centroid());
}

TEST_F(GroupAITest, IgnoresEnemiesBehindALongDetour)
{
    AddSquad({0, 0, 15}, 3, TeamPlayer::Active);
    // The enemy is 15 away, as near as in the test above, but the way around the end of this wall
    // is more than 46 long.
    AddWall({0, 0, 8}, {44, 2, 1});
    Run(0.1);
    ExpectGoal({0, 0, 0});
}

TEST_F(GroupAITest, LeavesPlayersOrdersAlone)
{
    // Without the player's order, an enemy at this distance would draw the guards towards him.
    AddSquad({15, 0, 0}, 1, TeamPlayer::Active);
    m_guards->MoveTo({-20, 0, 0}, MoveType::Player);
    Run(0.1);
    EXPECT_FALSE(m_guards->m_ai->AIEnabled());
    ExpectGoal({-20, 0, 0});
}

TEST_F(GroupAITest, AGroupFightsAMomentAfterItsSoldiersAndNotAfterTheBattle)
{
    AddSquad({4, 0, 0}, 3, TeamPlayer::Active);
    bool fights = false;
    // The group joins in some frames after its soldiers, so the loop waits for it, but for no more
    // than 50 frames.
    for (int step = 0; step < 50 && !fights; ++step)
    {
        m_world.Frame(kFrame);
        fights = m_guards->IsAggressive();
    }
    EXPECT_TRUE(fights);
    EXPECT_FALSE(m_guards->CanFollowActiveOrder());
    BattleSystem::SetStatus(BattleStatus::ActiveLose);
    EXPECT_FALSE(m_guards->IsAggressive());
}
} // namespace
