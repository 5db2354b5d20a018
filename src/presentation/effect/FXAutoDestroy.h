#pragma once
// Returns an effect to its pool after a delay. Effects without this component stay until other code ends them.
#include "engine/object/Component.h"

class FXAutoDestroy : public Component
{
public:
    /// Sets whether an effect returns by itself. A pooled object may have another setting from an earlier use.
    static void Set(SceneObject& p_effect, bool p_returns);

    /// Returns the effect after p_delay scaled seconds. Does nothing when disabled, or when the object is in its pool already.
    void ScheduleDestroy(float p_delay);

private:
    Routine Despawn(float p_delay);

    BOOST_DESCRIBE_CLASS(FXAutoDestroy, (Component), (ScheduleDestroy), (), ())
};
