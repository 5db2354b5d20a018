/*
 * Compares a due time with the battle clock, and tells listeners of a new time once it is stored.
 */
#include "plan/order/Timer.h"

#include "battle/flow/TimerSystem.h"
#include "core/event/NotificationSystem.h"

bool Timer::ShouldTrigger() const
{
    return TimerSystem::TimeCurrent() > static_cast<float>(m_triggerTime);
}

void Timer::SetTime(int p_seconds)
{
    m_triggerTime = p_seconds;
    NotificationSystem::Publish(TimerUpdateEvent{Share(*this)});
}
