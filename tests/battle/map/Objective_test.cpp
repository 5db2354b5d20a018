// Capture points, which a side takes by standing there alone, and areas that notice units.
#include "battle/flow/FlowFixture.h"
#include "battle/map/AreaDetection.h"
#include "battle/map/ObjectivesDisplay.h"
#include "core/event/NotificationCenter.h"

// Starts a battle with an attacker, who is first in Unit::m_allUnits, and a defender, who is
// second. The tests rely on that order.
class ObjectiveTest : public FlowFixture
{
public:
    ObjectiveTest()
    {
        Open();
        m_battle->StartBattle();
    }
    /// Puts both units at these distances from the first point, and returns its owner.
    ObjectiveOwner OwnerWith(float p_attacker, float p_defender)
    {
        // The first point is at the origin, with the attacker on one side of it and the defender
        // on the other, so the coordinates are the distances.
        Unit::m_allUnits[0]->m_transform->SetPosition({0, 0, -p_attacker});
        Unit::m_allUnits[1]->m_transform->SetPosition({0, 0, p_defender});
        Run(2 * kFrame);
        return Objective::m_allObjectives[0]->m_owner;
    }
};

TEST_F(ObjectiveTest, BelongsToTheSideThatStandsThereAlone)
{
    using enum ObjectiveOwner;
    const auto updates = Counter<ObjectiveUpdateEvent>::Make();
    // The reach is 2 metres, and the limit itself is outside: 2 doesn't count, 1.99 does.
    EXPECT_EQ(OwnerWith(2, 50), PlayerPassive) << "just out of reach";
    EXPECT_EQ(OwnerWith(1.99f, 1), PlayerPassive) << "both are there";
    EXPECT_EQ(OwnerWith(1.99f, 50), PlayerActive);
    // A point that both sides hold, or that only a unit unable to capture stands on, keeps its
    // last owner.
    EXPECT_EQ(OwnerWith(1, 1), PlayerActive);
    Unit::m_allUnits[1]->AddFlag(UnitFlag::UnableToCapture);
    EXPECT_EQ(OwnerWith(50, 1), PlayerActive);
    Unit::m_allUnits[1]->RemoveFlag(UnitFlag::UnableToCapture);
    EXPECT_EQ(OwnerWith(50, 1), PlayerPassive);
    // Six placements, but only two changes of owner, and only those are published.
    EXPECT_EQ(updates->Take(), 2);
    EXPECT_EQ(Objective::Near({10, 0, 1.5f}), Objective::m_allObjectives[1].Get());
    EXPECT_EQ(Objective::Near({5, 0, 0}), nullptr);
}

TEST_F(ObjectiveTest, StaysAsItIsAfterTheEnd)
{
    BattleSystem::SetStatus(BattleStatus::ActiveWin);
    // UpdateOwner is ignored once the battle is won, while SetOwner below still changes the point
    // directly.
    Objective::UpdateOwner(0, ObjectiveOwner::PlayerActive);
    EXPECT_EQ(Objective::NbObjective(ObjectiveOwner::PlayerActive), 0);
    Objective::m_allObjectives[0]->SetOwner(ObjectiveOwner::PlayerActive, true);
    EXPECT_EQ(Objective::NbObjective(ObjectiveOwner::PlayerActive), 1);
}

/// The shield of the side that has lost the lead breaks with this notification.
TEST_F(ObjectiveTest, TellsWhenTheLeadChanges)
{
    class Listener : public Object
    {
    public:
        void Hear(const Quorvel::Notification&) { ++m_count; }
        int m_count = 0;
    };
    const auto listener = std::make_shared<Listener>();
    Quorvel::NotificationCenter::AddObserver("ChangeWinningSide", Quorvel::Observe<&Listener::Hear>(listener.get()));
    // The row of points sends the notification, so it must exist and have run a frame before the
    // first change.
    SceneObject::Create("Row").AddComponent<ObjectivesDisplay>();
    m_world.Frame(kFrame);
    using enum ObjectiveOwner;
    // The defenders begin with all three points. The attackers' count goes 1, 2, 3 and then 2, 1,
    // 0, so the lead changes at their second capture and again when they drop from 2 to 1.
    std::vector<int> changes;
    // The first pair is written out because the type of the list is taken from it. The others
    // follow in plain braces.
    for (const auto& [point, owner] :
         {std::pair(0, PlayerActive), {1, PlayerActive}, {2, PlayerActive}, {0, PlayerPassive}, {1, PlayerPassive}, {2, PlayerPassive}})
    {
        Objective::UpdateOwner(point, owner);
        // Reads the count and sets it back to 0, so each entry covers one change of owner.
        changes.push_back(std::exchange(listener->m_count, 0));
    }
    EXPECT_THAT(changes, testing::ElementsAre(0, 1, 0, 0, 1, 0));
}

TEST_F(ObjectiveTest, ADetectionAreaNoticesTheFirstUnitItSeesOnce)
{
    const auto events = Counter<AreaDetectionEvent>::Make();
    auto& area = SceneObject::Create("Trap").AddComponent<AreaDetection>();
    area.m_radius = 3;
    area.m_detectInvisibility = false;
    // Refers to the unit and not to its place in the list, so adding a squad below doesn't disturb
    // it.
    Unit& attacker = *Unit::m_allUnits[0];
    AddSquad(TeamPlayer::Active, {0, 0, -50}); // else the battle ends with the attacker
    // He must be hidden before OwnerWith puts him within the radius of 3 and runs frames, or he
    // would be noticed at once.
    attacker.AddFlag(UnitFlag::Invisibility);
    OwnerWith(1, 1);
    EXPECT_EQ(events->m_events.size(), 0u) << "a hidden attacker and a friend";
    // Both flags change between two frames, so the area doesn't get to see him visible and alive
    // yet.
    attacker.RemoveFlag(UnitFlag::Invisibility);
    attacker.AddFlag(UnitFlag::Dead);
    Run(1);
    EXPECT_EQ(events->m_events.size(), 0u) << "a body";
    attacker.RemoveFlag(UnitFlag::Dead);
    Run(1);
    // One event after a whole second within the area: he isn't reported again in each frame.
    ASSERT_EQ(events->m_events.size(), 1u);
    EXPECT_EQ(events->m_events[0].m_unit.get(), &attacker);
}
