/*
 * Turns a step into effects: it finds the targets, makes one Effect for each, with the step and
 * the sequence's context shared between them, and hands it to EffectSystem.
 */
#include "sequence/effect/EffectStep.h"

#include "engine/object/SceneObject.h"
#include "sequence/effect/EffectSystem.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"

#include <fmt/format.h>

using namespace Quorvel;

namespace
{
// The position in the context wins, and the agent's serves only when that entry is none. An entry
// of another type gives the origin.
glm::vec3 SourcePosition(const Sequence& p_sequence)
{
    const Value& start = Value(p_sequence.m_context)[SequenceSystem::kSelfPos];
    if (const auto* const position = start.TryGet<glm::vec3>())
        return *position;
    const auto agent = p_sequence.Agent();
    return start.IsNone() && agent && agent->m_transform ? agent->m_transform->Position() : glm::vec3(0);
}
} // namespace

void EffectStep::Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const
{
    const Value source = p_sequence.Owner();
    // Source, position and targets are fetched before the loop, so the effects of one run share
    // the same origin.
    const glm::vec3 sourcePosition = SourcePosition(p_sequence);
    const Value::List targets = p_sequence.GetElements(m_targetGroup, p_parameters, true);
    p_sequence.Note(*this, fmt::format("{} targets", targets.size()));
    for (const Value& target : targets)
    {
        const auto effect = std::make_shared<Effect>(std::static_pointer_cast<const EffectStep>(shared_from_this()), p_sequence.m_context);
        effect->m_source = source;
        effect->m_target = target;
        effect->m_sourcePos = sourcePosition;
        EffectSystem::AddEffect(effect);
    }
    Finish(p_sequence);
}
