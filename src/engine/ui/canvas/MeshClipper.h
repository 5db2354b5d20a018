#pragma once
// Cuts the triangles of interface meshes at convex shapes: the masks around a graphic.
#include "engine/ui/canvas/UiMesh.h"

#include <array>
#include <glm/vec2.hpp>
#include <vector>

class MeshClipper
{
public:
    /// Adds a mask by its four corners, in their order around it.
    void AddShape(const std::array<glm::vec2, 4>& p_corners);

    /// Appends the part of p_mesh that is inside all shapes.
    void Clip(const UiMesh& p_mesh, UiMesh& p_into) const;

private:
    /// Points whose Side is 0 or more are inside.
    struct Edge
    {
        glm::vec2 m_normal;
        float m_offset;
        float Side(const glm::vec2& p_point) const { return m_normal.x * p_point.x + m_normal.y * p_point.y - m_offset; }
    };
    std::vector<Edge> _edges;
};
