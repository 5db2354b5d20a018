/*
 * Turns the navigation sources of a map into triangles and into upright prisms that nobody can
 * enter, all in world coordinates. Add looks up the number of the source's area once, then passes
 * it to the method for the shape. Points, triangles and areas grow together: three indices in
 * m_triangles belong to one entry of m_areas, and since indices count from the start of m_points,
 * new ones are shifted by the points already there.
 */
#include "engine/navigation/NavMeshGeometry.h"

#include "engine/navigation/NavMeshSource.h"
#include "engine/platform/Log.h"
#include "engine/render/mesh/Mesh.h"

#include <algorithm>
#include <glm/geometric.hpp>

ClosedSpace ClosedSpace::Around(const glm::mat4& p_world, const glm::vec3& p_center, const glm::vec3& p_size)
{
    const auto corner = [&](float p_x, float p_y, float p_z)
    { return glm::vec3(p_world * glm::vec4(p_center + glm::vec3(p_x, p_y, p_z) * p_size * 0.5f, 1)); };
    // The outline is that of the box's lower face, while the loop below takes the heights from all
    // eight corners, because in a tilted box any of them can be the lowest or highest.
    ClosedSpace space{{corner(-1, -1, -1), corner(-1, -1, 1), corner(1, -1, 1), corner(1, -1, -1)}, 0, 0};
    space.m_bottom = space.m_top = space.m_corners[0].y;
    for (int i = 0; i < 8; ++i)
    {
        // The three bits of i choose the signs: 5 is binary 101, the corner (1, -1, 1).
        const float height = corner(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1).y;
        space.m_bottom = std::min(space.m_bottom, height);
        space.m_top = std::max(space.m_top, height);
    }
    return space;
}

void NavMeshGeometry::Add(const NavMeshSource& p_source)
{
    const unsigned char area = AreaOf(p_source.m_area, p_source);
    switch (p_source.m_shape)
    {
    case NavMeshShape::Ground:
    {
        const glm::vec3 half = p_source.m_size * 0.5f, center = p_source.m_center;
        AddQuad(p_source.Owner().WorldMatrix(),
                {center + glm::vec3(-half.x, 0, -half.z), center + glm::vec3(-half.x, 0, half.z), center + glm::vec3(half.x, 0, half.z),
                 center + glm::vec3(half.x, 0, -half.z)},
                area);
        break;
    }
    case NavMeshShape::Box:
        AddBox(p_source, area);
        break;
    case NavMeshShape::Mesh:
        AddMesh(p_source, area);
        break;
    }
}

unsigned char NavMeshGeometry::AreaOf(std::string_view p_name, const NavMeshSource& p_source)
{
    if (p_name.empty())
        return 0;
    auto found = std::ranges::find(m_areaNames, p_name);
    if (found == m_areaNames.end())
    {
        // The limit includes "Walkable", so a map can name 15 others.
        if (m_areaNames.size() == kMostAreas)
        {
            Log::Error("{}: a map has at most {} navigation areas; \"{}\" counts as \"Walkable\"", p_source.Owner().Path(), kMostAreas,
                       p_name);
            return 1;
        }
        found = m_areaNames.emplace(m_areaNames.end(), p_name);
    }
    // Numbers start at 1 because 0 means no area: "Walkable" is 1 and the sixteenth name is 16.
    return static_cast<unsigned char>(found - m_areaNames.begin() + 1);
}

void NavMeshGeometry::AddQuad(const glm::mat4& p_world, const std::array<glm::vec3, 4>& p_corners, unsigned char p_area)
{
    const int first = static_cast<int>(m_points.size());
    for (const glm::vec3& corner : p_corners)
        m_points.emplace_back(p_world * glm::vec4(corner, 1));
    // With the corners in the order the callers give, both triangles face up; Recast counts
    // triangles that face down as too steep.
    for (int index : {0, 1, 2, 0, 2, 3})
        m_triangles.push_back(first + index);
    m_areas.insert(m_areas.end(), 2, p_area);
}

void NavMeshGeometry::AddBox(const NavMeshSource& p_source, unsigned char p_area)
{
    const glm::mat4& world = p_source.Owner().WorldMatrix();
    const glm::vec3 half = p_source.m_size * 0.5f;
    const auto corner = [&](float p_x, float p_y, float p_z) { return p_source.m_center + glm::vec3(p_x, p_y, p_z) * half; };
    if (p_area)
        AddQuad(world, {corner(-1, 1, -1), corner(-1, 1, 1), corner(1, 1, 1), corner(1, 1, -1)}, p_area);
    // A tilted box with an area is a ramp: only its surface counts, it closes no space.
    if (glm::normalize(p_source.Owner().Up()).y > 0.999f || !p_area)
    {
        m_closed.push_back(ClosedSpace::Around(world, p_source.m_center, p_source.m_size));
        // With its top at 1 m, the box closes the space up to 0.8 m.
        if (p_area)
            m_closed.back().m_top -= 0.2f; // or the box would close its own top
    }
}

void NavMeshGeometry::AddMesh(const NavMeshSource& p_source, unsigned char p_area)
{
    if (!p_source.m_mesh)
    {
        Log::Warning("{}: a navigation source without its mesh", p_source.Owner().Path());
        return;
    }
    const Mesh& mesh = *p_source.m_mesh;
    const int first = static_cast<int>(m_points.size());
    for (const glm::vec3& point : mesh.Points())
        m_points.push_back(p_source.Owner().ToWorld(p_source.m_center + point));
    for (std::size_t section = 0; section < mesh.SectionCount(); ++section)
        for (const std::uint32_t index : mesh.Triangles(section))
            m_triangles.push_back(first + static_cast<int>(index));
    // Earlier triangles already have their entries, so this only adds those of the mesh: after 2
    // triangles, a mesh of 10 makes 12 entries, the last 10 with p_area.
    m_areas.resize(m_triangles.size() / 3, p_area);
}
