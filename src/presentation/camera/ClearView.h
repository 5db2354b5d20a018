#pragma once
// Finds out how to move a view so that buttons and plates cover as few signs or markers as possible.
//
// All rectangles and moves are in pixels.
#include "engine/ui/Rect.h"

#include <cstddef>
#include <functional>
#include <vector>

class Canvas;
class SceneObject;

namespace ClearView
{
/// The rectangles of a canvas's visible images, with p_gap units around each. Leaves out the part of the canvas that contains p_view. With
/// p_withHidden, images that are hidden inside an active part count too.
std::vector<Rect> Covers(const Canvas& p_canvas, const SceneObject& p_view, float p_gap, bool p_withHidden = false);

/// How many signs would be covered if all moved by p_way.
std::ptrdiff_t CountCovered(const std::vector<Rect>& p_signs, const std::vector<Rect>& p_covers, const glm::vec2& p_way);

/// Tries moves of up to 800 units between p_least and p_most. Returns the shortest that leaves the fewest covered; 0 when none is better. A
/// unit has p_unit pixels.
glm::vec2 WayOut(const std::function<std::ptrdiff_t(const glm::vec2&)>& p_countCovered, const glm::vec2& p_least, const glm::vec2& p_most,
                 float p_unit);
} // namespace ClearView
