/*
 * Finds the screen rectangles that images occupy, counts how many signs they would hide after a
 * move, and searches for a move that hides fewer. The search itself knows neither signs nor
 * covers: it relies on a counting function, for which CountCovered with fixed lists is suited.
 * Nothing is kept between calls.
 */
#include "presentation/camera/ClearView.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"

#include <algorithm>
#include <cmath>

std::vector<Rect> ClearView::Covers(const Canvas& p_canvas, const SceneObject& p_view, float p_gap, bool p_withHidden)
{
    std::vector<Rect> covers;
    const auto add = [&](const Rect& p_cover)
    {
        // Leaves out images inside earlier ones, mostly icons on a plate or a button.
        const auto isInside = [&](const Rect& p_other) { return p_other.Contains(p_cover.m_min) && p_other.Contains(p_cover.Max()); };
        // Only earlier images are compared, so a small one found before the larger one around it
        // stays in the list. That doesn't change a count, since CountCovered counts a sign once
        // however many covers it meets.
        if (std::ranges::none_of(covers, isInside))
            covers.push_back(p_cover);
    };
    for (std::size_t i = 0; i < p_canvas.Owner().ChildCount(); ++i)
        if (const SceneObject& part = p_canvas.Owner().ChildAt(i); part.IsActive() && !p_view.IsChildOf(part))
            for (const auto& image : part.GetComponentsInChildren<Image>(p_withHidden))
                if (image->IsEnabled() && image->m_color.a > 0)
                    add(image->GetRect().ScreenRect().Grown(p_gap * p_canvas.ScaleFactor()));
    return covers;
}

std::ptrdiff_t ClearView::CountCovered(const std::vector<Rect>& p_signs, const std::vector<Rect>& p_covers, const glm::vec2& p_way)
{
    return std::ranges::count_if(p_signs,
                                 [&](const Rect& p_sign)
                                 {
                                     const Rect moved{p_sign.m_min + p_way, p_sign.m_size};
                                     return std::ranges::any_of(p_covers, [&](const Rect& p_cover) { return moved.Overlaps(p_cover); });
                                 });
}

glm::vec2 ClearView::WayOut(const std::function<std::ptrdiff_t(const glm::vec2&)>& p_countCovered, const glm::vec2& p_least,
                            const glm::vec2& p_most, float p_unit)
{
    constexpr int kSteps = 80, kDirections = 24;
    constexpr float kStep = 10; ///< units
    glm::vec2 best(0);
    std::ptrdiff_t fewest = p_countCovered(best);
    for (int i = 0; i < kSteps * kDirections && fewest > 0; ++i)
    {
        // Goes around rings from the inside outwards, in steps of 15 degrees: i = 50 is in the
        // third ring (50 / 24 = 2), 30 units away, at 30 degrees (50 % 24 = 2).
        const float angle = 6.2832f * static_cast<float>(i % kDirections) / kDirections;
        const glm::vec2 way = glm::vec2(std::cos(angle), std::sin(angle)) * (kStep * static_cast<float>(1 + i / kDirections) * p_unit);
        if (glm::clamp(way, p_least, p_most) != way)
            continue;
        // Must be strictly fewer, so that the shorter move, which was tried earlier, wins a tie.
        if (const std::ptrdiff_t covered = p_countCovered(way); covered < fewest)
        {
            fewest = covered;
            best = way;
        }
    }
    return best;
}
