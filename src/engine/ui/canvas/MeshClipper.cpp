/*
 * Cuts triangles at straight edges, each of which keeps the points on its inner side. AddShape
 * turns four corners into four edges, and Clip takes each triangle through the edges of all shapes
 * in turn, so only what lies inside every shape remains.
 */
#include "engine/ui/canvas/MeshClipper.h"

#include <algorithm>
#include <cmath>

namespace
{
// Mixes each of the four bytes by itself, so none carries into the next. Halfway from 0 to 255 is
// 127.5, rounded to 128.
std::uint32_t MixPacked(std::uint32_t p_from, std::uint32_t p_to, float p_share)
{
    std::uint32_t mixed = 0;
    for (int shift = 0; shift < 32; shift += 8)
    {
        const auto from = static_cast<float>(p_from >> shift & 255), to = static_cast<float>(p_to >> shift & 255);
        mixed |= static_cast<std::uint32_t>(std::lround(from + (to - from) * p_share)) << shift;
    }
    return mixed;
}
} // namespace

void MeshClipper::AddShape(const std::array<glm::vec2, 4>& p_corners)
{
    // A mirrored mask has its corners in reverse order.
    const glm::vec2 a = p_corners[1] - p_corners[0], b = p_corners[3] - p_corners[0];
    // The sign of the cross product tells the direction of the corners. For (0,0), (0,2), (3,2),
    // (3,0) it is -6, so the normals are flipped to point inwards.
    const float turn = a.x * b.y - a.y * b.x < 0 ? -1.0f : 1.0f;
    for (std::size_t i = 0; i < 4; ++i)
    {
        const glm::vec2 from = p_corners[i], along = p_corners[(i + 1) % 4] - from;
        const glm::vec2 normal = glm::vec2(-along.y, along.x) * turn;
        _edges.push_back({normal, normal.x * from.x + normal.y * from.y});
    }
}

void MeshClipper::Clip(const UiMesh& p_mesh, UiMesh& p_into) const
{
    const auto isInside = [this](const UiVertex& p_vertex)
    { return std::ranges::all_of(_edges, [&](const Edge& p_edge) { return p_edge.Side(p_vertex.m_position) >= 0; }); };
    // A mesh that needs no cut is copied whole and keeps its shared vertices. With no shapes this
    // is always so.
    if (std::ranges::all_of(p_mesh.m_vertices, isInside))
    {
        p_into.Add(p_mesh);
        return;
    }
    std::vector<UiVertex> shape, cut;
    for (std::size_t i = 0; i + 2 < p_mesh.m_indices.size(); i += 3)
    {
        shape = {p_mesh.m_vertices[p_mesh.m_indices[i]], p_mesh.m_vertices[p_mesh.m_indices[i + 1]],
                 p_mesh.m_vertices[p_mesh.m_indices[i + 2]]};
        for (const Edge& edge : _edges)
        {
            cut.clear();
            for (std::size_t k = 0; k < shape.size(); ++k)
            {
                const UiVertex &from = shape[k], &to = shape[(k + 1) % shape.size()];
                const float side = edge.Side(from.m_position), next = edge.Side(to.m_position);
                if (side >= 0)
                    cut.push_back(from);
                if ((side >= 0) != (next >= 0))
                {
                    // The sides differ in sign here, so the divisor can't be 0. From 3 to -1 the
                    // cut lies at 3 / 4 = 0.75 of the way.
                    const float share = side / (side - next);
                    cut.push_back({glm::mix(from.m_position, to.m_position, share), glm::mix(from.m_uv, to.m_uv, share),
                                   MixPacked(from.m_color, to.m_color, share)});
                }
            }
            // The result of this edge is the input of the next one.
            std::swap(shape, cut);
        }
        if (shape.size() >= 3)
            p_into.AddFan(shape);
    }
}
