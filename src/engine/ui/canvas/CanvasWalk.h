#pragma once
// One walk through a canvas's tree, for drawing and for touches: what is visible, in drawing order, and under which masks.
#include "engine/ui/Rect.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

class Canvas;
class Graphic;
class Mask;
class SceneObject;

struct VisibleGraphic
{
    Graphic* m_graphic = nullptr;
    float m_alpha = 1; ///< product of all groups around it
    bool m_blocksTouches = true;
    int m_mask = -1; ///< index in CanvasWalk::m_masks of the innermost mask around it; -1: none
    int m_order = 0; ///< sorting order that an inner canvas gives it, else 0
};

struct MaskLink
{
    Rect m_rect; ///< in the space of the mask's object
    const SceneObject* m_object = nullptr;
    int m_parent = -1;
};

struct CanvasWalk
{
    /// Valid until the next change of the tree.
    explicit CanvasWalk(const Canvas& p_canvas);

    std::vector<VisibleGraphic> m_graphics;
    std::vector<MaskLink> m_masks;

private:
    void Visit(const SceneObject& p_object, VisibleGraphic p_around, bool p_isRoot);
};

/// A hash of the enabled interface components at and below an object, and of the places of the objects below it. A canvas that moves in the
/// scene therefore keeps its picture.
std::uint64_t TreeFingerprint(const SceneObject& p_object);
