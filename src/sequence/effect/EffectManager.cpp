/*
 * Keeps the statuses of a target and applies changes to the list in a fixed order. AddStatus and
 * RemoveStatus only queue; UpdateStatus advances the running statuses, then lets the new ones
 * join, then takes out the removed ones.
 */
#include "sequence/effect/EffectManager.h"

#include "sequence/effect/Effect.h"
#include "sequence/effect/EffectStep.h"

#include <algorithm>
#include <utility>

using namespace Quorvel;

std::shared_ptr<Effect> EffectManager::FindStatus(std::string_view p_name) const
{
    const auto found =
        std::ranges::find(_currentIndirectEffects, p_name, [](const auto& p_each) { return std::string_view(p_each->m_template->m_name); });
    return found == _currentIndirectEffects.end() ? nullptr : *found;
}

void EffectManager::AddStatus(const std::shared_ptr<Effect>& p_effect)
{
    if (const auto running = FindStatus(p_effect->m_template->m_name))
    {
        // The new effect is dropped. Only the duration restarts, while the tick clock of the
        // running one goes on.
        if (p_effect->m_template->m_resetDurationOnReaffect)
            running->m_currentDuration = 0;
        return;
    }
    p_effect->m_currentDuration = 0;
    p_effect->m_cumulatedComputedValueEffect = 0;
    _toAddIndirect.push_back(p_effect);
    // Acts at once, before the status has joined, so HasStatus is still false for it while its
    // functions run.
    if (p_effect->m_template->m_indirectTrigger == EffectIndirectTrigger::AtStart)
        p_effect->Apply();
}

void EffectManager::RemoveStatus(std::string_view p_name)
{
    std::ranges::copy_if(_currentIndirectEffects, std::back_inserter(_toRemoveIndirect),
                         [&](const auto& p_each) { return p_each->m_template->m_name == p_name; });
}

void EffectManager::RemoveAllStatus()
{
    _currentIndirectEffects.clear();
    _toAddIndirect.clear();
}

void EffectManager::UpdateStatus(float p_seconds)
{
    // Nothing is added to the list during the loop, but RemoveAllStatus may empty it.
    for (std::size_t i = 0; i < _currentIndirectEffects.size(); ++i)
    {
        // This copy keeps the effect alive if RemoveAllStatus empties the list during its update.
        const auto effect = _currentIndirectEffects[i];
        effect->UpdateStatus(p_seconds);
        if (effect->m_isFinished)
            RemoveStatus(effect);
    }
    // Joining comes before leaving, so an effect in both queues is gone afterwards.
    std::ranges::move(std::exchange(_toAddIndirect, {}), std::back_inserter(_currentIndirectEffects));
    for (const auto& effect : std::exchange(_toRemoveIndirect, {}))
        std::erase(_currentIndirectEffects, effect);
}
