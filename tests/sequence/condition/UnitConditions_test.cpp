/*
 * Checks what conditions answer about a unit, its group and the units around it. The fixture
 * places a small set of units, and the tests change flags, owners, shields, targets or modifiers
 * on them and ask again through Check. The unit or object passed as the first argument is the one
 * the question is about, unless the call names a context key holding another. The first test asks
 * the same kind of questions of m_owner, which has no unit, to fix the answers for that case.
 */
#include "sequence/LibraryFixture.h"

#include "army/stat/UnitsBundleManager.h"
#include "battle/flow/CommandSystem.h"
#include "battle/unit/UnitLife.h"
#include "battle/unit/UnitTargeting.h"

namespace
{
/// A dwarf with a peasant in his group, against an archer.
class UnitConditionsTest : public LibraryFixture
{
public:
    // The group must stay declared above the units: members are initialised in order of
    // declaration, and the dwarf and the peasant are created with it.
    std::shared_ptr<SquadGroup> m_group = AddGroup(TeamPlayer::Active);
    std::shared_ptr<Unit> m_dwarf = AddUnit("units/Dwarf", TeamPlayer::Active, {0, 0, 0}, m_group);
    std::shared_ptr<Unit> m_peasant = AddUnit("units/Peasant", TeamPlayer::Active, {1, 0, 0}, m_group);
    // The archer stands exactly 5 from the dwarf, and the distances asked for in the IsAlone test
    // depend on that.
    std::shared_ptr<Unit> m_archer = AddUnit("units/Archer", TeamPlayer::Passive, {5, 0, 0});
};

TEST_F(UnitConditionsTest, WithoutAUnitEveryFactIsFalse)
{
    // Many calls end with the expected truth, so a fact that is false without a unit gives yes
    // when false is expected. The conditions on a hero or troop in a group differ: without a group
    // they say no even when asked with false.
    Check(m_owner, {{R"(["UnitIsType", "units/Dwarf", false])", "yes"},
                    {R"(["UnitIsType", "", true])", "no"},
                    {R"(["UnitIsHero", true])", "no"},
                    {R"(["UnitIsHero", false])", "yes"},
                    {R"(["IsSummon", false])", "yes"},
                    {R"(["UnitTeam", "Active"])", "no"},
                    {R"(["CompareTeamIsAlly"])", "no"},
                    {R"(["IsTeam", "", "Active", false])", "yes"},
                    {R"(["UnitHasFlag", "Dead", false])", "yes"},
                    {R"(["UnitHasFlag", "Dead", true])", "no"},
                    {R"(["HasShield", false])", "yes"},
                    {R"(["HasTarget"])", "no"},
                    {R"(["HasMutagenOnUnit", "PW_1"])", "no"},
                    {R"(["HasMutagen", "units/Dwarf", "PW_1"])", "no"},
                    {R"(["IsOnMapArea", "Default"])", "no"},
                    {R"(["OwnerSpawnedUnit", "units/Dwarf", "Equal", 0])", "yes"},
                    {R"(["IsAlone", true, true, 1])", "no"},
                    {R"(["SceneObjectIsActive"])", "yes"},
                    {R"(["CheckAnimatorInitilization"])", "yes"},
                    {R"(["GroupHasFlag", "Dead", false, ""])", "yes"},
                    {R"(["GroupIs", "Active", ""])", "no"},
                    {R"(["TroopInGroupIs", "", "units/Dwarf", false])", "no"},
                    {R"(["HeroInGroupIs", "", "units/Dwarf", false])", "no"}});
}

TEST_F(UnitConditionsTest, AUnitIsKnownByItsKindSideAndState)
{
    m_dwarf->AddFlag(UnitFlag::Rooted);
    // Being spawned is read from this id, so the peasant counts as one spawned unit of the dwarf,
    // although nothing has really spawned it.
    m_peasant->m_idOwner = m_dwarf->m_id;
    // One common flag is enough for UnitHasFlag, so Rooted matches Rooted|Frozen. The key of
    // IsTeam may lead to a unit, an enumerator, a side's name or its number, where 1 is Active. A
    // missing key says no, while an entry that is null or names no side makes the call fail.
    Check(m_dwarf,
          {{R"(["UnitIsType", "units/Dwarf", true])", "yes"},
           {R"(["UnitIsType", "units/Archer", true])", "no"},
           {R"(["UnitIsHero", true])", "yes"},
           {R"(["UnitTeam", "Active"])", "yes"},
           {R"(["CompareTeamIsAlly"])", "yes"},
           {R"(["UnitHasFlag", "Rooted|Frozen", true])", "yes"},
           {R"(["UnitHasFlag", "Frozen", true])", "no"},
           {R"(["OwnerSpawnedUnit", "units/Peasant", "Equal", 1])", "yes"},
           {R"(["OwnerSpawnedUnit", "units/Archer", "Equal", 0])", "yes"},
           {R"(["IsTeam", "", "Active", true])", "yes"},
           {R"(["IsTeam", "missing", "Passive", true])", "no"},
           {R"(["IsTeam", "foe", "Passive", true])", "yes"},
           {R"(["IsTeam", "enumerator", "Passive", true])", "yes"},
           {R"(["IsTeam", "name", "Active", true])", "yes"},
           {R"(["IsTeam", "number", "Active", true])", "yes"},
           {R"(["IsTeam", "wrong", "Active", false])", "failed"},
           {R"(["IsTeam", "none", "Active", false])", "failed"}},
          Context({{"foe", m_archer},
                   {"enumerator", Script::Enumerator(TeamPlayer::Passive)},
                   {"name", "Active"},
                   {"number", std::int64_t{1}}, // a number, as in a watched replay
                   {"wrong", "attackers"},
                   {"none", {}}}));
    // Dead units drop out of the count, which goes from 1 to 0 although the peasant still carries
    // the owner's id.
    m_peasant->AddFlag(UnitFlag::Dead);
    EXPECT_EQ(Ask(R"(["OwnerSpawnedUnit", "units/Peasant", "Equal", 0])", m_dwarf), "yes");
}

TEST_F(UnitConditionsTest, ItsPartsTellOfShieldTargetAndTerrain)
{
    Check(m_dwarf, {{R"(["HasShield", true])", "no"}, {R"(["HasTarget"])", "no"}, {R"(["IsOnMapArea", "Default"])", "yes"}});
    // Each of these parts is changed after a first round of questions, so the yes below comes from
    // the change and not from the way the dwarf was created.
    m_dwarf->m_life->ApplyShieldModification(1, false);
    SceneObject::Create("Commands").AddComponent<CommandSystem>();
    m_dwarf->m_targeting->SetTarget(1, m_archer);
    Check(m_dwarf, {{R"(["HasShield", true])", "yes"}, {R"(["HasTarget"])", "yes"}, {R"(["IsOnMapArea", "Mud"])", "no"}});
}

TEST_F(UnitConditionsTest, AUnitIsAloneWithoutLivingUnitsOfOtherGroupsInReach)
{
    // The first flag asks about enemies, the second about friends, the number is the reach. The
    // reach includes its edge: the archer at 5 is found with 5 but not with 4.9. With both flags
    // false nobody is looked for, so even 99 gives yes.
    Check(m_dwarf, {{R"(["IsAlone", true, false, 5])", "no"},
                    {R"(["IsAlone", true, false, 4.9])", "yes"},
                    {R"(["IsAlone", false, true, 5])", "yes"}, // the dwarf's own group doesn't count
                    {R"(["IsAlone", false, false, 99])", "yes"}});
    // This archer gets no group of the dwarf's and stands 2 away, so it counts as a friend within
    // 5 but is out of reach at 1.
    const auto friendly = AddUnit("units/Archer", TeamPlayer::Active, {0, 0, 2});
    Check(m_dwarf, {{R"(["IsAlone", false, true, 5])", "no"}, {R"(["IsAlone", true, true, 1])", "yes"}});
    friendly->AddFlag(UnitFlag::Dead);
    m_archer->AddFlag(UnitFlag::Dead);
    Check(m_dwarf, {{R"(["IsAlone", true, true, 9])", "yes"}});
}

TEST_F(UnitConditionsTest, ModifiersAreFoundOnTheUnitAndOnItsKind)
{
    // The modifier goes to the kind's bundle, which the answers below show to be that of the
    // Active side: the same question for Passive says no.
    UnitsBundleManager::GetUnitBundle("unit.dwarf.name", false)->AddMutagen("PW_2");
    // The dwarf gets an empty bundle of its own, which shows that HasMutagenOnUnit looks only
    // there and doesn't fall back on the bundle of its kind.
    m_dwarf->m_variableBundle = std::make_shared<VariableBundle>();
    Check(m_dwarf, {{R"(["HasMutagen", "units/Dwarf", "PW_2"])", "yes"},
                    {R"(["HasMutagen", "units/Archer", "PW_2"])", "no"},
                    {R"(["HasMutagen", "", "PW_2"])", "no"},
                    {R"(["HasMutagenOnTeam", "units/Dwarf", "PW_2", "Active"])", "yes"},
                    {R"(["HasMutagenOnTeam", "units/Dwarf", "PW_2", "Passive"])", "no"},
                    {R"(["HasMutagenOnUnit", "PW_2"])", "no"}});
    m_dwarf->m_variableBundle->AddMutagen("PW_2");
    Check(m_dwarf, {{R"(["HasMutagenOnUnit", "PW_2"])", "yes"}});
}

TEST_F(UnitConditionsTest, AGroupIsKnownByItsSideFlagsHeroAndTroops)
{
    // The flag is set on the group, while the question is put to the peasant, who leads to the
    // group as one of its members.
    m_group->AddFlag(UnitFlag::Rooted, false);
    // With an empty key the asker's own group is used, otherwise the entry under that key. The
    // answer for "alone" is no although the archer is Passive: the entry is a unit that was added
    // without naming a group.
    Check(m_peasant,
          {{R"(["GroupHasFlag", "Rooted", true, ""])", "yes"},
           {R"(["GroupHasFlag", "Rooted|Frozen", true, "@self"])", "no"},
           {R"(["GroupIs", "Active", ""])", "yes"},
           {R"(["GroupIs", "Active", "squad"])", "yes"},
           {R"(["GroupIs", "Passive", "alone"])", "no"},
           {R"(["HeroInGroupIs", "squad", "units/Dwarf", true])", "yes"},
           {R"(["HeroInGroupIs", "squad", "units/Sculptor", false])", "yes"},
           {R"(["TroopInGroupIs", "", "units/Peasant", true])", "yes"},
           {R"(["TroopInGroupIs", "", "units/Archer", true])", "no"}},
          Context({{"squad", m_group}, {"alone", m_archer}}));
}
} // namespace
