/*
 * Counts a label from one number to another: Animate stores the range and restarts the time, then
 * Update advances it each frame and redraws until the duration has passed.
 */
#include "core/widget/AutoIncrementText.h"

#include "core/util/Utils.h"
#include "engine/object/Clock.h"
#include "engine/ui/text/Text.h"

#include <algorithm>
#include <cmath>

void AutoIncrementText::Animate(const std::string& p_prefix, const std::string& p_suffix, int p_valueFrom, int p_valueTo, float p_duration)
{
    _prefix = p_prefix;
    _suffix = p_suffix;
    _valueFrom = p_valueFrom;
    _valueTo = p_valueTo;
    m_duration = p_duration;
    _currentTime = 0;
    _animate = true;
    Show();
}

void AutoIncrementText::Update()
{
    if (!_animate)
        return;
    _currentTime += Clock::Current().DeltaTime();
    Show();
    // Tested after Show, so the frame that passes the end still draws the final value.
    _animate = _currentTime <= m_duration;
}

void AutoIncrementText::Show()
{
    Text* const label = m_text ? m_text.Get() : GetComponent<Text>();
    if (!label)
        return;
    // Double precision, because a float can't hold every large balance exactly.
    const double share = m_duration > 0 ? std::min(static_cast<double>(_currentTime) / m_duration, 1.0) : 1;
    // Fractions are rounded up: a quarter of the way from 0 to 10 is 2.5, shown as 3.
    const double value = share < 1 ? _valueFrom + (static_cast<double>(_valueTo) - _valueFrom) * share : _valueTo;
    label->m_text = _prefix + Quorvel::Utils::GroupNumberSeparated(static_cast<int>(std::ceil(value))) + _suffix;
}
