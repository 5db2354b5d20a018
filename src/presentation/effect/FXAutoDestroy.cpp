/*
 * Adds or switches the component that returns its object to the pool, after a wait in a routine.
 */
#include "presentation/effect/FXAutoDestroy.h"

#include "core/pool/PoolSystem.h"

void FXAutoDestroy::Set(SceneObject& p_effect, bool p_returns)
{
    // Adds nothing when p_returns is false, because an effect without the component stays anyway.
    if (auto* const present = p_effect.GetComponent<FXAutoDestroy>())
        present->SetEnabled(p_returns);
    else if (p_returns)
        p_effect.AddComponent<FXAutoDestroy>();
}

void FXAutoDestroy::ScheduleDestroy(float p_delay)
{
    if (IsEnabled())
        StartRoutine(Despawn(p_delay));
}

Routine FXAutoDestroy::Despawn(float p_delay)
{
    co_await Seconds(p_delay);
    PoolSystem::Despawn(&Owner());
}
