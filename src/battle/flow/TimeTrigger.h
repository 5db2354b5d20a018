#pragma once
// Calls the functions that its template binds, at every fixed step after the battle has run for some seconds. Bind only what may be
// repeated, like SquadContainer::Trigger. Heroes' timed skills use it.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

class TimeTrigger : public Component
{
public:
    Callbacks m_onTrigger;

    void FixedUpdate() override;
    /// Starts the timer. Only the first call counts.
    void Init(float p_seconds);

private:
    bool _init = false;
    float _timeCurrent = 0;
    float _timeTotal = 0;

    BOOST_DESCRIBE_CLASS(TimeTrigger, (Component), (m_onTrigger), (), ())
};
