/*
 * Shows the ring of a unit whose squad is in hand or being edited, and places the area that
 * touches hit. Start and the event handlers lead to UpdateSelection or UpdateColor, which work out
 * the ring afresh from the unit and its squad, so nothing from an event is kept. While Animate is
 * on, the repeated Blink flips the ring on top of that state.
 */
#include "battle/unit/UnitSelection.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/renderer/Renderer.h"
#include "presentation/look/MPC.h"
#include "session/User.h"

#include <glm/geometric.hpp>

namespace
{
constexpr float kBlinkPeriod = 0.5f;
}

void UnitSelection::Init()
{
    if (m_selectableTransform)
        m_selectableTransform->SetActive(m_unit && m_unit->m_team == User::Team());
}

void UnitSelection::Start()
{
    NotificationSystem::Subscribe(this);
    if (m_selectableCollider && m_unit)
        m_selectableCollider->SetEnabled(m_unit->m_unitData->m_isSelectable);
    UpdateColor();
    UpdateSelection();
}

std::shared_ptr<Squad> UnitSelection::GetSquad() const
{
    return m_unit && m_unit->m_group ? m_unit->m_group->m_squad : nullptr;
}

void UnitSelection::UpdateColor()
{
    const std::shared_ptr<Squad> squad = GetSquad();
    if (m_selectionRenderer && squad && squad->m_hero && !m_unit->m_unitData->m_summon)
        m_selectionRenderer->OwnMaterial().SetColor(MPC::Instance().COLOR_OUTER_COLOR, squad->m_hero->m_heroBannerColor);
}

void UnitSelection::UpdateSelection()
{
    if (!m_selection || !m_unit)
        return;
    const std::shared_ptr<Squad> squad = GetSquad();
    // The squad is tested first because a unit without one would otherwise match a null
    // SquadEdited and light its ring.
    const bool isSelected = squad && (squad->IsInHand() || squad == EditSquadSystem::SquadEdited());
    m_selection->SetActive(!m_unit->HasFlag(UnitFlag::Dead) && (_animate || isSelected));
}

void UnitSelection::Animate(bool p_animate)
{
    _animate = p_animate;
    // Without this, a second Animate(true) would leave two timers flipping the same ring.
    CancelCalls("Blink");
    UpdateSelection();
    if (!p_animate)
        return;
    // UpdateSelection has just lit the ring of a living unit, so this flip darkens it at once. It
    // lights again after 0.5 s, which makes a full cycle of 1 s.
    Blink();
    CallRepeatedly("Blink", kBlinkPeriod, kBlinkPeriod);
}

void UnitSelection::Blink()
{
    if (m_selection)
        m_selection->SetActive(!m_selection->IsActiveSelf());
}

void UnitSelection::UpdateSelectableArea()
{
    if (!m_unit || !m_unit->m_group || !m_unit->m_group->m_move)
        return;
    if (m_selectableCollider)
        m_selectableCollider->m_radius = 2 * m_unit->m_unitData->m_size;
    const glm::vec3 position = Owner().Position();
    const glm::vec3 toCentre = m_unit->m_group->m_move->Centroid() - position;
    const float distance = glm::length(toCentre);
    // The step has length 1 however far the centroid is: at distance 4, toCentre is divided by 4.
    // At distance 0 there is no direction to divide out, so the area stays on the unit.
    if (m_selectableTransform)
        m_selectableTransform->SetPosition(distance > 0 ? position + toCentre / distance : position);
}
