/*
 * Asks the battle predicates by name and compares their answers, mostly at distances just inside
 * and just outside a limit. Each test sets up objectives, squads or orders, then sends the calls
 * through Ask or Check with m_owner as the owner. The flag at x = 10 is the mark that squads and
 * destinations are measured against. The tests also pin down which unusable arguments count as
 * "no" and which make the call fail, as this differs between the predicates.
 */
#include "sequence/LibraryFixture.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "battle/map/Objective.h"
#include "engine/content/Assets.h"
#include "engine/content/Tags.h"
#include "plan/order/Order.h"

namespace
{
/// A scene with a flag. Tests add capture points and squads.
class BattleConditionsTest : public LibraryFixture
{
public:
    BattleConditionsTest()
    {
        // The tag is defined before an object wears it. The tests show that a tag nobody defined
        // makes a call fail.
        Tags::Define("Flag");
        SceneObject& flag = SceneObject::Create("Flag");
        flag.m_tag = "Flag";
        flag.SetPosition({10, 0, 0});
    }
    void AddObjective(int p_id, ObjectiveOwner p_owner, const glm::vec3& p_place)
    {
        SceneObject& object = SceneObject::Create("Objective");
        object.SetPosition(p_place);
        auto& objective = object.AddComponent<Objective>();
        objective.m_id = p_id;
        objective.m_owner = p_owner;
    }
};

TEST_F(BattleConditionsTest, MoreThanHalfOfThePointsAreAMajority)
{
    using enum ObjectiveOwner;
    // The active side holds 1 of 1, 1 of 2, 2 of 3, 2 of 4 and 3 of 5 points in turn. Exactly half
    // is not enough, so the answer alternates.
    const std::pair<ObjectiveOwner, const char*> points[] = {
        {PlayerActive, "yes"}, {PlayerPassive, "no"}, {PlayerActive, "yes"}, {PlayerPassive, "no"}, {PlayerActive, "yes"}};
    const char* const majority = R"(["ControlPointMajority", "PlayerActive"])";
    // Without any points there is no majority either.
    EXPECT_EQ(Ask(majority, m_owner), "no");
    for (int id = 0; id < 5; ++id)
    {
        AddObjective(id, points[id].first, {100 * id, 0, 0});
        // A frame runs after each new point, before the question is asked.
        m_world.Frame(0.01);
        EXPECT_EQ(Ask(majority, m_owner), points[id].second) << id + 1 << " points";
    }
}

TEST_F(BattleConditionsTest, APointIsNearWhereUnitsCaptureIt)
{
    // The id of 7 is what IsObjectiveNear is expected to store further down.
    AddObjective(7, ObjectiveOwner::PlayerActive, {20, 0, 0});
    m_world.Frame(0.01);
    // From the point at x = 20, "there" is 1 away and counts as near, while "away" is 2 away and
    // does not. "text" holds a string instead of a position.
    const auto context = Context({{"there", glm::vec3(21, 0, 0)}, {"away", glm::vec3(22, 0, 0)}, {"text", "there"}});
    // The last argument is the wanted answer: true asks for near, false for not near. An entry
    // that is missing or no position counts as not near, so "text" with false gives "yes" and the
    // call does not fail.
    Check(m_owner,
          {{R"(["ObjectiveNear", "PlayerActive", "there", true])", "yes"},
           {R"(["ObjectiveNear", "PlayerPassive", "there", true])", "no"},
           {R"(["ObjectiveNear", "PlayerActive", "away", false])", "yes"},
           {R"(["ObjectiveNear", "PlayerActive", "text", false])", "yes"},
           {R"(["ObjectiveNear", "PlayerActive", "missing", true])", "no"},
           {R"(["IsObjectiveNear", "", "point"])", "no"}},
          context);
    // The owner is still 20 away from the point. A "no" must not leave an entry behind.
    EXPECT_FALSE(context->Has("point"));

    // Now the owner is 1 away from the point.
    m_owner.SetPosition({20, 0, 1});
    // The second argument chooses the context: empty for the sequence's own, a name for a shared
    // one. The third is the key for the id found, and it may be empty.
    Check(m_owner,
          {{R"(["IsObjectiveNear", "", ""])", "yes"},
           {R"(["IsObjectiveNear", "", "point"])", "yes"},
           {R"(["IsObjectiveNear", "battle", "point"])", "yes"}},
          context);
    EXPECT_EQ((*context)["point"], Value(7));
    EXPECT_EQ((*SharedContext::GetContext("battle"))["point"], Value(7));
}

TEST_F(BattleConditionsTest, SquadsAreFoundBySideAndNumber)
{
    // This takes number 0, so the passive squad gets 1. A question has to match both side and
    // number.
    AddGroup(TeamPlayer::Active);
    const auto squad = AddGroup(TeamPlayer::Passive)->m_squad;
    // Without an order, questions about it are answered "no" and do not fail. OrderSelected with
    // false is "yes" because nothing is selected. There is no squad 2, so even a range of 99 finds
    // nothing.
    Check(m_owner, {{R"(["OrderDestination", "Passive", 1, "Flag", 2])", "no"},
                    {R"(["OrderTime", "Passive", 1, 0])", "no"},
                    {R"(["SquadSelected", "Passive", 1])", "no"},
                    {R"(["IsAnySquadSelected"])", "no"},
                    {R"(["OrderSelected", false])", "yes"},
                    {R"(["SquadPosition", "Passive", 2, "Flag", 99])", "no"}});
    squad->m_order = std::make_shared<Order>(squad);
    // This is 2 from the flag. The limit itself is excluded: 2.1 gives "yes" and 2 gives "no".
    squad->m_order->m_destination = {8, 0, 0};
    // A time of 30 satisfies a question for 30 but not one for 31.
    squad->m_order->m_timer->m_triggerTime = 30;
    Squad::SetSelected(squad);
    Order::SetSelected(squad->m_order);
    // A misspelt tag fails, while a wrong side or number is just "no".
    Check(m_owner, {{R"(["OrderDestination", "Passive", 1, "Flag", 2.1])", "yes"},
                    {R"(["OrderDestination", "Passive", 1, "Flag", 2])", "no"},
                    {R"(["OrderDestination", "Passive", 1, "Flagg", 2])", "failed"},
                    {R"(["OrderDestination", "Active", 1, "Flag", 9])", "no"},
                    {R"(["OrderDestination", "Passive", 2, "Flag", 9])", "no"},
                    {R"(["OrderTime", "Passive", 1, 30])", "yes"},
                    {R"(["OrderTime", "Passive", 1, 31])", "no"},
                    {R"(["SquadSelected", "Passive", 1])", "yes"},
                    {R"(["SquadSelected", "Passive", 0])", "no"},
                    {R"(["IsAnySquadSelected"])", "yes"},
                    {R"(["OrderSelected", true])", "yes"}});
}

TEST_F(BattleConditionsTest, GroupsAreMeasuredFromTheirCentre)
{
    const auto group = AddGroup(TeamPlayer::Active);
    // The group stays at the origin, 10 from the flag, but its destination is only 1 from it.
    // SquadPosition and SquadDestination thus need different limits.
    group->m_move->SetDestination({9, 0, 0}, false);
    // (3, 4, 0) is 5 from the group's place, a whole number that "Equal" can test.
    const auto context = Context({{"squad", group}, {"there", glm::vec3(3, 4, 0)}, {"limit", 6.f}, {"text", "there"}});
    // The last argument of Distance names an entry that replaces the number: 5 is less than the
    // limit of 6, though not less than the 0 written in the call. Entries that are missing or of
    // the wrong kind fail here, unlike in ObjectiveNear. An empty tag in SquadDestination is only
    // a "no".
    Check(m_owner,
          {{R"(["Distance", "squad", "there", "Equal", 5, ""])", "yes"},
           {R"(["Distance", "squad", "there", "Less", 0, "limit"])", "yes"},
           {R"(["Distance", "squad", "text", "Less", 9, ""])", "failed"},
           {R"(["Distance", "squad", "there", "Less", 9, "missing"])", "failed"},
           {R"(["Distance", "", "there", "Less", 9, ""])", "failed"},
           {R"(["SquadPosition", "Active", 0, "Flag", 10])", "no"},
           {R"(["SquadPosition", "Active", 0, "Flag", 10.1])", "yes"},
           {R"(["SquadDestination", "Active", 0, "Flag", 1.1])", "yes"},
           {R"(["SquadDestination", "Active", 0, "", 0])", "no"}},
          context);
}

TEST_F(BattleConditionsTest, TheAttackArmyIsSearchedForAHeroWithHisTroops)
{
    // This is not the army that AddGroup fills. The predicate looks at the active army of the
    // current user, so it has to be set there.
    const auto army = std::make_shared<Army>("");
    Session::UserCurrent()->SetActiveArmy(army);
    const auto squad = army->AddSquad(TeamPlayer::Active, 0);
    squad->m_hero = Assets::Load<UnitData>("units/Dwarf");
    squad->SetUnitType(Assets::Load<UnitData>("units/Archer"));
    // An empty kind of troops accepts whatever the hero leads, but an empty hero matches nobody,
    // even with the right troops.
    Check(m_owner, {{R"(["ActiveArmyHasSquad", "units/Dwarf", ""])", "yes"},
                    {R"(["ActiveArmyHasSquad", "units/Dwarf", "units/Archer"])", "yes"},
                    {R"(["ActiveArmyHasSquad", "units/Dwarf", "units/Peasant"])", "no"},
                    {R"(["ActiveArmyHasSquad", "", "units/Archer"])", "no"}});
}
} // namespace
