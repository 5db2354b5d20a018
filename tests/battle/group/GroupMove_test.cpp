/*
 * Tests how squads move as a whole: the slots of a formation, marches over open and blocked
 * ground, orders with a waypoint, teleports, and the room that idle squads leave each other. A
 * typical test puts squads on the flat field with AddSquad, which adds a hero to the given number
 * of troops, lets the world run for 0.3 seconds and then gives the order. Results come from the
 * group's m_move, as centroid and destination, or are measured from the units with Spread and
 * TimeToGather.
 */
#include "battle/group/GroupMove.h"

#include "battle/group/GroupFixture.h"
#include "engine/content/Assets.h"
#include "plan/order/Order.h"

#include <algorithm>

namespace
{
class GroupMoveTest : public GroupFixture
{
};

// --- Formation ---

TEST_F(GroupMoveTest, AFormationIsRingsAroundItsMiddle)
{
    // Ten slots are one in the middle and nine around it at a radius of 1, so 360 / 9 = 40 degrees
    // apart. Slot 1 is at 0 degrees and slot 2 at 40.
    const auto ten = GroupMove::Formation(10);
    ASSERT_EQ(ten.size(), 10u);
    EXPECT_LT(glm::length(ten[0]), 0.001f) << "a ring of nine is balanced";
    EXPECT_LT(glm::distance(ten[2], {std::cos(glm::radians(40.0f)), 0, std::sin(glm::radians(40.0f))}), 0.001f);

    const auto twenty = GroupMove::Formation(20);
    ASSERT_EQ(twenty.size(), 20u);
    // Slots 1 to 12 fill the first ring, so slot 13 opens the second one at a radius of 1.5. These
    // checks measure from slot 0 and not from the origin, so they hold wherever the middle of the
    // whole formation lies.
    EXPECT_NEAR(glm::distance(twenty[0], twenty[12]), 1, 0.001f);
    EXPECT_NEAR(glm::distance(twenty[0], twenty[13]), 1.5f, 0.001f) << "the second ring, from 25 degrees";
    EXPECT_LT(glm::distance(twenty[13] - twenty[0], 1.5f * glm::vec3(std::cos(glm::radians(25.0f)), 0, std::sin(glm::radians(25.0f)))),
              0.001f);

    EXPECT_EQ(GroupMove::OffsetPos(0, 1), glm::vec3(0));
}

TEST_F(GroupMoveTest, PointsNearTheEdgeOfTheMeshMoveInwards)
{
    // The squad is here only for its m_move: the points that are tested have nothing to do with
    // where it stands.
    const auto group = AddSquad({0, 0, 0}, 1);
    const auto offset = [&](const glm::vec3& p_point) { return group->m_move->OffsetFromNavMesh(p_point, 0); };
    EXPECT_EQ(offset({0, 0, 0}), glm::vec3(0));
    // Half a metre further out than 39 the mesh is about to end in x, so the point is pushed back
    // by about one metre along x alone. In the corner below, z has to give way as well.
    const glm::vec3 fromEdge = offset({39.5f, 0, 3});
    EXPECT_NEAR(fromEdge.x, -1, 0.1f);
    EXPECT_NEAR(fromEdge.z, 0, 0.1f);
    EXPECT_LT(offset({39.5f, 0, 39.5f}).z, -0.5f) << "out of a corner";
}

// --- The march ---

TEST_F(GroupMoveTest, TwoSquadsMarchOverOpenGroundInFormation)
{
    const std::vector groups{AddSquad({-8, 0, -20}, 10), AddSquad({8, 0, -20}, 10)};
    // Each squad of eleven has 30 metres to go straight ahead, side by side with the other.
    const std::vector<glm::vec3> places{{-8, 0, 10}, {8, 0, 10}};
    Run(0.3);
    for (std::size_t i = 0; i < groups.size(); ++i)
        groups[i]->MoveTo(places[i], MoveType::Player);
    EXPECT_TRUE(groups[0]->m_move->HasDestination());

    for (int second = 0; second < 8; ++second)
    {
        // The spread is taken around the squad's own centroid once a second, so it shows a squad
        // that strings out on the way even if it gathers again at the end.
        Run(1);
        for (const auto& group : groups)
            EXPECT_LT(Spread(*group, group->m_move->Centroid()), 4) << "after " << second + 1 << " seconds";
    }
    // TimeToGather returns its limit when the squads never gather, so being below 20 means that
    // both were at their places in the same frame.
    EXPECT_LT(TimeToGather(groups, places, 2.5f, 20), 20);
    // Being within 2.5 metres can come before the march is over, hence one more second before the
    // destination must be gone.
    Run(1);
    EXPECT_FALSE(groups[0]->m_move->HasDestination());
    EXPECT_LT(glm::distance(groups[0]->m_move->LastDestination(), places[0]), 0.5f) << "its new home";
}

TEST_F(GroupMoveTest, TwoSquadsPassANarrowGateWithoutAJam)
{
    // Each wall is 40 wide around x = 21.3 or -21.3, so they end at 1.3 and -1.3. That leaves a
    // gate of 2.6 metres for 26 units.
    AddWall({-21.3f, 0, 0}, {40, 2, 3});
    AddWall({21.3f, 0, 0}, {40, 2, 3});
    const std::vector groups{AddSquad({-6, 0, -14}, 12), AddSquad({6, 0, -14}, 12)};
    const std::vector<glm::vec3> places{{-6, 0, 12}, {6, 0, 12}};
    Run(0.3);
    // Both squads set out in the same frame and from the same distance, so they meet at the gate.
    // The limit of 60 is twice what is allowed, so that a failure still tells how long they took.
    for (std::size_t i = 0; i < groups.size(); ++i)
        groups[i]->MoveTo(places[i], MoveType::Player);
    // Alone, a squad takes 18 seconds.
    EXPECT_LT(TimeToGather(groups, places, 3, 60), 30);
}

TEST_F(GroupMoveTest, ASquadThatIsSentToTheEndOfTheLandArrives)
{
    const auto group = AddSquad({30, 0, 30}, 8);
    Run(0.3);
    // The target is beyond the edge, which lies close to 39.5, so nobody can stand on it. Only the
    // end of the march is checked, not where the squad stops.
    group->MoveTo({45, 0, 45}, MoveType::Player);
    Run(12);
    EXPECT_FALSE(group->m_move->HasDestination()) << "it would never be free for anything else";
}

TEST_F(GroupMoveTest, TheLastSoldierOfASquadArrives)
{
    constexpr int kTroops = 15;
    const auto group = AddSquad({0, 0, -10}, kTroops);
    Run(0.3);
    group->MoveTo({0, 0, 4}, MoveType::Player);
    Run(2);
    // The hero counts too, hence one slot more than there are troops. The squad marches towards
    // greater z, so the slot with the least z is the rear one, and its index picks the unit.
    const auto slots = GroupMove::Formation(kTroops + 1);
    const auto last = std::ranges::min_element(slots, {}, &glm::vec3::z) - slots.begin(); // the slot at the rear
    // The loop goes over this list of its own while RemoveUnit shrinks the group.
    const auto units = group->Units();
    for (const auto& unit : units)
        if (unit != units[static_cast<std::size_t>(last)])
            group->RemoveUnit(unit, false);
    Run(12);
    EXPECT_FALSE(group->m_move->HasDestination()) << "he would be on the march for ever";
}

// --- Orders ---

TEST_F(GroupMoveTest, ASquadPausesAtItsWaypointUntilItsOrderIsDueAgain)
{
    const auto group = AddSquad({0, 0, 0}, 3);
    const auto& squad = group->m_squad;
    // The first call sets the goal, the second one, with true, the waypoint on the way to it.
    squad->SetOrder({10, 0, 0}, false);
    squad->SetOrder({4, 0, 0}, true);
    squad->m_order->m_timerWaypoint->m_triggerTime = 7;
    squad->m_order->m_timer->m_triggerTime = 35;
    Run(0.3);
    squad->ExecuteOrder();
    // The order counts as done as soon as it is executed. On reaching the waypoint it is opened
    // again, and its timer then holds the end of the pause, 0 + 7, in place of the planned 35.
    EXPECT_TRUE(squad->m_order->m_done);
    Run(8);
    EXPECT_FALSE(squad->m_order->m_done);
    EXPECT_TRUE(squad->m_order->m_doneWaypoint);
    EXPECT_EQ(squad->m_order->m_timer->m_triggerTime, 7) << "no clock runs here: 0 and the pause";
    EXPECT_FALSE(group->m_move->HasDestination());
    EXPECT_LT(glm::distance(group->m_move->Centroid(), {4, 0, 0}), 1.6f);

    squad->ExecuteOrder();
    Run(8);
    EXPECT_LT(glm::distance(group->m_move->Centroid(), {10, 0, 0}), 1);
    squad->m_order->Reset();
    EXPECT_EQ(squad->m_order->m_timer->m_triggerTime, 35) << "as planned";
}

TEST_F(GroupMoveTest, ATeleportedSquadStandsCloseTogether)
{
    const auto group = AddSquad({-10, 0, 0}, 8);
    Run(0.3);
    group->m_move->SetTeleportationOrder({15, 0, 5});
    // No frame has run since the teleport: the units are moved within the call itself. Later they
    // take up their formation, where nine units need a ring of radius 1, hence the wider limit of
    // 2.
    EXPECT_LT(Spread(*group, {15, 0, 5}), 0.5f);
    Run(4);
    EXPECT_LT(glm::distance(group->m_move->LastDestination(), {15, 0, 5}), 0.5f);
    EXPECT_LT(Spread(*group, {15, 0, 5}), 2);
}

TEST_F(GroupMoveTest, ATeleportedSquadGoesOnOnlyWithAnUnfinishedOrder)
{
    constexpr glm::vec3 kPost(-4, 0, 0), kOrb(15, 0, 5);
    const auto group = AddSquad({-10, 0, 0}, 3);
    Run(0.3);
    group->MoveTo(kPost, MoveType::Player);
    Run(1);
    group->m_move->SetTeleportationOrder(kOrb);
    // Stops in the first frame without a destination, so the centroid is read just as the march
    // ends. The squad had not yet reached kPost when it was teleported, so it walks back there.
    for (int i = 0; i < 1000 && group->m_move->HasDestination(); ++i)
        Run(kFrame);
    EXPECT_LT(glm::distance(group->m_move->Centroid(), kPost), UnitMove::RangePathReached);
    // Now the order to kPost is finished, and the same teleport makes kOrb the destination itself.
    group->m_move->SetTeleportationOrder(kOrb);
    EXPECT_LT(glm::distance(group->m_move->CurrentDestination(), kOrb), 0.5f) << "nobody calls it back";
}

TEST_F(GroupMoveTest, IdleSquadsMakeRoomForEachOther)
{
    // Twenty units stand around two places only 2 metres apart, and each squad is then sent to the
    // place where it already is.
    const auto older = AddSquad({0, 0, 0}, 9), newer = AddSquad({2, 0, 0}, 9);
    Run(0.3);
    older->MoveTo({0, 0, 0}, MoveType::Player);
    newer->MoveTo({2, 0, 0}, MoveType::Player);
    Run(8);
    EXPECT_GT(glm::distance(older->m_move->Centroid(), newer->m_move->Centroid()), 5);
    int marching = 0;
    for (int frame = 0; frame < 50; ++frame)
    {
        m_world.Frame(kFrame);
        // A bool adds 0 or 1, so this counts the frames in which the older squad is on the march.
        marching += older->m_move->HasDestination();
    }
    EXPECT_LT(marching, 5) << "then they rest: only their AI calls them to their post once a second";
}

TEST_F(GroupMoveTest, SixFullSquadsStandSideBySideWhereTheyWereSent)
{
    // Spacing depends on these four values, so they are taken from the game's content. The rest of
    // m_data stays as the fixture made it.
    const auto content = Assets::Load<GlobalData>("GlobalData");
    m_data->m_deployGroupSeparationCoef = content->m_deployGroupSeparationCoef;
    m_data->m_groupRadiusMax = content->m_groupRadiusMax;
    m_data->m_groupRadiusCoefLate = content->m_groupRadiusCoefLate;
    m_data->m_groupRadiusElasticity = content->m_groupRadiusElasticity;
    std::vector<std::shared_ptr<SquadGroup>> groups;
    // Three places to a row, 4.2 metres apart: index 4 gives 4 % 3 = 1 and 4 / 3 = 1, so (4.2, 0,
    // 4.2).
    const auto place = [](int p_index) { return glm::vec3(p_index % 3 * 4.2f, 0, p_index / 3 * 4.2f); };
    for (int i = 0; i < 6; ++i)
        groups.push_back(AddSquad(place(i) + glm::vec3(0, 0, -15), 9));
    Run(0.3);
    for (int i = 0; i < 6; ++i)
        groups[static_cast<std::size_t>(i)]->MoveTo(place(i), MoveType::Player);
    Run(20);
    for (int i = 0; i < 6; ++i)
        EXPECT_LT(glm::distance(groups[static_cast<std::size_t>(i)]->m_move->Centroid(), place(i)), 0.8f) << i;
}

TEST_F(GroupMoveTest, ASingleLateSoldierIsTheCentreOfTheGroup)
{
    // Away from the origin on purpose: a centroid that falls back to zero would be about 17 metres
    // off.
    const auto group = AddSquad({12, 0, 12}, 1);
    Run(0.1);
    const auto hero = group->m_hero.Lock();
    // The hero stands first, so the last unit is the troop. Once the hero is removed, no unit is
    // left that isn't late.
    group->m_units.back()->m_move->Late = true;
    group->RemoveUnit(hero, false);
    group->m_move->UpdateCentroid();
    EXPECT_LT(glm::distance(group->m_move->Centroid(), {12, 0, 12}), 2) << "not the middle of the map";
}
} // namespace
