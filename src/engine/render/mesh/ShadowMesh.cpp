/*
 * Derives two kinds of shadow mesh that keep a part number for each point, so the model's part
 * matrices fit them too. ShareCorners keeps the triangles and merges their points; MakePartBoxes
 * sums up each part's surface and sets a box around its mean. Both read only the first section of
 * the mesh.
 */
#include "engine/render/mesh/ShadowMesh.h"

#include <array>
#include <glm/common.hpp>
#include <glm/exponential.hpp>
#include <glm/geometric.hpp>
#include <map>
#include <tuple>
#include <utility>

namespace
{
/// Half a box's size, as a multiple of the deviation of the part's surface: exact would be 1.34 for a cube and 1.7 along a pole.
constexpr float kBoxReach = 1.5f;
// Corner numbers follow the loop in MakePartBoxes: bit 0 picks the side in x, bit 1 in y, bit 2 in
// z, so 5 is +x, -y, +z. Both have to change together.
constexpr std::array<std::uint32_t, 36> kBoxTriangles{0, 2, 3, 0, 3, 1, 4, 5, 7, 4, 7, 6, 0, 4, 6, 0, 6, 2,
                                                      1, 3, 7, 1, 7, 5, 2, 6, 7, 2, 7, 3, 0, 1, 5, 0, 5, 4};

/// Sums over the triangles of a part, weighted by their area.
struct PartSurface
{
    float m_area = 0;
    glm::vec3 m_sum{0}, m_squares{0};

    void Add(const glm::vec3& p_a, const glm::vec3& p_b, const glm::vec3& p_c)
    {
        // This is twice the true area. The factor cancels out when Middle and Deviation divide by
        // m_area, which must be above 0.
        const float area = glm::length(glm::cross(p_b - p_a, p_c - p_a));
        const glm::vec3 sum = p_a + p_b + p_c;
        m_area += area;
        m_sum += sum * (area / 3);
        // Exact for a whole triangle, not just its corners: 0, 0 and 3 on one axis give (9 + 9) /
        // 12 = 1.5 per area. With a mean of 1 the deviation is 0.71.
        m_squares += (p_a * p_a + p_b * p_b + p_c * p_c + sum * sum) * (area / 12);
    }
    glm::vec3 Middle() const { return m_sum / m_area; }
    // For a flat part, rounding can bring the difference just below 0, which has no real root.
    glm::vec3 Deviation() const { return glm::sqrt(glm::max(m_squares / m_area - Middle() * Middle(), 0.0f)); }
};

std::shared_ptr<Mesh> MakeOutline(std::vector<glm::vec3> p_points, std::vector<std::uint8_t> p_parts, Mesh::Indices p_triangles)
{
    auto mesh = std::make_shared<Mesh>();
    mesh->SetPoints(std::move(p_points));
    mesh->SetParts(std::move(p_parts));
    mesh->SetTriangles(std::move(p_triangles));
    return mesh;
}
} // namespace

std::shared_ptr<Mesh> ShareCorners(const Mesh& p_mesh)
{
    // The part belongs to the key: equal coordinates in two parts are relative to different pivots
    // and move apart.
    std::map<std::tuple<std::uint8_t, float, float, float>, std::uint32_t> corners;
    std::vector<glm::vec3> points;
    std::vector<std::uint8_t> parts;
    Mesh::Indices triangles;
    for (const std::uint32_t index : p_mesh.Triangles())
    {
        const glm::vec3& point = p_mesh.Points()[index];
        const std::uint8_t part = p_mesh.Parts()[index];
        const auto [corner, isNew] = corners.try_emplace({part, point.x, point.y, point.z}, static_cast<std::uint32_t>(points.size()));
        triangles.push_back(corner->second);
        if (!isNew)
            continue;
        points.push_back(point);
        parts.push_back(part);
    }
    return MakeOutline(std::move(points), std::move(parts), std::move(triangles));
}

std::shared_ptr<Mesh> MakePartBoxes(const Mesh& p_mesh)
{
    std::map<std::uint8_t, PartSurface> surfaces;
    const Mesh::Indices& corners = p_mesh.Triangles();
    for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
        surfaces[p_mesh.Parts()[corners[i]]].Add(p_mesh.Points()[corners[i]], p_mesh.Points()[corners[i + 1]],
                                                 p_mesh.Points()[corners[i + 2]]);
    std::vector<glm::vec3> points;
    std::vector<std::uint8_t> parts;
    Mesh::Indices triangles;
    for (const auto& [part, surface] : surfaces)
    {
        if (surface.m_area <= 0)
            continue;
        const auto first = static_cast<std::uint32_t>(points.size());
        for (const std::uint32_t corner : kBoxTriangles)
            triangles.push_back(first + corner);
        // A cube with half size 1 has a deviation of 0.745, so its box reaches 1.12.
        const glm::vec3 middle = surface.Middle(), half = surface.Deviation() * kBoxReach;
        for (unsigned corner = 0; corner < 8; ++corner)
            points.push_back(middle + half * glm::vec3(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1));
        parts.insert(parts.end(), 8, part);
    }
    return MakeOutline(std::move(points), std::move(parts), std::move(triangles));
}
