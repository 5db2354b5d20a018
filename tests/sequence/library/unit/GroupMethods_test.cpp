/*
 * Checks the script functions that ask about squads, sort them, move them and decorate their
 * selection. The fixture sets up one small battlefield of three groups, and calls run with a
 * chosen owner, since many functions work on the squad of whoever runs them. Functions that
 * produce something store it in the context under a name given in the call, from where Result
 * fetches it. Many cases concern missing entries, where a call may count as done or as failed.
 */
#include "sequence/LibraryFixture.h"

#include "battle/group/GroupSelection.h"
#include "battle/map/Objective.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

/// A dwarf at the origin leads a peasant. Two empty squads of the other side are 5 and 20 metres away, heights ignored.
class GroupMethodsTest : public LibraryFixture
{
public:
    /// Calls the function, and returns the entry "result" of its context; None when the call fails.
    Value Result(const std::string& p_call, const Ref<Object>& p_owner, const std::shared_ptr<Dictionary>& p_context = {})
    {
        const auto context = p_context ? p_context : std::make_shared<Dictionary>();
        // A failed call and a call that stored nothing both give None, so tests which must tell
        // them apart use Call directly.
        return Call(p_call, p_owner, context) ? (*context)["result"] : Value();
    }

    // The order of these members matters: the units are added to m_group, which must exist first,
    // and the dwarf joins before the peasant.
    std::shared_ptr<SquadGroup> m_group = AddGroup(TeamPlayer::Active);
    std::shared_ptr<Unit> m_dwarf = AddUnit("units/Dwarf", TeamPlayer::Active, {0, 0, 0}, m_group);
    std::shared_ptr<Unit> m_peasant = AddUnit("units/Peasant", TeamPlayer::Active, {1, 0, 0}, m_group);
    std::shared_ptr<SquadGroup> m_far = AddGroup(TeamPlayer::Passive, {20, 0, 0});
    // On the ground the distance is 5, from 3 and 4; with the height of 10 it would be about 11.2.
    std::shared_ptr<SquadGroup> m_near = AddGroup(TeamPlayer::Passive, {3, 10, 4});
};

TEST_F(GroupMethodsTest, FindsTeamHeroAndPositionOfASquad)
{
    // The entry text holds the word there, not a place. It must not be followed to the entry of
    // that name, so SaveDistance stores nothing for it.
    const auto context = Context({{"foes", m_near}, {"there", glm::vec3(3, 10, 0)}, {"text", "there"}});
    // An empty result means that nothing was stored, as for an owner without a team or a squad
    // without units. SaveDistance gives 4 because foes and there differ only in z, by 4.
    const struct
    {
        const char* m_call;
        Ref<Object> m_owner;
        Value m_result;
    } cases[] = {{R"(["GetAgentPos", "result"])", m_peasant, glm::vec3(1, 0, 0)},
                 {R"(["GetTeam", "result"])", m_near, Script::Enumerator(TeamPlayer::Passive)},
                 {R"(["GetTeam", "result"])", m_dwarf, Script::Enumerator(TeamPlayer::Active)},
                 {R"(["GetTeam", "result"])", m_owner, {}},
                 {R"(["GetHero", "result"])", m_peasant, m_dwarf},
                 {R"(["GetHero", "result"])", m_near, {}},
                 {R"(["GetSquadCentroid", "foes", "result"])", m_peasant, glm::vec3(3, 10, 4)},
                 {R"(["GetSquadCentroid", "", "result"])", m_far, glm::vec3(20, 0, 0)},
                 {R"(["GetSquadCentroid", "", "result"])", m_peasant, {}},
                 {R"(["GetNearestFoeGroupPos", "result"])", m_peasant, glm::vec3(3, 10, 4)},
                 {R"(["GetNearestFoeGroupPos", "result"])", m_group, {}},
                 {R"(["SaveDistance", "foes", "there", "result"])", m_peasant, 4.f},
                 {R"(["SaveDistance", "foes", "text", "result"])", m_peasant, {}},
                 {R"(["SaveActiveOrderPosition", "result"])", m_peasant, glm::vec3(0)}};
    for (const auto& [call, owner, result] : cases)
    {
        // The cases share one context, so an earlier result would otherwise pass for that of a
        // call which stores nothing.
        context->Remove("result");
        EXPECT_EQ(Result(call, owner, context).ToText(), result.ToText()) << call;
    }
    // With no foe left the function falls back on the asking unit's position.
    SquadGroup::m_allGroups = {m_group};
    EXPECT_EQ(Result(R"(["GetNearestFoeGroupPos", "result"])", m_peasant), Value(glm::vec3(1, 0, 0))) << "his own place";
}

