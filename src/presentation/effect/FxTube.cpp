/*
 * Sweeps a ring of corners along the points in _points and joins neighbouring rings with two
 * triangles per corner. The distance along the tube, 0 to 1, drives thickness, turning and the
 * first texture coordinate.
 */
#include "presentation/effect/FxTube.h"

#include "engine/render/mesh/Mesh.h"
#include "presentation/effect/FxArc.h"

#include <algorithm>
#include <glm/common.hpp>

void FxTube::BuildMesh()
{
    std::vector<glm::vec3> points;
    std::vector<glm::vec2> uvs;
    Mesh::Indices triangles;
    // Fewer than three corners would enclose nothing.
    const auto rings = static_cast<std::uint32_t>(_points.size()), corners = static_cast<std::uint32_t>(std::max(m_pointCount, 3));
    for (std::uint32_t ring = 0; ring < rings; ++ring)
    {
        const Point& point = _points[ring];
        const float along = static_cast<float>(ring) / static_cast<float>(rings - 1);
        const float radius = m_tubeRadius * m_thicknessVariation.Evaluate(along);
        // With the curve at 1, the axis is m_upVector at the start, shrinks to zero halfway and is
        // the opposite at the end.
        const glm::vec3 axis = glm::mix(point.m_tangent, m_upVector * (1 - 2 * along), m_groundingCurve.Evaluate(along));
        for (std::uint32_t corner = 0; corner < corners; ++corner)
        {
            // Four corners stand at -45, 45, 135 and 225 degrees.
            const float angle = 360 / static_cast<float>(corners) * (static_cast<float>(corner) + 0.5f) - 90;
            points.push_back(point.m_position + RotateAround(point.m_normal, glm::vec3(0), axis, angle) * radius);
            uvs.emplace_back(along, static_cast<float>(corner) / static_cast<float>(corners));
            if (ring + 1 == rings)
                continue;
            // The remainder joins the last corner to the first: of four, corner 3 is followed by
            // 0.
            const std::uint32_t first = ring * corners, here = first + corner, next = first + (corner + 1) % corners;
            triangles.insert(triangles.end(), {here, next, next + corners, here, next + corners, here + corners});
        }
    }
    triangles.resize(points.size() * 6); // no segment begins at the last ring: its triangles are empty
    Mesh& mesh = OwnMesh();
    mesh.SetPoints(std::move(points));
    mesh.SetUvs(std::move(uvs));
    mesh.SetTriangles(std::move(triangles));
    mesh.RecalculateNormals();
}
