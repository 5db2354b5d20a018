/*
 * Looks up units, squads, places and stats through steps, and compares what the steps write into
 * their context. Six units stand in a row along x, one apart, in four squads, with a hero, a
 * summon and two dead among them, so that every filter has something to leave out. Do plays the
 * steps for an owner and hands back the context, where results are read by the variable name given
 * in the step. An absent variable is a result too: several searches write nothing when they find
 * nothing.
 */
#include "battle/map/Objective.h"
#include "battle/unit/UnitTargeting.h"
#include "core/event/Heard.h"
#include "plan/order/Order.h"
#include "sequence/engine/Script.h"
#include "sequence/library/unit/UnitLibraryFixture.h"
#include "sequence/library/unit/UnitSearchMethods.h"

namespace
{
using testing::ElementsAre;

class UnitSearchTest : public UnitLibraryFixture
{
public:
    // The flags are set after the members are built, so the dead already belong to their squads.
    UnitSearchTest()
    {
        m_hero->m_unitData->m_isHero = true;
        m_spirit->m_unitData->m_summon = true;
        for (const auto& unit : {m_fallen, m_lost})
            unit->AddFlag(UnitFlag::Dead);
    }

    const std::shared_ptr<Unit> m_hero = Add("hero", {1, 0, 0}, TeamPlayer::Active),
                                m_archer = Add("archer", {2, 0, 0}, TeamPlayer::Active);
    const std::shared_ptr<Unit> m_enemy = Add("enemy", {3, 0, 0}, TeamPlayer::Passive);
    const std::shared_ptr<Unit> m_spirit = Add("spirit", {4, 0, 0}, TeamPlayer::Active);
    const std::shared_ptr<Unit> m_fallen = Add("fallen", {5, 0, 0}, TeamPlayer::Passive);
    const std::shared_ptr<Unit> m_lost = Add("lost", {6, 0, 0}, TeamPlayer::Passive);
    // The squads take the units as they are, so they must be declared after them. In m_foes a
    // fallen unit comes before a living one, while m_losers has nobody alive.
    const std::shared_ptr<SquadGroup> m_squad = Group({m_hero, m_archer}), m_foes = Group({m_fallen, m_enemy});
    const std::shared_ptr<SquadGroup> m_spirits = Group({m_spirit}), m_losers = Group({m_lost});
};

TEST_F(UnitSearchTest, UnitsAreCollectedBySideAndSquad)
{
    // Names stand in the order in which the units were added, and the comparison depends on it.
    // The dead are still listed on their side.
    const Names all = {"hero", "archer", "enemy", "spirit", "fallen", "lost"}, attackers = {"hero", "archer", "spirit"};
    const Names defenders = {"enemy", "fallen", "lost"};
    const struct
    {
        const char* m_step;
        std::shared_ptr<Object> m_owner;
        Names m_units;
        // True where the result is a list that takes objects of any kind, as the searches by
        // squads make it; the other searches give lists that are not.
        bool m_takesAnything = false;
    } cases[] = {
        {R"(["GetAllUnits"])", m_hero, all},
        {R"(["GetAllUnitsOnTeam", "Passive", "all"])", m_hero, defenders},
        {R"(["GetAllTeamUnits", true])", m_enemy, defenders},
        {R"(["GetAllTeamUnits", false])", m_enemy, attackers},
        {R"(["GetAllTeamUnits", true])", m_squad, {}},
        {R"(["GetUnits", true, "all"])", m_enemy, attackers}, // the side of the player, who attacks
        {R"(["GetUnits", false, "all"])", m_enemy, defenders},
        {R"(["GetPlayerUnits", "enumerator", true, "all"])", m_hero, defenders},
        {R"(["GetPlayerUnits", "name", false, "all"])", m_hero, attackers},
        {R"(["GetPlayerUnits", "number", true, "all"])", m_hero, defenders},
        {R"(["GetSquadUnits", "all"])", m_archer, {"hero", "archer"}},
        {R"(["GetUnitsFromSquads", "squads", "all"])", m_enemy, {"hero", "archer", "spirit"}, true},
        {R"(["GetTroopsFromSquads", "squads", "all"])", m_enemy, {"archer", "spirit"}, true},
    };
    // GetAllUnits and GetAllTeamUnits are given no variable name and write to "all" by themselves.
    // For GetAllTeamUnits true means the owner's own side, and a squad as owner finds nobody. In
    // GetPlayerUnits true turns to the opponents of the side named, which may be an enumerator,
    // its name or its number as text.
    for (const auto& [step, owner, units, takesAnything] : cases)
    {
        // m_enemy is a unit among squads; it is passed over and adds nobody to the result.
        const auto context = Do(owner, step,
                                {{"enumerator", Script::Enumerator(TeamPlayer::Active)},
                                 {"name", "Active"},
                                 {"number", "1"},
                                 {"squads", Value::List{m_squad, m_enemy, m_spirits}}});
        EXPECT_EQ(NamesOf((*context)["all"]), units) << step;
        EXPECT_EQ(Script::IsListOfObjects((*context)["all"]), takesAnything) << step;
    }
}

TEST_F(UnitSearchTest, SquadsAreCountedAndSummonsFound)
{
    // The new squad mixes a second summon of the same kind with an ordinary unit.
    Group({AddUnit(m_spirit->m_unitData), Add("third", {}, TeamPlayer::Active)});
    const auto context = Do(m_hero, R"(["GetDiffNumberSquad", "lead", "Active", "Passive"])");
    EXPECT_EQ((*context)["lead"], Value(1)) << "spirits and the fallen make no squad";

    // Called directly on the hero's sequence, which exists only because Do has played one before.
    // It shares that context, so the result appears there. What is listed are the groups that hold
    // such a summon, not the units: m_spirits and the mixed squad make 2.
    UnitSearchMethods::GetSummons(*SequenceSystem::Agent(m_hero)->Sequences().front(), m_spirit->m_unitData, TeamPlayer::Active, "spirits");
    EXPECT_EQ((*context)["spirits"].Size(), 2u);
    EXPECT_EQ((*context)["spirits"][0], Value(m_spirits));
}

TEST_F(UnitSearchTest, TheTargetIsKeptUpToDate)
{
    const Value targets = Value::List{m_archer, m_spirit};
    // The value handed in shares its list with this variable, so a change made by the step shows
    // up here. Without a target the list is left as it was.
    Do(m_hero, R"(["UpdateTarget"])", {{"@targets", targets}});
    EXPECT_EQ(targets.Size(), 2u) << "he fights nobody";
    m_hero->m_targeting->SetTarget(1, m_enemy);
    Do(m_hero, R"(["UpdateTarget"])", {{"@targets", targets}});
    EXPECT_EQ(NamesOf(targets), Names{"enemy"}) << "in the list that others hold too";
}

TEST_F(UnitSearchTest, PlacesAreRemembered)
{
    const auto squad = m_squad->m_squad;
    // The order gives GetOrderPath its end point; the path starts at the unit that plays the step,
    // here (1, 0, 0).
    squad->m_order = std::make_shared<Order>(squad);
    squad->m_order->m_destination = {9, 0, 9};
    const std::string steps = R"(["GetUnitPos", "own"], ["GetUnitContextPos", "friend", "friend's"], ["GetTargetPos", "target's"],
                                 ["GetOrderPath", "path", false], ["GetOrderPath", "always", true])";
    const Dictionary context = {{"friend", m_archer}, {"@targets", Value::List{m_enemy}}};
    const auto first = Do(m_hero, steps, context);
    EXPECT_EQ((*first)["own"], Value(glm::vec3(1, 0, 0)));
    EXPECT_EQ((*first)["friend's"], Value(glm::vec3(2, 0, 0)));
    EXPECT_EQ((*first)["target's"], Value(glm::vec3(3, 0, 0)));
    EXPECT_THAT((*first)["path"].Items(), ElementsAre(Value(glm::vec3(1, 0, 0)), Value(glm::vec3(9, 0, 9))));

