#pragma once
// Geometry: points in shapes, and paths over the navigation mesh. The ground is the plane of x and z.
#include <glm/vec3.hpp>
#include <vector>

class Mesh;

namespace Quorvel::Utils
{
/// Whether the point is in the polygon, seen from above.
bool PointInPolygon(const glm::vec3& p_point, const std::vector<glm::vec3>& p_polygon);
/// Whether the point, projected onto the triangle's plane, is in the triangle or on its edge.
bool PointInTriangle(const glm::vec3& p_point, const glm::vec3& p_A, const glm::vec3& p_B, const glm::vec3& p_C);
/// Whether two points lie on the same side of the line through a and b; a point on the line is on both.
bool SameSide(const glm::vec3& p_1, const glm::vec3& p_2, const glm::vec3& p_a, const glm::vec3& p_b);
/// Whether PointInTriangle holds for at least one triangle of the mesh.
bool PointInsideMesh(const glm::vec3& p_point, const Mesh& p_mesh);
/// Whether a closed convex mesh contains the point, which is in the mesh's own coordinates.
bool IsPointInside(const glm::vec3& p_localPoint, const Mesh& p_mesh);

/// The vector with length 1; zero when it is too short to have a direction.
glm::vec3 Direction(const glm::vec3& p_vector);

/// Length of the path from p_from to the first corner and on to the last.
float WayLength(glm::vec3 p_from, const std::vector<glm::vec3>& p_corners);
/// The walking distance to p_positionB, or to the nearest point that can be reached. 0 when there is no path, which callers rely on.
float NavMeshDistance(const glm::vec3& p_positionA, const glm::vec3& p_positionB);
/// Fills p_result with points for drawing the path: at most p_maxPoint, a little above the navigation mesh and at least about
/// p_distanceMaxBetweenPoint apart, and then the path's last corner. Empty for fewer than two corners.
void NormalizePath(std::vector<glm::vec3> p_position, std::vector<glm::vec3>& p_result, int p_maxPoint, float p_distanceMaxBetweenPoint);
} // namespace Quorvel::Utils
