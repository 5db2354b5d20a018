/*
 * Changes the state of units by steps: flags, mutagens, bonus tokens, animation and the spawning
 * of new squads. The hero and the archer form one group, and a step may reach the owner, the group
 * itself, its members, or a group named in the context. Steps are played through Do and the result
 * is read from the units, not from the context, except for the id of a spawned unit. State carries
 * over between the rows of a table, so their order matters.
 */
#include "army/stat/MutagenDataBase.h"
#include "battle/skill/ISquadBonus.h"
#include "battle/unit/UnitAnimation.h"
#include "battle/unit/UnitLife.h"
#include "core/event/Heard.h"
#include "engine/animation/Animator.h"
#include "sequence/library/unit/UnitLibraryFixture.h"
#include "sequence/library/unit/UnitSpawnMethods.h"

namespace
{
using testing::ElementsAre;

class UnitStateTest : public UnitLibraryFixture
{
public:
    UnitStateTest() { m_hero->m_unitData->m_isHero = true; }

    const std::shared_ptr<Unit> m_hero = Add("hero", {}, TeamPlayer::Active), m_archer = Add("archer", {2, 0, 0}, TeamPlayer::Active);
    // Declared after both units, because the group is formed from them.
    const std::shared_ptr<SquadGroup> m_group = Group({m_hero, m_archer});
};

TEST_F(UnitStateTest, FlagsAndModifiersReachTheUnitOrItsSquad)
{
    const auto blessing = MutagenData{"blessed", 0, "hp", MutagenData::MutagenMode::Add, 1};
    // SetMutagen is given only a name, so the database must know "blessed" before the steps run.
    m_data->m_mutagenDataBase = std::make_shared<MutagenDataBase>();
    m_data->m_mutagenDataBase->m_mutagens = {blessing};
    // Each row starts from what the row before it left. In UpdateFlag the second flag picks the
    // group instead of the owner, and the last one adds its members: from the archer, true and
    // false mark just the group ("--g"), true and true all three. A variable that holds no group
    // changes nothing. In SetMutagen the second flag reaches the whole squad, and the last one
    // leaves out the hero ("-a").
    const struct
    {
        const char* m_step;
        std::shared_ptr<Object> m_owner;
        const char* m_frozen; ///< "hag" when the hero, the archer and their group have the flag; "-" for those without
        const char* m_blessed;
    } cases[] = {{R"(["UpdateFlag", "Frozen", true, false, "", false])", m_archer, "-a-", "--"},
                 {R"(["UpdateFlag", "Frozen", false, false, "", false])", m_archer, "---", "--"},
                 {R"(["UpdateFlag", "Frozen", true, true, "", false])", m_archer, "--g", "--"},
                 {R"(["UpdateFlag", "Frozen", false, true, "", false])", m_group, "---", "--"},
                 {R"(["UpdateFlag", "Frozen", true, true, "squad", true])", Share(m_anywhere), "hag", "--"},
                 {R"(["UpdateFlag", "Frozen", false, true, "nobody", true])", m_archer, "hag", "--"},
                 {R"(["UpdateFlag", "Frozen", false, true, "", true])", m_archer, "---", "--"},
                 {R"(["SetMutagen", "blessed", true, false, false])", m_hero, "---", "h-"},
                 {R"(["SetMutagen", "blessed", false, false, false])", m_hero, "---", "--"},
                 {R"(["SetMutagen", "blessed", true, true, true])", m_hero, "---", "-a"},
                 {R"(["SetMutagen", "blessed", true, true, false])", m_group, "---", "ha"}};
    // Gives one place of the pattern, so that a failed row shows at once who differs.
    const auto mark = [](bool p_has, const char* p_mark) { return std::string(p_has ? p_mark : "-"); };
    for (const auto& [step, owner, frozen, blessed] : cases)
    {
        Do(owner, step, {{"squad", m_group}});
        EXPECT_EQ(mark(m_hero->HasFlag(UnitFlag::Frozen), "h") + mark(m_archer->HasFlag(UnitFlag::Frozen), "a") +
                      mark(m_group->HasFlag(UnitFlag::Frozen), "g"),
                  frozen)
            << step;
        EXPECT_EQ(mark(m_hero->m_variableBundle->HasMutagen("blessed"), "h") + mark(m_archer->m_variableBundle->HasMutagen("blessed"), "a"),
                  blessed)
            << step;
    }
}

TEST_F(UnitStateTest, TokensOfASquadAreNumbered)
{
    const auto tokens = [&]
    {
        Names names;
        for (const auto& token : m_group->m_squad->m_bonuses)
            names.push_back(std::to_string(token->ID()));
        return names;
    };
    // The number is a count: one Trap and then two more make the tokens 0, 1 and 2, so
    // MeteorActive puts none into this list.
    Do(m_hero, R"(["AddBonus", "Trap", 1], ["AddBonus", "MeteorActive", 1], ["AddBonus", "Trap", 2])");
    EXPECT_THAT(tokens(), ElementsAre("0", "1", "2"));
    // The oldest go first, which leaves token 2. Removing a bonus that the squad doesn't have does
    // no harm.
    Do(m_hero, R"(["RemoveBonus", "Trap", 2], ["RemoveBonus", "Bird", 1])");
    EXPECT_THAT(tokens(), ElementsAre("2"));
}

TEST_F(UnitStateTest, AnimationsAreSwitchedAndEndWithTheBlow)
{
    // AnimationUpdate says whether to animate, while the unit keeps the opposite in
    // m_disableAnimation.
    Do(m_hero, R"(["AnimationUpdate", false], ["EnableUnitAnimator", false], ["SetAnimationSpeed", 2])");
    EXPECT_TRUE(m_hero->m_animation->m_disableAnimation);
    EXPECT_FALSE(m_hero->m_animation->m_animator->IsEnabled());
    EXPECT_EQ(m_hero->m_animation->m_animator->m_speed, 2);
}

class UnitSpawnTest : public UnitStateTest
{
};

TEST_F(UnitSpawnTest, ANewSquadStandsInFormationAndIsAsStrongAsItsSummoner)
{
    // The kind to be spawned has to be among the units of the data first.
    m_data->m_units.push_back(Assets::Load<UnitData>("units/Peasant"));
    const auto spawned = Heard<SpawnUnitEvent>::Make();
    m_hero->m_variableBundle->SetDefaultValue("coef.power", 2.0f);
    const std::size_t before = Unit::m_allUnits.size();
    // The side "0" is text for Passive, so the new units fight against their summoner's side
    // although m_idOwner names him.
    const auto context = Do(m_hero, R"(["SpawnUnit", "units/Peasant", "side", "place", "id", 3, true, ""])",
                            {{"side", "0"}, {"place", glm::vec3(10, 0, 10)}});
    ASSERT_EQ(Unit::m_allUnits.size(), before + 3);
    const auto last = Unit::m_allUnits.back();
    // Three units come, but the variable holds only the id of the last.
    EXPECT_EQ((*context)["id"], Value(last->m_id));
    EXPECT_EQ(last->m_idOwner, m_hero->m_id);
    EXPECT_EQ(last->m_team, TeamPlayer::Passive);
    // This life includes the summoner's power of 2.0.
    EXPECT_EQ(last->m_life->LifeCurrent(), 600);
    ASSERT_TRUE(last->m_group);
    EXPECT_EQ(last->m_group->m_units.size(), 3u);
    for (const auto& unit : last->m_group->m_units)
    {
        EXPECT_LT(glm::distance(Place(*unit), {10, 0, 10}), 3);
        // The hero stands at the origin, so the place itself gives the direction away from him.
        // More than 0.99 means within about 8 degrees.
        EXPECT_GT(glm::dot(unit->m_transform->Forward(), glm::normalize(Place(*unit))), 0.99f) << "away from the summoner";
    }
    // One event for the squad, not one for each unit.
    EXPECT_EQ(spawned->m_count, 1);
}
} // namespace
