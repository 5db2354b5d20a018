/*
 * Collects vertices and triangle indices for the interface. Each method that adds shapes appends
 * to what is there and counts its indices from the old number of vertices.
 */
#include "engine/ui/canvas/UiMesh.h"

#include <algorithm>
#include <cmath>

std::uint32_t PackColor(const Color& p_color)
{
    // Values outside 0 to 1 are clamped, so none spills into the next byte. Opaque red becomes
    // 0xFF0000FF.
    const auto byte = [](float p_value) { return static_cast<std::uint32_t>(std::lround(std::clamp(p_value, 0.0f, 1.0f) * 255)); };
    return byte(p_color.r) | byte(p_color.g) << 8 | byte(p_color.b) << 16 | byte(p_color.a) << 24;
}

void UiMesh::AddQuad(const Rect& p_place, const Rect& p_uv, const Color& p_color)
{
    const std::uint32_t color = PackColor(p_color);
    const glm::vec2 a = p_place.m_min, b = p_place.Max(), c = p_uv.m_min, d = p_uv.Max();
    const auto first = static_cast<std::uint32_t>(m_vertices.size());
    m_vertices.insert(m_vertices.end(), {{a, c, color}, {{a.x, b.y}, {c.x, d.y}, color}, {b, d, color}, {{b.x, a.y}, {d.x, c.y}, color}});
    m_indices.insert(m_indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void UiMesh::AddFan(std::span<const UiVertex> p_points)
{
    const auto first = static_cast<std::uint32_t>(m_vertices.size());
    m_vertices.insert(m_vertices.end(), p_points.begin(), p_points.end());
    // Five points give the triangles 0-1-2, 0-2-3 and 0-3-4, which fits convex outlines only.
    for (std::uint32_t i = 2; i < p_points.size(); ++i)
        m_indices.insert(m_indices.end(), {first, first + i - 1, first + i});
}

void UiMesh::Add(const UiMesh& p_other)
{
    const auto first = static_cast<std::uint32_t>(m_vertices.size());
    // The other mesh must not be this one, because a vector can't insert its own range.
    m_vertices.insert(m_vertices.end(), p_other.m_vertices.begin(), p_other.m_vertices.end());
    for (const std::uint32_t index : p_other.m_indices)
        m_indices.push_back(first + index);
}

void UiMesh::Clear()
{
    m_vertices.clear();
    m_indices.clear();
}
