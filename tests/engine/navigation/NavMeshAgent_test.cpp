/*
 * Checks that agents follow their paths, arrive, rest, give way to each other and report their
 * state. A test builds a NavigationMap, places agents on it, gives orders through SetDestination
 * or SetPath and lets time pass with Run or Frame. It then compares positions, RemainingDistance
 * and Velocity with values that follow from the layout. The ground is centred on the origin, so a
 * side of 20 ends at 10.
 */
#include "engine/navigation/NavMeshAgent.h"

#include "NavigationMap.h"
#include "engine/navigation/NavMesh.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>
#include <limits>

namespace
{
TEST(NavMeshAgent, ArrivesExactlyWhateverItsRadiusAndFrames)
{
    for (const float radius : {0.0f, 0.3f})
        for (const float frame : {0.007f, 1 / 60.0f, 0.25f})
        {
            NavigationMap map(20);
            // The wall lies across the straight way of about 10.3 m, so the agent also has to turn
            // corners. The exact comparisons below demand that the last step ends on the goal,
            // even with frames of 0.25 s that could carry the agent past it.
            map.Wall({0, 1, 0}, {4, 2, 1});
            auto& agent = map.Agent({0, 0, -4}, radius);
            const glm::vec3 goal(1.37f, 0, 6.21f);
            ASSERT_TRUE(agent.SetDestination(goal));
            EXPECT_GT(agent.RemainingDistance(), 10);
            map.Run(6, frame);
            EXPECT_EQ(agent.RemainingDistance(), 0) << radius << " " << frame;
            EXPECT_EQ(agent.Owner().Position(), goal) << radius << " " << frame;
            EXPECT_EQ(agent.Velocity(), glm::vec3(0));
            EXPECT_TRUE(agent.HasPath());
        }
}

/// Scripted travellers are at full speed at once and follow a given path.
TEST(NavMeshAgent, FollowsACalculatedPathAtItsSpeed)
{
    NavigationMap map(20);
    auto& agent = map.Agent({-5, 0, 0}, 0);
    agent.m_speed = 2;
    // With no time lost to speeding up, 2.5 s at speed 2 make 5 m, from x = -5 to 0.
    agent.m_acceleration = std::numeric_limits<float>::max();
    agent.m_angularSpeed = 360;
    agent.m_avoidance = agent.m_autoRepath = false;
    EXPECT_TRUE(agent.Warp({-5, 0, 0}));
    EXPECT_EQ(agent.RemainingDistance(), 0) << "it stands where it is wanted";

    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath(agent.Owner().Position(), {5, 0, 0}, NavMesh::kAllAreas, path));
    ASSERT_TRUE(agent.SetPath(path));
    map.Run(2.5f);
    EXPECT_NEAR(agent.Owner().Position().x, 0, 0.01f);
    EXPECT_NEAR(agent.RemainingDistance(), 5, 0.01f);
    EXPECT_NEAR(agent.Owner().Forward().x, 1, 1e-4f) << "it looks where it goes";
    // 5.2 m would be possible in this time, but only 5 are left, and the agent must not overshoot.
    map.Run(2.6f);
    EXPECT_EQ(agent.RemainingDistance(), 0);
    EXPECT_EQ(agent.Owner().Position(), glm::vec3(5, 0, 0));

    // An empty path is refused and also takes away the old one.
    EXPECT_FALSE(agent.SetPath(NavMeshPath()));
    EXPECT_FALSE(agent.HasPath());
    EXPECT_EQ(agent.RemainingDistance(), 0);
}

/// The mesh consists of square tiles. From a corner, the path to a neighbouring tile could lead through the diagonally opposite one.
TEST(NavMeshAgent, LeavesTheCornerOfFourSquaresInEveryDirection)
{
    NavigationMap map(80);
    for (const glm::vec3& goal : {glm::vec3(4, 0, 0), {-4, 0, 0}, {0, 0, 4}, {0, 0, -4}, {4, 0, 4}, {-4, 0, 4}})
    {
        auto& agent = map.Agent({0, 0, 0}, 0);
        ASSERT_TRUE(agent.SetDestination(goal));
        map.Run(3);
        EXPECT_LT(glm::distance(agent.Owner().Position(), goal), 0.1f) << goal.x << " " << goal.z;
    }
}

