#pragma once
// Keeps what the player looks for clear of the screen's buttons and plates: the signs over his camp, the markers on his map.
//
// All rectangles are in pixels.
#include "engine/ui/Rect.h"

#include <cstddef>
#include <functional>
#include <vector>

class Canvas;
class SceneObject;

namespace ClearView
{
/// What a canvas shows, with a gap of so many units around it; without that part of it to which p_view belongs. Those that are hidden
/// now may count, too.
std::vector<Rect> Covers(const Canvas& p_canvas, const SceneObject& p_view, float p_gap, bool p_withHidden = false);

/// How many signs lie below covers once all have gone this way.
std::ptrdiff_t CountCovered(const std::vector<Rect>& p_signs, const std::vector<Rect>& p_covers, const glm::vec2& p_way);

/// The shortest way between two limits on which the fewest are covered; 0 when there is no better place. A unit is so many pixels.
glm::vec2 WayOut(const std::function<std::ptrdiff_t(const glm::vec2&)>& p_countCovered, const glm::vec2& p_least, const glm::vec2& p_most,
                 float p_unit);
} // namespace ClearView
