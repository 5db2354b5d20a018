// Soldiers of the game, with their real weapons, against each other.
#include "army/Army.h"
#include "battle/BattleFixture.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLife.h"
#include "engine/animation/Animator.h"

namespace
{
class FightTest : public BattleFixture
{
protected:
    // The base class has already set up the world and its GlobalDataManager when this body runs;
    // here the manager gets the game's own data, which the loaded soldiers are to fight with.
    FightTest() { World::Current().FindComponent<GlobalDataManager>()->m_globalData = Assets::Load<GlobalData>("GlobalData"); }

    // Puts the soldier into a squad of his own, whose index is the number of squads so far: 0 for
    // the first, 1 for the second. AssignUnit comes last because it needs both the unit and the
    // squad; the tests then give orders through the unit's group.
    std::shared_ptr<Unit> AddSoldier(const char* p_data, TeamPlayer p_team, const glm::vec3& p_place)
    {
        const auto squad = m_army->AddSquad(p_team, static_cast<int>(m_army->m_squads.size()));
        const auto unit = AddUnit(Assets::Load<UnitData>(p_data), p_place, p_team);
        SquadGroup::AssignUnit(unit, p_team, squad);
        return unit;
    }
    /// Runs until one of them is dead, for at most 90 seconds. Returns the seconds.
    double Fight(const Unit& p_one, const Unit& p_other)
    {
        double time = 0;
        while (time < 90 && !p_one.HasFlag(UnitFlag::Dead) && !p_other.HasFlag(UnitFlag::Dead))
        {
            // Measured before each frame and kept in the fixture, so a test can ask afterwards how
            // close the two came. The start value of 1000 only has to exceed any distance here.
            m_nearest = std::min(m_nearest, glm::distance(Place(p_one), Place(p_other)));
            m_world.Frame(kFrame);
            time += kFrame;
        }
        return time;
    }

    float m_nearest = 1000;
    std::shared_ptr<Army> m_army = std::make_shared<Army>("");
};

TEST_F(FightTest, TwoSoldiersWalkToEachOtherAndFightUntilOneIsDead)
{
    const auto attacker = AddSoldier("units/Horseman", TeamPlayer::Active, {0, 0, -8});
    const auto defender = AddSoldier("units/Peasant", TeamPlayer::Passive, {0, 0, 8});
    attacker->m_group->MoveTo(Place(*defender), MoveType::Player);
    // They start 16 apart. A fight that nobody wins would return about 90, so staying below 60
    // also rules out the time limit.
    EXPECT_LT(Fight(*attacker, *defender), 60);
    EXPECT_TRUE(defender->HasFlag(UnitFlag::Dead)) << "a horseman is the stronger one";
    EXPECT_LT(m_nearest, 2.5f);
    EXPECT_GT(glm::distance(Place(*defender), {0, 0, 8}), 1) << "he came to meet him";
    EXPECT_GT(attacker->m_life->LifeCurrent(), 0);
    EXPECT_LT(attacker->m_life->LifeCurrent(), 420) << "it was a fight";
    EXPECT_FALSE(defender->m_group);
    Run(3);
    EXPECT_EQ(defender->m_animation->m_animator->CurrentState(), "Die") << "the body stays down";
}

TEST_F(FightTest, AnArcherShootsFromAfar)
{
    // Nine apart, and nobody gets an order: the peasant must lose life within five seconds while
    // the archer keeps his 180.
    const auto archer = AddSoldier("units/Archer", TeamPlayer::Passive, {0, 0, 0});
    const auto peasant = AddSoldier("units/Peasant", TeamPlayer::Active, {0, 0, 9});
    Run(5);
    EXPECT_LT(peasant->m_life->LifeCurrent(), 300);
    EXPECT_EQ(archer->m_life->LifeCurrent(), 180);
}
} // namespace