TEST(NavMeshAgent, RestsWithinItsStoppingDistance)
{
    NavigationMap map(20);
    auto& agent = map.Agent({-5, 0, 0});
    agent.m_stoppingDistance = 1.5f;
    agent.SetDestination({5, 0, 0});
    map.Run(5);
    EXPECT_LE(agent.RemainingDistance(), 1.5f);
    EXPECT_GT(agent.RemainingDistance(), 0.8f);
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
    // A smaller distance must set the resting agent going again without a new order.
    agent.m_stoppingDistance = 0.25f;
    map.Run(1);
    EXPECT_LE(agent.RemainingDistance(), 0.25f);
}

TEST(NavMeshAgent, WithoutSpeedItStopsAlsoWhenItWasAboutToRest)
{
    NavigationMap map(20);
    auto& agent = map.Agent({-5, 0, 0});
    agent.m_stoppingDistance = 0.5f;
    agent.SetDestination({5, 0, 0});
    map.Run(1);
    agent.SetDestination(agent.Owner().Position() - glm::vec3(0.3f, 0, 0)); // just behind it
    map.Run(0.02f);
    // The goal 0.3 m behind is already within the stopping distance of 0.5, and just one frame has
    // passed since the order. The agent may still be slowing down from its walk, and a speed of 0
    // must not keep it from coming to a halt.
    agent.m_speed = 0;
    const glm::vec3 place = agent.Owner().Position();
    map.Run(2);
    EXPECT_LT(glm::distance(agent.Owner().Position(), place), 0.5f);
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
}

TEST(NavMeshAgent, HasStillArrivedWhenOthersPushIt)
{
    NavigationMap map(20);
    auto& agent = map.Agent({-3, 0, 0}, 0.5f);
    agent.m_stoppingDistance = 0.5f;
    agent.SetDestination({0, 0, 0});
    map.Run(3);
    const glm::vec3 rested = agent.Owner().Position();
    // Two radii of 0.5 need 1 m, but the newcomer stands 0.7 m away, so they overlap by 0.3. A
    // lower number is the higher rank, so the resting agent yields towards negative x, away from
    // its goal. It must count as arrived even if that takes it beyond 0.5.
    map.Agent(rested + glm::vec3(0.7f, 0, 0), 0.5f).m_avoidancePriority = 1;
    map.Run(1);
    EXPECT_LT(agent.Owner().Position().x, rested.x - 0.2f);
    EXPECT_LE(agent.RemainingDistance(), 0.5f);
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));

    ASSERT_TRUE(agent.SetDestination({-5, 0, 0}));
    EXPECT_GT(agent.RemainingDistance(), 4) << "a new order counts anew";
}

TEST(NavMeshAgent, StopsResumesAndWarps)
{
    NavigationMap map(20);
    auto& agent = map.Agent({-5, 0, 0});
    agent.SetDestination({5, 0, 0});
    map.Run(1);
    agent.Stop();
    map.Run(0.5f);
    const float where = agent.Owner().Position().x;
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
    map.Run(0.5f);
    EXPECT_EQ(agent.Owner().Position().x, where);
    // The destination was kept during the stop, so no new order is needed.
    agent.Resume();
    map.Run(0.5f);
    EXPECT_GT(agent.Owner().Position().x, where + 1);

    // Warp keeps the given height of 0.01 and drops the path. A place off the mesh is refused and
    // leaves the agent where it was.
    EXPECT_TRUE(agent.Warp({3.3f, 0.01f, 3.3f}));
    EXPECT_FALSE(agent.HasPath());
    map.Run(0.5f);
    EXPECT_EQ(agent.Owner().Position(), glm::vec3(3.3f, 0.01f, 3.3f)) << "exactly where it was put";
    EXPECT_FALSE(agent.Warp({50, 0, 0}));
    EXPECT_EQ(agent.Owner().Position().x, 3.3f);
}

TEST(NavMeshAgent, IsOffTheMeshWhenOutsideOrDisabled)
{
    NavigationMap map(20);
    auto& agent = map.Agent({50, 0, 0});
    EXPECT_FALSE(agent.IsOnNavMesh());
    EXPECT_FALSE(agent.SetDestination({0, 0, 0}));
    EXPECT_EQ(agent.RemainingDistance(), std::numeric_limits<float>::infinity());

    agent.Owner().SetPosition({0, 0, 0}); // moved onto the mesh
    EXPECT_TRUE(agent.SetDestination({5, 0, 0}));
    // The destination was accepted, yet a disabled agent neither moves nor counts as being on the
    // mesh.
    agent.SetEnabled(false);
    map.Run(0.5f);
    EXPECT_EQ(agent.Owner().Position(), glm::vec3(0));
    EXPECT_FALSE(agent.IsOnNavMesh());
}

