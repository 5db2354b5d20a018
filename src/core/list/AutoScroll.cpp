/*
 * Moves a scroll view from top to bottom over time, after a delay.
 */
#include "core/list/AutoScroll.h"

#include "engine/animation/Ease.h"
#include "engine/object/Clock.h"
#include "engine/ui/widget/ScrollView.h"

#include <algorithm>

void AutoScroll::Update()
{
    if (!_animate || !m_scroll)
        return;
    _currentTime += Clock::Current().DeltaTime();
    const float rolled = _currentTime - m_delay;
    if (rolled <= 0)
        return;
    // Position 1 is the top, 0 the bottom. A duration of 0 jumps there at once.
    m_scroll->SetVerticalPosition(1 - Apply(Ease::Smooth, m_duration > 0 ? std::min(rolled / m_duration, 1.0f) : 1));
    _animate = rolled <= m_duration;
}
