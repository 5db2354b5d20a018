/*
 * Applies the number already computed for an effect to the life of its target.
 */
#include "sequence/library/scene/ActionSystemEffect.h"

#include "battle/unit/Unit.h"
#include "battle/unit/UnitLife.h"
#include "sequence/effect/Effect.h"
#include "sequence/effect/EffectStep.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/SequenceSystem.h"

void ActionSystemEffect::ImpactHP(Quorvel::Effect& p_effect)
{
    const auto unit = p_effect.m_target.As<Unit>();
    if (!unit)
        throw ScriptError("works on units only");
    const glm::vec3 position = Script::Position(*p_effect.m_context, SequenceSystem::kSelfPos);
    const int value = p_effect.m_computedEffectIntValue;
    // A value of zero, or a unit without m_life, leaves nothing to change.
    if (value == 0 || !unit->m_life)
        return;
    // The sign picks the path: 30 is registered as healing, while -30 goes to ApplyDamage with its
    // minus sign kept.
    if (value > 0)
        unit->m_life->RegisterLifeModification(value, p_effect.m_template->m_tag, position, -1);
    else
        unit->m_life->ApplyDamage(value, false, 0, p_effect.m_template->m_tag, position, -1);
}
