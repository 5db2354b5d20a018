/*
 * Builds the disc as a fan of triangles around point 0, the centre, in the object's xz plane. The
 * rim also goes into m_points, without the centre, so a Loft can follow the circle.
 */
#include "presentation/prop/CircleShape.h"

#include "engine/render/renderer/MeshRenderer.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

void CircleShape::DropMesh()
{
    if (auto* const renderer = GetComponent<MeshRenderer>())
        renderer->m_mesh = nullptr;
}

void CircleShape::RebuildMesh()
{
    auto* const renderer = GetComponent<MeshRenderer>();
    if (!renderer)
        return;
    const auto sides = static_cast<std::uint32_t>(std::clamp(m_sides, 3, 256));
    std::vector<glm::vec3> points{glm::vec3(0)};
    Mesh::Indices triangles;
    m_points.clear();
    for (std::uint32_t i = 0; i < sides; ++i)
    {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / static_cast<float>(sides);
        m_points.emplace_back(std::cos(angle) * m_radius, 0, std::sin(angle) * m_radius);
        // The + 1 skips the centre, and the modulo closes the fan: with 24 sides the last triangle
        // is 0, 1, 24.
        triangles.insert(triangles.end(), {0, (i + 1) % sides + 1, i + 1});
    }
    points.insert(points.end(), m_points.begin(), m_points.end());
    Mesh& mesh = renderer->OwnMesh();
    mesh.Clear();
    mesh.SetPoints(std::move(points));
    mesh.SetTriangles(std::move(triangles));
}
