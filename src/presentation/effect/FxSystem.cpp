#include "presentation/effect/FxSystem.h"

#include "core/event/Notification.h"
#include "presentation/effect/FxStep.h"
#include "sequence/engine/SequenceSystem.h"

using namespace Quorvel;

void FxSystem::AddFx(const FxStep& p_step, Sequence& p_sequence, const Value&, const Value::List& p_targets, float p_delay)
{
    const ParameterPtr hit = NotificationParameter::Set({SequenceSystem::kHittenObject, p_targets});
    const ParameterPtr parameters = p_targets.empty() ? nullptr : hit;
    if (p_delay > 0)
        SequenceSystem::RaiseLater(p_sequence, p_step.m_eventTriggered, p_delay, parameters);
    else
        p_step.Finish(p_sequence, parameters);
}
