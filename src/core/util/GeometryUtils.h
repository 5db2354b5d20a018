#pragma once
// The toolbox's geometry: shapes and points, and ways over the navigation mesh. The ground is the plane of x and z.
#include <glm/vec3.hpp>
#include <vector>

class Mesh;

namespace Quorvel::Utils
{
/// Seen from above.
bool PointInPolygon(const glm::vec3& p_point, const std::vector<glm::vec3>& p_polygon);
/// Its edges and corners count as inside.
bool PointInTriangle(const glm::vec3& p_point, const glm::vec3& p_A, const glm::vec3& p_B, const glm::vec3& p_C);
/// Whether two points lie on the same side of the line through a and b; a point on the line is on both.
bool SameSide(const glm::vec3& p_1, const glm::vec3& p_2, const glm::vec3& p_a, const glm::vec3& p_b);
/// Whether the point is in any triangle of the mesh.
bool PointInsideMesh(const glm::vec3& p_point, const Mesh& p_mesh);
/// For a closed convex mesh, in its own coordinates: behind the planes of all its triangles.
bool IsPointInside(const glm::vec3& p_localPoint, const Mesh& p_mesh);

/// Of length 1; zero for what is too short to point anywhere.
glm::vec3 Direction(const glm::vec3& p_vector);

/// From a place to the first corner of a way, and along it to the last.
float WayLength(glm::vec3 p_from, const std::vector<glm::vec3>& p_corners);
/// The walking distance. 0 when there is no way, which callers rely on.
float NavMeshDistance(const glm::vec3& p_positionA, const glm::vec3& p_positionB);
/// Turns the corners of a way into at most p_maxPoint points on the navigation mesh, a little above it, and the last
/// corner itself: for drawing the way and for following it.
void NormalizePath(std::vector<glm::vec3> p_position, std::vector<glm::vec3>& p_result, int p_maxPoint, float p_distanceMaxBetweenPoint);
} // namespace Quorvel::Utils
