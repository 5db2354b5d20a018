/*
 * Narrows a list of candidates from the sequence's context down to a result list in the same
 * context. Run finds the source, then Targetting works on its own copy of the list: the function
 * filters it, Sort orders it by distance from the source or at random, and SubsetTarget cuts it.
 * The cut keeps the front, so it has to come after the sort.
 */
#include "sequence/engine/TargettingStep.h"

#include "core/util/Utils.h"
#include "engine/object/SceneObject.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace
{
/// The scene object of the element's agent; null when it has no agent.
SceneObject* TransformOf(const Value& p_element)
{
    const auto agent = SequenceSystem::Agent(p_element.As<Object>());
    return agent ? agent->m_transform.Get() : nullptr;
}
} // namespace

void TargettingStep::Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const
{
    Targetting(p_sequence, p_sequence.GetElement(m_sourceGroup, p_parameters));
}

void TargettingStep::Targetting(Sequence& p_sequence, const Value& p_source) const
{
    // A missing group counts as an empty list; the step still stores a result and finishes.
    const Value* const group = p_sequence.m_context->Find(m_targetGroup.empty() ? SequenceSystem::kTargets : m_targetGroup);
    Value::List candidates;
    if (group)
        candidates.assign(group->Items().begin(), group->Items().end());
    const std::size_t count = candidates.size();
    // The function works by changing candidates in place; its return value isn't used.
    m_function.Invoke(candidates, p_source);
    Sort(p_source, candidates);
    SubsetTarget(candidates);
    // Noted before the list is moved away, as "3 of 8" for three kept out of eight.
    p_sequence.Note(*this, fmt::format("{} of {}", candidates.size(), count));
    p_sequence.m_context->Set(m_resultGroup, std::move(candidates));
    // Comes last, so that the result is already in the context for whatever follows.
    Finish(p_sequence);
}

std::optional<glm::vec3> TargettingStep::PositionOf(const Value& p_source)
{
    if (const auto* const position = p_source.TryGet<glm::vec3>())
        return *position;
    // A unit's local position is its world position, except on a turtle: units stand below a group's object, which never leaves the origin.
    const SceneObject* const object = TransformOf(p_source);
    return object ? std::optional(object->LocalPosition()) : std::nullopt;
}

void TargettingStep::Sort(const Value& p_source, Value::List& p_candidates) const
{
    if (m_sort == TargetSort::RandomOrder)
        return Quorvel::Utils::Shuffle(p_candidates);

    // Without a position to measure from, the list keeps its order and all its elements.
    const auto from = PositionOf(p_source);
    if (!from)
        return;
    std::vector<std::pair<float, Value>> byDistance;
    // A candidate without a scene object has no distance and drops out of the list here.
    for (Value& candidate : p_candidates)
        if (const SceneObject* const target = TransformOf(candidate))
            byDistance.emplace_back(glm::distance(target->Position(), *from), std::move(candidate));
    // Stable, so candidates at equal distance keep their earlier order.
    std::ranges::stable_sort(
        byDistance, [&](float p_left, float p_right) { return m_sort == TargetSort::NearToFar ? p_left < p_right : p_left > p_right; },
        &std::pair<float, Value>::first);
    p_candidates.clear();
    for (auto& [distance, candidate] : byDistance)
        p_candidates.push_back(std::move(candidate));
}

// With m_maxPercentage 0.5, seven candidates give 3.5 and keep 4, five give 2.5 and keep 2, and
// one gives 0.5, which rounds to 0 and keeps that one.
void TargettingStep::SubsetTarget(Value::List& p_candidates) const
{
    const auto count = static_cast<float>(p_candidates.size());
    // Halves round to the even neighbour. A share that rounds to 0 keeps all.
    const float limit = m_maxPercentage > 0 ? std::nearbyint(count * m_maxPercentage) : static_cast<float>(m_maxNumber);
    if (limit > 0 && limit < count)
        p_candidates.resize(static_cast<std::size_t>(limit));
}
