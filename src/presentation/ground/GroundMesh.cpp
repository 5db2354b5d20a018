/*
 * Walks the rectangle row by row and joins neighbouring accepted cells into one long strip, so
 * that a wide area needs few triangles.
 */
#include "presentation/ground/GroundMesh.h"

#include <algorithm>

std::shared_ptr<Mesh> MakeGroundMesh(const glm::vec2& p_low, const glm::vec2& p_high, float p_cell,
                                     const std::function<bool(const glm::vec2&)>& p_isInside)
{
    // The lower limit keeps the loops advancing when p_cell is 0 or negative.
    const float cell = std::max(p_cell, 0.1f);
    std::vector<glm::vec3> points;
    Mesh::Indices triangles;
    const auto addStrip = [&](float p_begin, float p_end, float p_z)
    {
        // Two rejected cells in succession leave nothing between them.
        if (p_end <= p_begin)
            return;
        const auto first = static_cast<std::uint32_t>(points.size());
        points.insert(points.end(), {{p_begin, 0, p_z}, {p_begin, 0, p_z + cell}, {p_end, 0, p_z + cell}, {p_end, 0, p_z}});
        for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u})
            triangles.push_back(first + corner);
    };
    for (float z = p_low.y; z < p_high.y; z += cell)
    {
        float begin = p_low.x, x = p_low.x;
        for (; x < p_high.x; x += cell)
            if (!p_isInside({x + cell * 0.5f, z + cell * 0.5f}))
            {
                addStrip(begin, x, z);
                begin = x + cell;
            }
        // Closes a strip that reaches the end of its row. With a width of 2.5 and cells of 1 it
        // ends at 3, beyond p_high.
        addStrip(begin, x, z);
    }
    auto mesh = std::make_shared<Mesh>();
    mesh->SetPoints(std::move(points));
    mesh->SetTriangles(std::move(triangles));
    return mesh;
}
