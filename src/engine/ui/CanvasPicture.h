#pragma once
// What was last built for a canvas: the mesh of each graphic, and all of them together as the driver has them.
//
// CanvasSystem owns the moments: it lays out when the tree's fingerprint changes, and the picture is rebuilt when it is
// drawn next. A graphic whose own settings and size stayed the same keeps its mesh.
#include "engine/ui/UiMesh.h"

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <memory>
#include <unordered_map>
#include <vector>

class Canvas;
class Graphic;
class Material;
struct CanvasWalk;
struct VisibleGraphic;

class CanvasPicture
{
public:
    CanvasPicture() = default;
    ~CanvasPicture();
    CanvasPicture(const CanvasPicture&) = delete;
    CanvasPicture& operator=(const CanvasPicture&) = delete;

    std::uint64_t m_laidOut = 0; ///< the tree's fingerprint after its last layout

    void Draw(const Canvas& p_canvas);

private:
    struct KeptMesh
    {
        UiMesh m_mesh;
        std::uint64_t m_key = 0; ///< what it was built from
        unsigned m_build = 0;    ///< the last build that needed it
    };
    /// Neighbours with the same material.
    struct Part
    {
        std::shared_ptr<Material> m_material;
        std::size_t m_firstIndex = 0, m_indexCount = 0;
    };

    void Build(const Canvas& p_canvas);
    void Add(const VisibleGraphic& p_visible, const CanvasWalk& p_walk, const glm::mat4& p_toPixels, float p_scale);
    const UiMesh& MeshOf(Graphic& p_graphic, float p_scale);
    void Upload();

    std::unordered_map<const Graphic*, KeptMesh> _meshes;
    UiMesh _all; ///< in pixels of the canvas
    std::vector<Part> _parts;
    std::uint64_t _built = 0;
    unsigned _build = 0;
    unsigned _array = 0, _vertexBuffer = 0, _indexBuffer = 0;
};
