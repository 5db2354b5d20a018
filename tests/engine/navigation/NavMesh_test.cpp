/*
 * Checks the queries of NavMesh: the nearest point on the mesh, paths with their status, and area
 * masks. Ground and walls come from NavigationMap, and the tests never build the mesh themselves:
 * a query has to reflect the sources and obstacles present at that time. The mesh ends about 0.4 m
 * before an edge or a wall, which explains expected values such as 9.6 on ground that ends at 10.
 */
#include "engine/navigation/NavMesh.h"

#include "NavigationMap.h"
#include "engine/render/mesh/Mesh.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace
{
float Length(const NavMeshPath& p_path)
{
    float length = 0;
    // Starting at 1 gives length 0 for a path without corners or with a single one, and avoids a
    // size() - 1 that would wrap around when there are none.
    for (std::size_t i = 1; i < p_path.m_corners.size(); ++i)
        length += glm::distance(p_path.m_corners[i - 1], p_path.m_corners[i]);
    return length;
}

TEST(NavMesh, FlatGroundKeepsItsHeightAndTheDistanceCounts)
{
    NavigationMap map(20);
    EXPECT_EQ(NavMesh::SamplePosition({1.03f, 0, -2.6f}, 0.1f), glm::vec3(1.03f, 0, -2.6f));
    // The limit is inclusive: a point 0.5 m above the ground is found with 0.5 but not with 0.49.
    EXPECT_EQ(NavMesh::SamplePosition({1, 0.5f, 1}, 0.5f), glm::vec3(1, 0, 1));
    EXPECT_FALSE(NavMesh::SamplePosition({1, 0.5f, 1}, 0.49f));

    // The mesh ends near 9.6, so x = 59 is 49.4 m away and within reach, while 61 is 51.4 m away.
    const auto edge = NavMesh::SamplePosition({59, 0, 0}, 50);
    ASSERT_TRUE(edge);
    EXPECT_NEAR(edge->x, 9.6f, 0.3f);
    EXPECT_EQ(edge->z, 0);
    EXPECT_FALSE(NavMesh::SamplePosition({61, 0, 0}, 50));
}

TEST(NavMesh, WithoutGroundThereIsNothing)
{
    RegisterNavigationTypes();
    World world;
    NavMeshPath path;
    EXPECT_FALSE(NavMesh::SamplePosition({0, 0, 0}, 50));
    EXPECT_FALSE(NavMesh::CalculatePath({0, 0, 0}, {1, 0, 0}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Invalid);
}

TEST(NavMesh, PathsAreStraightOverOpenGroundAndGoAroundWalls)
{
    NavigationMap map(60);
    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath({-28, 0, -27}, {25, 0, 28}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Complete);
    ASSERT_EQ(path.m_corners.size(), 2u);
    EXPECT_EQ(path.m_corners[0], glm::vec3(-28, 0, -27));
    EXPECT_EQ(path.m_corners[1], glm::vec3(25, 0, 28));

    map.Wall({0, 1, 0}, {20, 2, 1});
    ASSERT_TRUE(NavMesh::CalculatePath({0, 0, -5}, {0, 0, 5}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Complete);
    // The way leads round an end of the wall with 0.4 m to spare: 10.4 aside and 4.1 forward, 1.8
    // past its thickness, then the same back, about 24.2 m in all.
    EXPECT_NEAR(Length(path), 2 * std::hypot(10.4f, 4.1f) + 1.8f, 0.5f);
    EXPECT_FALSE(NavMesh::SamplePosition({0, 0, 0}, 0.5f)) << "nobody stands inside the wall";
}

/// A map of 150 m with 300 houses, and nine walls with their gaps on alternate sides.
TEST(NavMesh, ReachableEndsOfALargeMapHaveCompletePaths)
{
    NavigationMap map(150);
    for (int i = 0; i < 300; ++i)
        map.Wall({i % 20 * 7.3f - 69, 1, i / 20 * 10 - 70}, {2.5f + static_cast<float>(i % 3), 2, 3})
            .Owner()
            .SetLocalEuler({0, static_cast<float>(i) * 25, 0});
    // A wall 142 long on ground of 150, shifted by 4, leaves 8 m open at one side: beyond x = 67
    // for even i, beyond -67 for odd i. The path therefore crosses nearly the whole map nine
    // times, hence more than 9 * 130 m.
    for (int i = 0; i < 9; ++i)
        map.Wall({i % 2 ? 4 : -4, 1, i * 15 - 60}, {142, 2, 1});
    NavMeshPath path;
    const glm::vec3 from(-72, 0, -74), to(72, 0, 74);
    ASSERT_TRUE(NavMesh::CalculatePath(from, to, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Complete);
    EXPECT_EQ(path.m_corners.back(), to);
    EXPECT_GT(Length(path), 9 * 130);

    auto& agent = map.Agent(from);
    ASSERT_TRUE(agent.SetDestination(to));
    EXPECT_NEAR(agent.RemainingDistance(), Length(path), 5);
}

TEST(NavMesh, AnUnreachableEndGivesAPartialPathAndOneOffTheMeshNone)
{
    NavigationMap map(20);
    map.Ground({30, 0, 0}, {10, 0, 10});
    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath({0, 0, 0}, {30, 0, 0}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Partial);
    EXPECT_NEAR(path.m_corners.back().x, 9.6f, 0.3f);
    // x = 19 lies 9 m from the large square and 6 m from the small one, too far from both to serve
    // as an end. The corners of the previous path must be cleared as well.
    EXPECT_FALSE(NavMesh::CalculatePath({0, 0, 0}, {19, 0, 0}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Invalid);
    EXPECT_TRUE(path.m_corners.empty());
}

TEST(NavMesh, AreasAreSelectedByName)
{
    NavigationMap map(20);
    map.Ground({5, 0, 0}, {4, 0, 20}, "Beach");
    const unsigned beach = NavMesh::AreaMask("Beach"), walkable = NavMesh::AreaMask("Walkable");
    // The beach covers x = 3 to 7 and replaces the walkable ground there. From 4.5 the walkable
    // edge at 3 is nearer than the one at 7.
    EXPECT_NEAR(NavMesh::SamplePosition({0, 0, 0}, 50, beach)->x, 3, 0.3f);
    EXPECT_NEAR(NavMesh::SamplePosition({4.5f, 0, 0}, 50, walkable)->x, 3, 0.3f);
    EXPECT_EQ(NavMesh::SamplePosition({5, 0, 0}, 50), glm::vec3(5, 0, 0));
    EXPECT_EQ(NavMesh::AreaMask("Beech"), 0u);
    EXPECT_FALSE(NavMesh::SamplePosition({0, 0, 0}, 50, 0));

    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath({0, 0, 0}, {9, 0, 0}, walkable, path));
    EXPECT_EQ(path.m_status, PathStatus::Partial) << "the beach is in the way";
}

TEST(NavMesh, ObstaclesCloseTheirAreaWhileTheyAreActive)
{
    NavigationMap map(40);
    map.Wall({-11, 1, 0}, {18, 2, 1});
    map.Wall({11, 1, 0}, {18, 2, 1});
    SceneObject& gate = SceneObject::Create("gate");
    // The walls reach the edges of the ground and leave open only x = -2 to 2, which the gate's 5
    // m close.
    gate.AddComponent<NavMeshObstacle>().m_size = {5, 2, 1};
    const auto way = [&]
    {
        NavMeshPath path;
        NavMesh::CalculatePath({0, 0, -5}, {0, 0, 5}, NavMesh::kAllAreas, path);
        return path.m_status;
    };
    EXPECT_EQ(way(), PathStatus::Partial);
    gate.SetActive(false);
    EXPECT_EQ(way(), PathStatus::Complete);
    gate.SetActive(true);
    EXPECT_EQ(way(), PathStatus::Partial);
    gate.SetPosition({0, 0, 9});
    // A moved or destroyed gate is checked after one frame, whereas SetActive has to take effect
    // at once.
    map.m_world.Frame(0.02);
    EXPECT_EQ(way(), PathStatus::Complete);
    gate.SetPosition({0, 0, 0});
    map.m_world.Frame(0.02);
    EXPECT_EQ(way(), PathStatus::Partial);
    Destroy(&gate);
    map.m_world.Frame(0.02);
    EXPECT_EQ(way(), PathStatus::Complete);
}

TEST(NavMesh, FollowsHillsMadeOfTriangles)
{
    // Ground of side 10 ends at x = 5, just where the slope begins, so the path at the end is
    // complete only if the two join.
    NavigationMap map(10);
    auto& hill = map.Ground({0, 0, 0}, {1, 0, 1});
    hill.m_shape = NavMeshShape::Mesh;
    hill.m_mesh = std::make_shared<Mesh>();
    // A slope from the ground at x = 5 to a height of 5 m at x = 15.
    hill.m_mesh->SetPoints({{5, 0, -5}, {5, 0, 5}, {15, 5, 5}, {15, 5, -5}});
    hill.m_mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    for (float x : {6.0f, 8.3f, 11.1f, 13.7f})
    {
        const auto point = NavMesh::SamplePosition({x, (x - 5) / 2, 1.2f}, 1);
        ASSERT_TRUE(point) << x;
        EXPECT_NEAR(point->y, (x - 5) / 2, 0.12f) << x;
    }
    NavMeshPath path;
    ASSERT_TRUE(NavMesh::CalculatePath({0, 0, 0}, {14, 4.5f, 0}, NavMesh::kAllAreas, path));
    EXPECT_EQ(path.m_status, PathStatus::Complete);
}

TEST(NavMesh, TheRoofOfAHouseAndItsInsideAreApart)
{
    NavigationMap map(20);
    auto& house = map.Wall({0, 1.5f, 0}, {6, 3, 6});
    // Naming an area makes the top of the box walkable, but not its inside. The roof is 3 m above
    // the floor and open ground at least 3 m aside, so the search of 1 m below finds neither.
    house.m_area = "Walkable";
    EXPECT_NEAR(NavMesh::SamplePosition({0, 3.2f, 0}, 0.5f)->y, 3, 1e-3f);
    EXPECT_FALSE(NavMesh::SamplePosition({0, 0, 0}, 1));
}
} // namespace
