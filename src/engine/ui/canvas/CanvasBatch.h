#pragma once
// Triangles of canvases in the driver's memory. Successive triangles with the same material are one draw.
//
// A canvas on the screen has its own batch, which stays until its picture changes. Canvases in the scene share two batches that are filled
// anew for each drawing, because signs move, and the farther ones must come first.
#include "engine/ui/canvas/UiMesh.h"

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <span>
#include <vector>

class Material;

class CanvasBatch
{
public:
    /// Successive triangles with the same material; null is the interface's own.
    struct Part
    {
        std::shared_ptr<Material> m_material;
        std::size_t m_firstIndex = 0, m_indexCount = 0;
    };

    CanvasBatch() = default;
    ~CanvasBatch();
    CanvasBatch(const CanvasBatch&) = delete;
    CanvasBatch& operator=(const CanvasBatch&) = delete;

    void Clear();
    bool IsEmpty() const { return _indices.empty(); }
    /// Appends a mesh with its parts, transformed by p_place.
    void Add(const UiMesh& p_mesh, std::span<const Part> p_parts, const glm::mat4& p_place);
    /// With a depth test, things of the scene can hide it.
    void Draw(const glm::mat4& p_view, bool p_depthTest);

private:
    struct Vertex
    {
        glm::vec3 m_position;
        glm::vec2 m_uv;
        std::uint32_t m_color;
    };
    void Upload();

    std::vector<Vertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Part> _parts;
    bool _isUploaded = false;
    unsigned _array = 0, _vertexBuffer = 0, _indexBuffer = 0;
};
