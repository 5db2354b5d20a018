/*
 * Run asks FxSystem either for a single effect without targets or for one effect per target, and
 * Raises tells whether the step's event comes at once.
 */
#include "presentation/effect/FxStep.h"

#include "presentation/effect/FxSystem.h"
#include "sequence/engine/Sequence.h"

#include <fmt/format.h>

using namespace Quorvel;

void FxStep::Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const
{
    const Value source = p_sequence.Owner();
    if (m_origin != FxOrigin::Target && m_parentMode != FxParentMode::Move && m_parentMode != FxParentMode::Thunder)
    {
        p_sequence.Note(*this, "one effect");
        FxSystem::AddFx(*this, p_sequence, source, {}, m_delay);
        return;
    }
    const bool isToPosition = m_destination == FxDestination::Position;
    const Value::List targets = p_sequence.GetElements(isToPosition ? m_positionDestination : "", p_parameters, true);
    p_sequence.Note(*this, fmt::format("{} targets", targets.size()));
    // The first target has no delay: with m_delay 0.5, three effects start after 0, 0.5 and 1
    // seconds.
    for (std::size_t i = 0; i < targets.size(); ++i)
        FxSystem::AddFx(*this, p_sequence, source, {targets[i]}, static_cast<float>(i) * m_delay);
}

std::vector<SequenceStep::Raised> FxStep::Raises() const
{
    // The other modes finish the step on arrival, which takes time even without a delay.
    const bool isAtOnce = m_delay <= 0 && (m_parentMode == FxParentMode::World || m_parentMode == FxParentMode::Parented);
    return {{m_eventTriggered, isAtOnce}};
}
