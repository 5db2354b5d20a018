/*
 * Holds a skill back until its squad can perform it. Trigger only sets a flag; Update tries again
 * each time until there is a group without frozen units, then plays the sequence once.
 */
#include "battle/skill/SquadContainer.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/animation/Animator.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>

namespace
{
glm::vec3 Origin(const SquadGroup& p_group)
{
    const auto hero = std::ranges::find_if(p_group.m_units, [](const Ref<Unit>& p_unit)
                                           { return p_unit && p_unit->m_unitData->m_isHero && p_unit->m_transform; });
    // Without a usable hero the group's centre serves, and without movement the zero point.
    if (hero != p_group.m_units.end())
        return (*hero)->m_transform->Position();
    return p_group.m_move ? p_group.m_move->Centroid() : glm::vec3(0);
}
} // namespace

void SquadContainer::Init(const std::shared_ptr<Squad>& p_squad)
{
    _squad = p_squad;
}

void SquadContainer::Update()
{
    const auto group = _triggered && !_done && _squad ? _squad->m_group.Lock() : nullptr;
    if (!group || !m_sequence || group->OneUnitHasFlag(UnitFlag::Frozen))
        return;
    _done = true;
    // The sequence gets its own copy, so values added later don't change its context while it
    // runs.
    const auto context = std::make_shared<Dictionary>(_context);
    context->Set("destination", Owner().Position());
    context->Set("origin", Origin(*group));
    SequenceSystem::PlaySequence(m_sequence, context, group, group->m_transform, nullptr);
}
