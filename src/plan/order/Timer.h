#pragma once
// The time at which an order or a hero's skill is due, on the battle clock, or the length of the pause at a waypoint.
#include "engine/object/Object.h"

class Timer : public Object
{
public:
    int m_triggerTime; ///< seconds on the battle clock, or length of the pause in seconds

    explicit Timer(int p_triggerTime) : m_triggerTime(p_triggerTime) {}

    /// True once the clock is past the time, not yet when it has just reached it.
    bool ShouldTrigger() const;
    /// Sets the time and publishes TimerUpdateEvent.
    void SetTime(int p_seconds);
};

/// A timer's time was set with SetTime.
struct TimerUpdateEvent
{
    std::shared_ptr<Timer> m_timer;
};
