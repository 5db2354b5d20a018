/*
 * Init stores the range and shows the first number; TriggerAnimation, called directly or after the
 * delay, runs Count, which redraws the label when its whole number changes.
 */
#include "core/widget/NumberAnimation.h"

#include "core/util/Utils.h"
#include "engine/object/Clock.h"
#include "engine/ui/text/Text.h"

#include <algorithm>

void NumberAnimation::Init(int p_value, int p_newValue, float p_duration, float p_delay)
{
    m_value = p_value;
    m_newValue = p_newValue;
    m_duration = p_duration;
    Show(p_value);
    if (p_delay > 0)
        CallLater("TriggerAnimation", p_delay);
}

void NumberAnimation::TriggerAnimation(std::function<void()> p_endAction)
{
    _endAction = std::move(p_endAction);
    // Otherwise two counts would write to the same label. The stopped one never calls back.
    _counting.Stop();
    _counting = StartRoutine(Count());
}

Routine NumberAnimation::Count()
{
    for (float time = 0; time < m_duration;)
    {
        time = std::min(time + Clock::Current().DeltaTime(), m_duration);
        const double way = static_cast<double>(m_newValue) - m_value;
        // From 100 to 200, the label shows 150 after half a second.
        if (const int value = static_cast<int>(m_value + way * std::min(time, 1.0f)); value != m_currentValue)
            Show(value);
        co_await EndOfFrame();
    }
    // A copy, because the action may call TriggerAnimation, which replaces _endAction.
    if (const auto endAction = _endAction)
        endAction();
}

void NumberAnimation::Show(int p_value)
{
    m_currentValue = p_value;
    if (m_text)
        m_text->m_text = Quorvel::Utils::GroupNumberSeparated(p_value);
}
