#pragma once
// What was last built for a canvas: the mesh of each graphic, and all of them together.
//
// CanvasSystem lays out the tree when its fingerprint changes; the picture is rebuilt when it is drawn next. A graphic that was only moved
// keeps its mesh.
#include "engine/ui/canvas/CanvasBatch.h"
#include "engine/ui/canvas/UiMesh.h"

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <unordered_map>
#include <vector>

class Canvas;
class Graphic;
struct CanvasWalk;
struct VisibleGraphic;

class CanvasPicture
{
public:
    std::uint64_t m_laidOut = 0; ///< the tree's fingerprint after its last layout

    /// Changes with the layout and with the materials that it was last drawn with.
    std::uint64_t Fingerprint() const;
    /// Draws a canvas of the mode Overlay or Camera.
    void Draw(const Canvas& p_canvas);
    /// Adds a canvas of the mode World at its place to p_scene, to be drawn with others.
    void AddTo(CanvasBatch& p_scene, const Canvas& p_canvas);

private:
    struct KeptMesh
    {
        UiMesh m_mesh;
        std::uint64_t m_key = 0; ///< hash of what it was built from
        unsigned m_build = 0;    ///< number of the last build that used it
    };
    void BuildWhenChanged(const Canvas& p_canvas);
    void Build(const Canvas& p_canvas, float p_scale);
    void Add(const VisibleGraphic& p_visible, const CanvasWalk& p_walk, const glm::mat4& p_toPixels, float p_scale);
    const UiMesh& MeshOf(Graphic& p_graphic, float p_scale);

    std::unordered_map<const Graphic*, KeptMesh> _meshes;
    UiMesh _all; ///< in pixels of the canvas
    std::vector<CanvasBatch::Part> _parts;
    CanvasBatch _batch; ///< what Draw draws; empty after each build until Draw fills it
    std::uint64_t _built = 0;
    unsigned _build = 0;
};
