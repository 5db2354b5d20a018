/*
 * Lays a grid of points over m_size, colours each point and joins them to triangles. The colours
 * come from PatchAt and PathAt, which depend only on the place and the settings, so repeated
 * builds look the same. Between points the colour is blended, so m_cell limits how sharp the path
 * can be.
 */
#include "engine/render/renderer/Ground.h"

#include "engine/render/Palette.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace
{
constexpr int kMostCells = 400; ///< in one direction

/// Share of m_patchColor, from 0 to 1: wide patches without a visible pattern.
float PatchAt(const glm::vec2& p_place)
{
    const float wave = std::sin(p_place.x * 0.61f + std::sin(p_place.y * 0.47f) * 1.6f) * std::cos(p_place.y * 0.53f + p_place.x * 0.13f);
    return 0.5f + 0.5f * wave;
}
} // namespace

float Ground::PathAt(const glm::vec2& p_place) const
{
    float nearest = m_pathWidth;
    for (std::size_t i = 0; i + 1 < m_path.size(); ++i)
    {
        const glm::vec2 along = m_path[i + 1] - m_path[i], from = p_place - m_path[i];
        // How far along this stretch the nearest point lies, kept within its ends. The lower bound
        // avoids dividing by 0 when two corners coincide.
        const float share = glm::clamp(glm::dot(from, along) / std::max(glm::dot(along, along), 1e-6f), 0.0f, 1.0f);
        nearest = std::min(nearest, glm::distance(from, along * share));
    }
    // Uneven edges look trodden.
    const float half = m_pathWidth * (0.42f + 0.16f * PatchAt(p_place * 3.0f));
    // With the default settings and a middling edge, half is 1: full colour up to 0.4 metres from
    // the line, none from 1.6.
    return 1 - glm::smoothstep(half - m_cell * 0.8f, half + m_cell * 0.8f, nearest);
}

void Ground::Build()
{
    // By default 60 metres at 0.75 give 80 cells, so 81 points in each direction.
    const glm::ivec2 cells = glm::clamp(glm::ivec2(m_size / std::max(m_cell, 0.01f)), 1, kMostCells);
    const Color color = Palette::Read(m_color), patch = Palette::Read(m_patchColor), path = Palette::Read(m_pathColor);
    std::vector<glm::vec3> points;
    std::vector<Color> colors;
    Mesh::Indices triangles;
    for (int row = 0; row <= cells.y; ++row)
        for (int column = 0; column <= cells.x; ++column)
        {
            const glm::vec2 place = (glm::vec2(column, row) / glm::vec2(cells) - 0.5f) * m_size;
            points.emplace_back(place.x, 0, place.y);
            colors.push_back(Mix(Mix(color, patch, PatchAt(place)), path, PathAt(place)));
            if (row == cells.y || column == cells.x)
                continue;
            // Each point outside the last row and column starts a cell. far lies one row further
            // on, by default 81 points later.
            const auto near = static_cast<std::uint32_t>(row * (cells.x + 1) + column),
                       far = near + static_cast<std::uint32_t>(cells.x) + 1;
            // Cut along alternate diagonals, else slanting edges look like stairs.
            if ((row + column) % 2)
                triangles.insert(triangles.end(), {near, far, far + 1, near, far + 1, near + 1});
            else
                triangles.insert(triangles.end(), {near, far, near + 1, far, far + 1, near + 1});
        }
    // Clear drops the lists of an earlier call, so that Build can be repeated with another number
    // of points.
    Mesh& mesh = OwnMesh();
    mesh.Clear();
    mesh.SetPoints(std::move(points));
    mesh.SetColors(std::move(colors));
    mesh.SetTriangles(std::move(triangles));
}
