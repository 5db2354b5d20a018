/*
 * Checks points against polygons, triangles and meshes, and then distances and paths on the
 * walkable ground that NavigationMap provides.
 */
#include "core/util/GeometryUtils.h"

#include "engine/navigation/NavigationMap.h"
#include "engine/render/mesh/Mesh.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

using namespace Quorvel;

namespace
{
TEST(GeometryUtils, PointsInPolygonsAndTriangles)
{
    const std::vector<glm::vec3> square{{0, 0, 0}, {2, 0, 0}, {2, 0, 2}, {0, 0, 2}};
    // The height of 5 makes no difference, as only x and z are compared.
    EXPECT_TRUE(Utils::PointInPolygon({1, 5, 1}, square));
    EXPECT_FALSE(Utils::PointInPolygon({3, 0, 1}, square));
    EXPECT_FALSE(Utils::PointInPolygon({0, 0, 0}, {}));

    const glm::vec3 a(0, 0, 0), b(4, 0, 0), c(0, 0, 4);
    EXPECT_TRUE(Utils::PointInTriangle({1, 0, 1}, a, b, c));
    // Corners and edges belong to the triangle.
    EXPECT_TRUE(Utils::PointInTriangle(a, a, b, c));
    EXPECT_TRUE(Utils::PointInTriangle({2, 0, 0}, a, b, c));
    EXPECT_FALSE(Utils::PointInTriangle({3, 0, 3}, a, b, c));
}

TEST(GeometryUtils, PointsInMeshes)
{
    Mesh pyramid;
    // For a mesh without triangles the two functions differ: PointInsideMesh says no,
    // IsPointInside says yes.
    EXPECT_FALSE(Utils::PointInsideMesh({0, 0, 0}, pyramid));
    EXPECT_TRUE(Utils::IsPointInside({0, 0, 0}, pyramid));
    pyramid.SetPoints({{0, 0, 0}, {4, 0, 0}, {0, 4, 0}, {0, 0, 4}});
    pyramid.SetTriangles({0, 1, 3, 0, 3, 2, 0, 2, 1, 1, 2, 3});
    // The slanted face lies where x + y + z = 4. The sum here is 1.5, so the point is inside; for
    // (2, 2, 2) it is 6.
    EXPECT_TRUE(Utils::IsPointInside({0.5f, 0.5f, 0.5f}, pyramid));
    EXPECT_FALSE(Utils::IsPointInside({2, 2, 2}, pyramid));
    EXPECT_FALSE(Utils::IsPointInside({1, -0.1f, 1}, pyramid));
    EXPECT_TRUE(Utils::PointInsideMesh({1, 0, 1}, pyramid));
}

TEST(GeometryUtils, WalkingDistances)
{
    NavigationMap map(20);
    map.Ground({40, 0, 0}, {10, 0, 10});
    EXPECT_NEAR(Utils::NavMeshDistance({-5, 0, 0}, {5, 0, 0}), 10, 1e-4f);
    EXPECT_EQ(Utils::NavMeshDistance({0, 0, 0}, {25, 0, 0}), 0) << "no way";
    // The wall stands across the straight way of 10, so the path has to bend around it.
    map.Wall({0, 1, 0}, {1, 2, 8});
    EXPECT_GT(Utils::NavMeshDistance({-5, 0, 0}, {5, 0, 0}), 12);
}

TEST(GeometryUtils, DrawnPathsAreResampledOnTheMesh)
{
    NavigationMap map(20);
    const std::vector<glm::vec3> ends{{-5, 0, 0}, {5, 0, 0}};
    // The point already in the list must be gone afterwards, as the result replaces the content.
    std::vector<glm::vec3> points{{1, 2, 3}};
    Utils::NormalizePath(ends, points, 100, 1);
    ASSERT_GE(points.size(), 10u);
    ASSERT_LE(points.size(), 12u);
    // The first point is raised by 0.05, while the last is exactly the given end.
    EXPECT_EQ(points.front(), glm::vec3(-5, 0.05f, 0));
    EXPECT_EQ(points.back(), glm::vec3(5, 0, 0));
    // The last step is left out, since it is only what remains of the way and may be short.
    for (std::size_t i = 1; i + 1 < points.size(); ++i)
    {
        EXPECT_GT(glm::distance(points[i], points[i - 1]), 0.99f);
        EXPECT_LT(glm::distance(points[i], points[i - 1]), 1.2f);
    }
    // The limit of 3 gives four points, one more than the number passed.
    Utils::NormalizePath(ends, points, 3, 1);
    EXPECT_EQ(points.size(), 4u);
    // A single point makes no path, and the old result must not remain.
    Utils::NormalizePath({{0, 0, 0}}, points, 3, 1);
    EXPECT_TRUE(points.empty());
}
} // namespace