    // A finished order yields a path only when the last argument is true. The waypoint adds a
    // point between start and destination, which makes 3.
    squad->m_order->m_waypointEnabled = true;
    squad->m_order->m_done = true;
    const auto second = Do(m_hero, steps, {{"@targets", Value::List()}});
    EXPECT_FALSE(second->Has("target's"));
    EXPECT_FALSE(second->Has("path"));
    EXPECT_EQ((*second)["always"].Size(), 3u);
}

TEST_F(UnitSearchTest, FindsTheCentreOfASquadAndItsCapturePoint)
{
    SceneObject& point = SceneObject::Create("point");
    point.SetPosition({1.5f, 0, 1});
    point.AddComponent<Objective>().m_id = 7;
    m_world.Frame(kFrame);
    // Has to listen before the steps run, or the update would be missed.
    const auto updates = Heard<SharedContextUpdateEvent>::Make();
    const auto context = Do(m_archer, R"(["GetGroupCentroid", "middle"], ["GetObjectiveNearSquad", "squad", "", "near"],
                                         ["GetObjectiveNearSquad", "squad", "battle", "near"], ["GetObjectiveNearSquad", "spirits", "", "far"])",
                            {{"squad", m_squad}, {"spirits", m_spirits}});
    // The hero at x = 1 and the archer at x = 2 have their middle at 1.5.
    EXPECT_LT(glm::distance(Script::Position(*context, "middle"), {1.5f, 0, 0}), 0.3f);
    EXPECT_EQ((*context)["near"], Value(7));
    EXPECT_EQ((*SharedContext::GetContext("battle"))["near"], Value(7));
    // Only the search that writes to the shared "battle" context announces it; the two others stay
    // silent.
    EXPECT_EQ(updates->m_count, 1);
    // The spirit at x = 4 is about 2.7 from the point, which is too far, while the middle of
    // m_squad is 1 away. Nothing is written then, not even a zero.
    EXPECT_FALSE(context->Has("far"));
}

TEST_F(UnitSearchTest, StatsAreReadAsDefinedOrAsTheyCount)
{
    m_hero->m_variableBundle->SetDefaultValue("coef.power", 1.5f);
    const auto context =
        Do(m_archer, R"(["GetIntValueFromBundle", "unit", "hp", false, "plain"], ["GetIntValueFromBundle", "unit", "hp", true, "full"],
                                         ["GetIntValueFromBundle", "unit", "luck", true, "luck"], ["GetIntValueFromBundle", "nobody", "hp", true, "none"],
                                         ["GetFloatValueFromBundle", "unit", "coef.power", "power"],
                                         ["GetIntValueFromSpecificBundle", "units/Peasant", "damage.close", true, "kind"])",
           {{"unit", m_hero}});
    // With false the value comes as defined, with true it is multiplied by the unit's power: 100 *
    // 1.5 = 150. A stat that the unit lacks reads as 0, but a missing unit leaves the variable
    // unset.
    EXPECT_EQ((*context)["plain"], Value(100));
    EXPECT_EQ((*context)["full"], Value(150));
    EXPECT_EQ((*context)["luck"], Value(0));
    EXPECT_FALSE(context->Has("none"));
    EXPECT_EQ((*context)["power"], Value(1.5f));
    EXPECT_EQ((*context)["kind"], Value(60));
}
} // namespace