TEST_F(GroupMethodsTest, ASquadInTheContextStaysCurrent)
{
    const Value units = Result(R"(["GetSquad", "result"])", m_peasant);
    EXPECT_THAT(units.Items(), ElementsAre(Value(m_dwarf), Value(m_peasant)));
    AddUnit("units/Archer", TeamPlayer::Active, {}, m_group);
    // The Value was fetched before the archer joined and is not fetched again, so it follows the
    // group's own list rather than a copy.
    EXPECT_EQ(units.Size(), 3u);
}

TEST_F(GroupMethodsTest, GroupsAreSplitByTheGroundBetweenThem)
{
    const auto context = Context({{"here", glm::vec3(0)}});
    // The two distances add up to 5, exactly where the near squad stands, so the limit itself
    // still counts as near. The far squad at 20 goes to the other list.
    EXPECT_TRUE(Call(R"(["GetGroupsNear", "here", 3, 2, "Passive", "near", "far"])", m_owner, context));
    EXPECT_THAT((*context)["near"].Items(), ElementsAre(Value(m_near))) << "exactly at the sum, and 10 higher";
    EXPECT_THAT((*context)["far"].Items(), ElementsAre(Value(m_far)));
    // The missing place matters only when a result is wanted: without names for the lists the call
    // succeeds, with one it fails.
    EXPECT_TRUE(Call(R"(["GetGroupsNear", "missing", 3, 2, "Passive", "", ""])", m_owner, context));
    EXPECT_FALSE(Call(R"(["GetGroupsNear", "missing", 3, 2, "Passive", "near", ""])", m_owner, context));
}

TEST_F(GroupMethodsTest, UnitsAreChosenByTheirFlagsOrByThoseOfTheirGroup)
{
    m_peasant->AddFlag(UnitFlag::Rooted);
    // The flag is put on the group and not on its units, so the Frozen cases match only by way of
    // the group.
    m_group->AddFlag(UnitFlag::Frozen, false);
    const auto loner = AddUnit("units/Archer", TeamPlayer::Active, {});
    const struct
    {
        // The first boolean chooses between a unit's own flags and those of its group, the second
        // whether the flag must be present or absent. The loner has no group, so he drops out of
        // both group cases, and the 5 drops out of every case.
        const char* m_call;
        Value::List m_kept;
    } cases[] = {{R"(["FilterByTag", "all", false, "Rooted", true, "result"])", {m_peasant}},
                 {R"(["FilterByTag", "all", false, "Rooted", false, "result"])", {m_dwarf, loner}},
                 {R"(["FilterByTag", "all", true, "Frozen", true, "result"])", {m_dwarf, m_peasant, m_group}},
                 {R"(["FilterByTag", "all", true, "Frozen", false, "result"])", {}}};
    for (const auto& [call, kept] : cases)
    {
        // Each case needs a new context, because the function refuses to write over an existing
        // result, as the second call shows.
        const auto context = Context({{"all", Value::List{m_dwarf, m_peasant, loner, m_group, 5}}});
        EXPECT_THAT(Result(call, m_owner, context).Items(), testing::ElementsAreArray(kept)) << call;
        EXPECT_FALSE(Call(call, m_owner, context)) << "the name is taken";
    }
    EXPECT_TRUE(Call(R"(["FilterByTag", "missing", false, "Rooted", true, "result"])", m_owner));
}

