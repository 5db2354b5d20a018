#pragma once
// Returns an effect to its pool some time after it was told to. Effects without one stay until somebody else ends them.
#include "engine/object/Component.h"

class FXAutoDestroy : public Component
{
public:
    /// Says whether an effect returns by itself. A pooled object may have done so in its life before, and not in this one.
    static void Set(SceneObject& p_effect, bool p_returns);

    /// In scaled seconds. Nothing happens when it is switched off, or when the object is in its pool already.
    void ScheduleDestroy(float p_delay);

private:
    Routine Despawn(float p_delay);

    BOOST_DESCRIBE_CLASS(FXAutoDestroy, (Component), (ScheduleDestroy), (), ())
};
