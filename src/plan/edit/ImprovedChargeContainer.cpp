/*
 * Init stores the squad and the distance and publishes a first event; from then on Update compares
 * each new check with the remembered result and publishes only when the result flips. Until a
 * squad is set and has a group, Update does nothing.
 */
#include "plan/edit/ImprovedChargeContainer.h"

#include "army/Squad.h"
#include "battle/group/SquadGroup.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/World.h"
#include "session/SessionState.h"

#include <glm/geometric.hpp>

void ImprovedChargeContainer::Init(const std::shared_ptr<Squad>& p_squad, float p_distance)
{
    if (Session::State() != UserState::EditingPassive)
        return;
    _squad = p_squad;
    _improvedChargeDistance = p_distance;
    // A second Init keeps the display made by the first.
    if (m_improvedChargeDisplayTemplate && !_improvedChargeDisplay)
        _improvedChargeDisplay = Instantiate(*m_improvedChargeDisplayTemplate, m_improvedChargeDisplayParent.Get());
    m_currentIsBelowDistance = IsBelowDistance();
    NotificationSystem::Publish(ImprovedChargeContainerEvent{m_currentIsBelowDistance, true});
}

void ImprovedChargeContainer::Update()
{
    if (!_squad || !_squad->m_group)
        return;
    const bool isBelow = IsBelowDistance();
    if (isBelow != m_currentIsBelowDistance)
        NotificationSystem::Publish(ImprovedChargeContainerEvent{isBelow, false});
    m_currentIsBelowDistance = isBelow;
}

bool ImprovedChargeContainer::IsBelowDistance() const
{
    const auto group = _squad ? _squad->m_group.Lock() : nullptr;
    // Without a group or its movement the squad counts as too far. The comparison is strict: at
    // exactly the set distance the result is still false.
    return group && group->m_move && glm::distance(Owner().Position(), group->m_move->Centroid()) < _improvedChargeDistance;
}

void ImprovedChargeContainer::SetImprovedChargeDisplayObjectState(bool p_isShown)
{
    if (_improvedChargeDisplay)
        _improvedChargeDisplay->SetActive(p_isShown);
}
