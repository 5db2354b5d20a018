/*
 * Shifts a list's content by as much as a rectangle sticks out of the screen.
 */
#include "core/list/ScrollRectVerticalPosition.h"

#include "engine/render/Graphics.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/widget/ScrollView.h"

#include <algorithm>

void ScrollRectVerticalPosition::HandleEvent(const DisplayRectScrollEvent& p_event)
{
    RectTransform* const content = m_scrollRect ? m_scrollRect->m_content.Get() : nullptr;
    if (!content)
        return;
    const float below = std::min(p_event.Rect.m_min.y, 0.0f);
    const float above = std::max(p_event.Rect.Max().y - static_cast<float>(Graphics::Size().y), 0.0f);
    const Canvas* const canvas = content->GetCanvas();
    // A rectangle from y = -30 moves the content up by 30 pixels, or 15 units at a canvas scale of
    // 2. If both ends stick out, the lower one decides.
    const float pixels = below < 0 ? -below : -above;
    content->SetAnchoredPosition(content->AnchoredPosition() + glm::vec2(0, pixels / (canvas ? canvas->ScaleFactor() : 1)));
}