TEST(NavMeshAgent, TakesAnotherWayWhenItsOwnCloses)
{
    NavigationMap map(20);
    map.Wall({-3, 1, 0}, {4, 2, 1});
    map.Wall({3, 1, 0}, {4, 2, 1});
    auto& agent = map.Agent({0, 0, -6});
    agent.SetDestination({0, 0, 6});
    EXPECT_NEAR(agent.RemainingDistance(), 12, 0.1f);
    SceneObject& gate = SceneObject::Create("gate");
    // The walls leave a gap from x = -1 to 1, which the gate's width of 3 closes. The way around
    // an outer end is at least 2 * hypot(5, 5.5) + 1, about 15.9 m, and the longer distance is
    // reported before another frame has run.
    gate.AddComponent<NavMeshObstacle>().m_size = {3, 2, 1};
    EXPECT_GT(agent.RemainingDistance(), 14);
    map.Run(8);
    EXPECT_EQ(agent.Owner().Position(), glm::vec3(0, 0, 6));
}

TEST(NavMeshAgent, TheLessImportantGivesWay)
{
    NavigationMap map(20);
    auto& general = map.Agent({-5, 0, 0});
    auto& recruit = map.Agent({5, 0, 0.05f});
    general.m_avoidancePriority = 3;
    recruit.m_avoidancePriority = 6;
    general.SetDestination({5, 0, 0});
    recruit.SetDestination({-5, 0, 0});
    float generalAside = 0, recruitAside = 0, nearest = 10;
    for (int i = 0; i < 250; ++i)
    {
        map.m_world.Frame(0.02);
        generalAside = std::max(generalAside, std::abs(general.Owner().Position().z));
        recruitAside = std::max(recruitAside, std::abs(recruit.Owner().Position().z));
        nearest = std::min(nearest, glm::distance(general.Owner().Position(), recruit.Owner().Position()));
    }
    // The general with the lower number keeps its line and only the recruit steps aside. Two radii
    // of 0.3 touch at 0.6, so a limit of 0.5 tolerates a slight squeeze.
    EXPECT_LT(generalAside, 0.01f);
    EXPECT_GT(recruitAside, 0.3f);
    EXPECT_GT(nearest, 0.5f);
    EXPECT_EQ(general.RemainingDistance(), 0);
    EXPECT_EQ(recruit.RemainingDistance(), 0);
}

/// Two crowds must walk through each other around some houses. Returns the places of all agents at the end.
std::vector<glm::vec3> Battle()
{
    NavigationMap map(40);
    for (int i = 0; i < 5; ++i)
        map.Wall({static_cast<float>(i) * 7 - 14, 1, 0}, {3, 2, 3});
    std::vector<NavMeshAgent*> agents;
    for (int i = 0; i < 60; ++i)
    {
        // Even and odd agents start on opposite sides, 30 each, in rows 10 to 15 m from the line
        // of houses.
        const float side = i % 2 ? 1.0f : -1.0f;
        agents.push_back(&map.Agent({static_cast<float>(i % 10) * 1.2f - 6, 0, side * (10 + static_cast<float>(i / 10))}));
        agents.back()->m_avoidancePriority = i % 3;
    }
    for (NavMeshAgent* agent : agents)
    {
        const glm::vec3 from = agent->Owner().Position();
        agent->SetDestination({from.x, 0, -from.z});
    }
    map.Run(15);
    std::vector<glm::vec3> places;
    int arrived = 0, inside = 0;
    for (NavMeshAgent* agent : agents)
    {
        // Only the agents before this one are in places, so each pair is compared once. Bodies
        // touch at 0.6, so 0.4 allows for some squeezing in the crowd.
        for (const glm::vec3& other : places)
            inside += glm::distance(other, agent->Owner().Position()) < 0.4f;
        places.push_back(agent->Owner().Position());
        arrived += agent->RemainingDistance() < 1;
    }
    EXPECT_EQ(arrived, 60);
    EXPECT_EQ(inside, 0);
    return places;
}

TEST(NavMeshAgent, CrowdsArriveAndTheSameOrdersGiveTheSameBattle)
{
    const auto first = Battle();
    // The comparison is exact, so nothing in a battle may depend on what differs between two runs,
    // such as memory addresses or the clock.
    EXPECT_EQ(Battle(), first);
}
} // namespace
