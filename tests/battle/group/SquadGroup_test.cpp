/*
 * Tests who belongs to a squad's group and what the group as a whole may do. Units join through
 * AssignUnitInGroup and leave through RemoveUnit, Remove or Session::Reset. The tests compare the
 * group's own list with the shared lists Unit::m_allUnits and SquadGroup::m_allGroups, because the
 * ways of leaving differ in which of them they empty. Flags and the right to be selected or led by
 * an AI are checked on the group too.
 */
#include "battle/group/SquadGroup.h"

#include "battle/group/GroupFixture.h"

namespace
{
class SquadGroupTest : public GroupFixture
{
};

TEST_F(SquadGroupTest, TheHeroIsFirstInAnyOrderOfJoining)
{
    const auto squad = m_army->AddSquad(TeamPlayer::Passive, 0);
    // The hero joins last, yet must get index 0, in m_units as well as in the list for scripts.
    for (const auto& unit : {m_troop, m_troop, m_hero})
        squad->AssignUnitInGroup(unit);
    const auto group = squad->m_group.Lock();
    ASSERT_EQ(group->m_units.size(), 3u);
    EXPECT_EQ(group->m_units[0], group->m_hero);
    EXPECT_EQ(group->ScriptUnits().Size(), 3u);
    EXPECT_EQ(group->ScriptUnits()[0].As<Unit>(), group->m_hero.Lock());

    // A unit that is already in the group is assigned once more and must not be listed twice.
    SquadGroup::AssignUnit(group->m_units[2].Lock(), TeamPlayer::Passive, group->m_squad);
    EXPECT_EQ(group->m_units.size(), 3u);
}

TEST_F(SquadGroupTest, TheDeadLeaveTheirGroupButNotTheField)
{
    const auto group = AddSquad({0, 0, 0}, 1);
    const std::size_t count = Unit::m_allUnits.size();
    for (const auto& unit : group->Units())
        group->RemoveUnit(unit, false);
    EXPECT_TRUE(group->m_units.empty());
    EXPECT_EQ(group->ScriptUnits().Size(), 0u);
    EXPECT_EQ(Unit::m_allUnits.size(), count);
    EXPECT_EQ(SquadGroup::m_allGroups.size(), 1u);
    // An empty group has no flag at all, not even None: "all units" isn't taken as true when there
    // are none.
    EXPECT_FALSE(group->AllUnitsHasFlag(UnitFlag::None));
    EXPECT_TRUE(Unit::m_allUnits[0]->m_transform);
    // Frames with an empty group must still run through.
    Run(0.2);
}

TEST_F(SquadGroupTest, ARemovedSquadTakesItsUnitsAlong)
{
    Session::SetState(UserState::EditingPassive);
    const auto group = AddSquad({0, 0, 0}, 4);
    const auto squad = group->m_squad;
    // A Ref doesn't keep its object alive, so it turns false once the scene object is destroyed.
    const Ref<SceneObject> object = group->m_transform;
    group->Remove(true);
    EXPECT_TRUE(Unit::m_allUnits.empty());
    EXPECT_TRUE(SquadGroup::m_allGroups.empty());
    EXPECT_FALSE(squad->m_group);
    EXPECT_FALSE(object);
    Run(0.2);
}

TEST_F(SquadGroupTest, AGroupHasAMaskOfFlagsOnlyAsAWhole)
{
    const auto group = AddSquad({0, 0, 0}, 1);
    constexpr UnitFlag kBoth = UnitFlag::Invisibility | UnitFlag::ImmuneToTerrain;
    group->AddFlag(UnitFlag::Invisibility, false);
    EXPECT_FALSE(group->HasFlag(kBoth));
    // Only Invisibility is set, so the mask of both flags doesn't match and nothing is removed.
    // After both are added, the same call clears them, on the units too.
    group->RemoveFlag(kBoth, true);
    EXPECT_TRUE(group->HasFlag(UnitFlag::Invisibility)) << "a part of the mask was missing";
    group->AddFlag(kBoth, true);
    EXPECT_TRUE(group->HasFlag(kBoth));
    EXPECT_TRUE(group->AllUnitsHasFlag(UnitFlag::ImmuneToTerrain));
    group->RemoveFlag(kBoth, true);
    EXPECT_FALSE(group->OneUnitHasFlag(kBoth));
}

TEST_F(SquadGroupTest, ThePlayerLeadsHisOwnSquadsOnceTheyHaveLanded)
{
    const auto defenders = AddSquad({0, 0, 0}, 1);
    const auto attackers = AddSquad({5, 0, 0}, 1, TeamPlayer::Active);
    EXPECT_TRUE(attackers->CanBeSelected());
    EXPECT_FALSE(defenders->CanBeSelected());
    EXPECT_TRUE(defenders->CanHaveAI());
    // While the landing is awaited the attackers can neither be selected nor have an AI. The
    // defenders keep theirs.
    BattleSystem::SetStatus(BattleStatus::WaitingLanding);
    EXPECT_FALSE(attackers->CanBeSelected());
    EXPECT_FALSE(attackers->CanHaveAI());
    EXPECT_TRUE(defenders->CanHaveAI());
}

TEST_F(SquadGroupTest, AnEndedBattleLeavesNoGroupButTheSceneRunsOn)
{
    const auto group = AddSquad({0, 0, 0}, 3);
    Run(0.2);
    Session::Reset();
    EXPECT_TRUE(SquadGroup::m_allGroups.empty());
    EXPECT_TRUE(Unit::m_allUnits.empty());
    // The test still holds the group, so it outlives the reset, but its link to the squad is cut.
    EXPECT_FALSE(group->m_squad);
    Run(1);
}
} // namespace
