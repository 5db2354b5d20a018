/*
 * Carries out one effect on one target, with functions and timing taken from the shared step.
 * UpdateStatus keeps two clocks, one for the whole duration and one for the gap between ticks.
 */
#include "sequence/effect/Effect.h"

#include "sequence/effect/EffectStep.h"
#include "sequence/effect/EffectSystem.h"

using namespace Quorvel;

Effect::Effect(std::shared_ptr<const EffectStep> p_template, std::shared_ptr<Dictionary> p_context)
    : m_template(std::move(p_template)), m_context(std::move(p_context))
{
}

void Effect::Apply()
{
    for (const Method<Effect>& function : m_template->m_functions)
        function.Invoke(*this);
    // Added last, so the functions see the sum of the earlier calls.
    m_cumulatedComputedValueEffect += m_computedEffectIntValue;
}

void Effect::UpdateStatus(float p_seconds)
{
    if (m_template->m_indirectTime <= 0)
        return;
    const bool isTargetThere = EffectSystem::IsThere(m_target.As<Object>());
    m_currentDuration += p_seconds;
    _currentTick += p_seconds;
    // A target that is gone ends the status early, without a last Apply.
    m_isFinished = !isTargetThere || m_currentDuration >= m_template->m_indirectTime;
    if (_currentTick < EffectSystem::m_tickRate)
        return;
    _currentTick = 0; // drops the excess: ticks fall on whole fixed steps
    if (isTargetThere && m_template->m_indirectTrigger == (m_isFinished ? EffectIndirectTrigger::AtEnd : EffectIndirectTrigger::EachTick))
        Apply();
}
