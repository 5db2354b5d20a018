#pragma once
// Triangles of the interface, made of quads and of free shapes. All pictures lie in one texture, the UiAtlas.
#include "engine/object/Color.h"
#include "engine/ui/Rect.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

struct UiVertex
{
    glm::vec2 m_position{0};
    glm::vec2 m_uv{0};     ///< in the atlas, from 0 to 1
    std::uint32_t m_color; ///< RGBA, a byte each, red the lowest
};

std::uint32_t PackColor(const Color& p_color);

struct UiMesh
{
    std::vector<UiVertex> m_vertices;
    std::vector<std::uint32_t> m_indices;

    void AddQuad(const Rect& p_place, const Rect& p_uv, const Color& p_color);
    /// Appends a shape as a fan of triangles around its first point.
    void AddFan(std::span<const UiVertex> p_points);
    void Add(const UiMesh& p_other);
    void Clear();
};