TEST_F(GroupMethodsTest, SquadsStandWhereTheyAreTeleported)
{
    const auto archer = AddUnit("units/Archer", TeamPlayer::Passive, {3, 0, 4}, m_near);
    // The list mixes an empty squad, a single unit and a squad with an archer. Only the last moves
    // anybody: the peasant as an entry does not bring his squad along.
    const auto context = Context({{"there", glm::vec3(30, 0, 0)}, {"all", Value::List{m_far, m_peasant, m_near}}});
    // Members need not stand on the exact point, so anything within 2 metres of it counts as
    // arrived.
    const auto isThere = [](const Unit& p_unit) { return glm::distance(p_unit.m_transform->Position(), {30, 0, 0}) < 2; };
    EXPECT_TRUE(Call(R"(["TeleportGroup", "missing"])", m_peasant, context));
    EXPECT_TRUE(Call(R"(["TeleportGroups", "all", "there"])", m_peasant, context));
    EXPECT_TRUE(isThere(*archer));
    EXPECT_FALSE(isThere(*m_dwarf));
    // Here the peasant is the owner, and his whole squad goes with him, the dwarf included.
    EXPECT_TRUE(Call(R"(["TeleportGroup", "there"])", m_peasant, context));
    EXPECT_TRUE(isThere(*m_dwarf) && isThere(*m_peasant));
}

TEST_F(GroupMethodsTest, OnlyTheSquadItselfWalksOnOrders)
{
    const auto context = Context({{"there", glm::vec3(30, 0, 0)}});
    // The call succeeds for a unit but gives no order, and a missing place is likewise no failure.
    // The check after both confirms that no destination was set.
    EXPECT_TRUE(Call(R"(["MoveGroup", "there"])", m_peasant, context));
    EXPECT_TRUE(Call(R"(["MoveGroup", "missing"])", m_group, context));
    EXPECT_FALSE(m_group->m_move->HasDestination());
    EXPECT_TRUE(Call(R"(["MoveGroup", "there"])", m_group, context));
    EXPECT_TRUE(m_group->m_move->HasDestination());
    EXPECT_EQ(Ask(R"(["SquadDestination", "Active", 0, "", 0])", m_owner), "yes");
}

TEST_F(GroupMethodsTest, CapturePointsAreFoundByTheirNumber)
{
    SceneObject& point = SceneObject::Create("Objective");
    point.SetPosition({4, 0, 0});
    point.AddComponent<Objective>().m_id = 3;
    // The new objective gets one frame before it is looked up by its number.
    m_world.Frame(0.01);
    const char* const call = R"(["GetObjectivePosition", "number", "result"])";
    EXPECT_EQ(Result(call, m_owner, Context({{"number", std::int64_t{3}}})), Value(glm::vec3(4, 0, 0)));
    // An unknown number is a failure, whereas a context without the entry is not.
    EXPECT_FALSE(Call(call, m_owner, Context({{"number", 4}})));
    EXPECT_TRUE(Call(call, m_owner)) << "nothing is asked";
}

TEST_F(GroupMethodsTest, SequencesDecorateTheSelectionOfTheirSquad)
{
    // Both squads hang their additions under one object, so its child count is the sum for the
    // two.
    SceneObject& additions = SceneObject::Create("Additions");
    for (const auto& group : {m_near, m_far})
    {
        group->m_selection = group->m_transform->AddComponent<GroupSelection>();
        group->m_selection->m_rootAdditions = additions;
    }
    const auto add = [&](const std::shared_ptr<SquadGroup>& p_group, const char* p_key)
    { EXPECT_TRUE(Call(fmt::format(R"(["AddSelection", "Text", "{}"])", p_key), p_group)); };
    add(m_near, "ring");
    add(m_near, "ring");
    add(m_near, "arrow");
    add(m_far, "ring");
    add(m_group, "ring"); // it has no selection
    // Five calls leave three: the second ring of the near squad is a duplicate, and m_group has
    // nothing to decorate.
    EXPECT_EQ(additions.ChildCount(), 3u);
    // Keys belong to a squad: the near one loses its ring, while its arrow and the far squad's
    // ring remain.
    EXPECT_TRUE(Call(R"(["RemoveSelection", "ring"])", m_near));
    // Removed additions leave the child count only after a frame has run.
    m_world.Frame(0.01);
    EXPECT_EQ(additions.ChildCount(), 2u);
    // The owner here is no squad, yet the additions of both squads go.
    EXPECT_TRUE(Call(R"(["RemoveAllSelections"])", m_owner));
    m_world.Frame(0.01);
    EXPECT_EQ(additions.ChildCount(), 0u);
    // Fails for the peasant, whose squad was given no selection, and works for the near squad,
    // which has one.
    EXPECT_FALSE(Call(R"(["EnableGroupTargetCharge", "", 1, 0.5])", m_peasant));
    EXPECT_TRUE(Call(R"(["EnableGroupTargetCharge", "", 1, 0.5])", m_near));
}
} // namespace
