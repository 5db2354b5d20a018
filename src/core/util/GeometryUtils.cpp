/*
 * Tests points against polygons, triangles and meshes, and measures and resamples paths. The mesh
 * tests share one walk over all triangles and differ only in the condition they pass to it; the
 * triangle test is built from three side tests. The path functions take their data from the
 * navigation mesh and add up or thin out the points.
 */
#include "core/util/GeometryUtils.h"

#include "engine/animation/SmoothPath.h"
#include "engine/navigation/NavMesh.h"
#include "engine/render/mesh/Mesh.h"

#include <glm/geometric.hpp>
#include <utility>

namespace
{
/// Whether the test holds for at least one triangle of the mesh.
template <class F>
bool AnyTriangle(const Mesh& p_mesh, F p_test)
{
    const auto& points = p_mesh.Points();
    for (std::size_t section = 0; section < p_mesh.SectionCount(); ++section)
    {
        const Mesh::Indices& indices = p_mesh.Triangles(section);
        // Three indices in a row form a triangle; one or two left over at the end are ignored.
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            if (p_test(points[indices[i]], points[indices[i + 1]], points[indices[i + 2]]))
                return true;
    }
    return false;
}
} // namespace

namespace Quorvel::Utils
{
bool PointInPolygon(const glm::vec3& p_point, const std::vector<glm::vec3>& p_polygon)
{
    bool inside = false;
    for (std::size_t i = 0, j = p_polygon.size() - 1; i < p_polygon.size(); j = i++)
    {
        const glm::vec3 &from = p_polygon[i], &to = p_polygon[j];
        // Counts the edges crossed on the way from the point towards smaller x; an odd number
        // means inside. In a square from 0 to 4, the point x = 1, z = 2 passes only the edge at x
        // = 0, but x = 5 passes both and is outside. Using <= for both ends counts a shared corner
        // once and skips edges of constant z, which would divide by zero.
        if ((p_point.z <= from.z) != (p_point.z <= to.z) && from.x + (p_point.z - from.z) / (to.z - from.z) * (to.x - from.x) < p_point.x)
            inside = !inside;
    }
    return inside;
}

bool PointInTriangle(const glm::vec3& p_point, const glm::vec3& p_A, const glm::vec3& p_B, const glm::vec3& p_C)
{
    return SameSide(p_point, p_A, p_B, p_C) && SameSide(p_point, p_B, p_A, p_C) && SameSide(p_point, p_C, p_A, p_B);
}

bool SameSide(const glm::vec3& p_1, const glm::vec3& p_2, const glm::vec3& p_a, const glm::vec3& p_b)
{
    // Each cross product is perpendicular to the line and flips when its point changes sides, so
    // the dot product is negative only for opposite sides. A point on the line gives zero.
    return glm::dot(glm::cross(p_b - p_a, p_1 - p_a), glm::cross(p_b - p_a, p_2 - p_a)) >= 0;
}

bool PointInsideMesh(const glm::vec3& p_point, const Mesh& p_mesh)
{
    return AnyTriangle(p_mesh, [&](const glm::vec3& p_a, const glm::vec3& p_b, const glm::vec3& p_c)
                       { return PointInTriangle(p_point, p_a, p_b, p_c); });
}

bool IsPointInside(const glm::vec3& p_localPoint, const Mesh& p_mesh)
{
    // One triangle with the point in front of it is enough to rule the point out. This needs
    // corners ordered so that the cross product points outwards. A point on a face counts as
    // inside, and so does any point for a mesh without triangles.
    return !AnyTriangle(p_mesh, [&](const glm::vec3& p_a, const glm::vec3& p_b, const glm::vec3& p_c)
                        { return glm::dot(glm::cross(p_b - p_a, p_c - p_a), p_localPoint - p_a) > 0; });
}

glm::vec3 Direction(const glm::vec3& p_vector)
{
    constexpr float kShortest = 1e-5f;
    const float length = glm::length(p_vector);
    return length > kShortest ? p_vector / length : glm::vec3(0);
}

float WayLength(glm::vec3 p_from, const std::vector<glm::vec3>& p_corners)
{
    float length = 0;
    for (const glm::vec3& corner : p_corners)
        length += glm::distance(std::exchange(p_from, corner), corner);
    return length;
}

float NavMeshDistance(const glm::vec3& p_positionA, const glm::vec3& p_positionB)
{
    // One path serves all calls, so two threads must not run this function at the same time.
    static NavMeshPath path; // reused: battles call this thousands of times a second
    NavMesh::CalculatePath(p_positionA, p_positionB, NavMesh::kAllAreas, path);
    return WayLength(p_positionA, path.m_corners);
}

void NormalizePath(std::vector<glm::vec3> p_position, std::vector<glm::vec3>& p_result, int p_maxPoint, float p_distanceMaxBetweenPoint)
{
    constexpr glm::vec3 kLift(0, 0.05f, 0);
    constexpr float kReach = 4, kStep = 0.01f;
    p_result.clear();
    if (p_position.size() < 2)
        return;
    // Copied now because p_position is moved into the SmoothPath below. It is added at the end
    // without the lift, and even when p_maxPoint is already reached.
    const glm::vec3 last = p_position.back();
    p_result.push_back(p_position.front() + kLift);
    const SmoothPath way(std::move(p_position));
    // Summed up in single precision: another calculation would give other points.
    for (float fraction = 0; fraction < 1 && static_cast<int>(p_result.size()) < p_maxPoint; fraction += kStep)
    {
        const glm::vec3 point = way.At(fraction);
        // The distance is measured from the last point kept. A sample with no navigation mesh
        // within kReach is dropped, and the next one is still compared with that same point.
        if (glm::distance(point, p_result.back()) > p_distanceMaxBetweenPoint)
            if (const auto onMesh = NavMesh::SamplePosition(point, kReach))
                p_result.push_back(*onMesh + kLift);
    }
    p_result.push_back(last);
}
} // namespace Quorvel::Utils
