/*
 * Turns the path of each LoftLayer on the object into a ribbon with a mesh section of its own.
 * FlagRebuild only sets _isDue, so several requests before the next LateUpdate cost one rebuild.
 * The ribbons share one list of points, which is why AddRibbon counts its triangles from the
 * points already there.
 */
#include "presentation/prop/Loft.h"

#include "presentation/prop/SplineShape.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace
{
/// Adds the points of a ribbon along a line to p_points, and returns its triangles.
Mesh::Indices AddRibbon(const std::vector<glm::vec3>& p_line, const LoftLayer& p_layer, std::vector<glm::vec3>& p_points)
{
    Mesh::Indices triangles;
    for (std::size_t i = 0; p_line.size() > 1 && i < p_line.size(); ++i)
    {
        // The direction runs from the previous point to the next one; at either end the point
        // itself replaces the missing neighbour.
        const glm::vec3 along = p_line[std::min(i + 1, p_line.size() - 1)] - p_line[i > 0 ? i - 1 : 0];
        const glm::vec3 across = glm::cross(glm::vec3(0, 1, 0), along);
        const float length = glm::length(across);
        // A vertical direction, or none, has no sideways part. Both edges then fall on the middle,
        // which avoids a division by zero.
        const glm::vec3 half = length > 0 ? across * (p_layer.m_width * 0.5f / length) : glm::vec3(0);
        const glm::vec3 middle = p_line[i] + glm::vec3(0, p_layer.m_height, 0);
        const auto first = static_cast<std::uint32_t>(p_points.size());
        p_points.insert(p_points.end(), {middle - half, middle + half});
        // The points first + 2 and first + 3 are added in the next round, so the last point starts
        // no quad.
        if (i + 1 < p_line.size())
            triangles.insert(triangles.end(), {first, first + 2, first + 3, first, first + 3, first + 1});
    }
    return triangles;
}
} // namespace

void Loft::LateUpdate()
{
    if (_isDue)
        Rebuild();
}

void Loft::Rebuild()
{
    _isDue = false;
    std::vector<glm::vec3> points;
    std::vector<Mesh::Indices> sections;
    for (const auto& component : Owner().Components())
        if (const auto* const layer = dynamic_cast<LoftLayer*>(component.get()); layer && layer->m_path)
        {
            std::vector<glm::vec3> line = layer->m_path->m_points;
            for (glm::vec3& point : line)
                point = Owner().ToLocal(layer->m_path->Owner().ToWorld(point));
            sections.push_back(AddRibbon(line, *layer, points));
        }
    Mesh& mesh = OwnMesh();
    mesh.Clear();
    mesh.SetPoints(std::move(points));
    // Layers without a path take no number: if the second of three has none, the third becomes
    // section 1.
    for (std::size_t i = 0; i < sections.size(); ++i)
        mesh.SetTriangles(std::move(sections[i]), i);
}
