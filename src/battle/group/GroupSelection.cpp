/*
 * Keeps the marks around a squad group in step with the orders being given. Each frame, Update
 * moves the root to the group's centre and decides anew whether the ring of the selected hero's
 * charge shows; the other marks react to events and to calls from outside. An event can concern
 * another group, so the charge handlers compare m_group with the groups in the event or with the
 * selected one. Charge sequences read their positions from _context, which PrepareCharge fills
 * before a sequence is started or triggered.
 */
#include "battle/group/GroupSelection.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "core/look/ColorPalette.h"
#include "core/util/Utils.h"
#include "engine/content/Assets.h"
#include "engine/object/World.h"
#include "engine/render/renderer/Renderer.h"
#include "plan/order/ActiveOrderSystem.h"
#include "plan/order/Order.h"
#include "plan/selection/GroupSelectionSystem.h"
#include "presentation/look/FadeMaterialValue.h"
#include "presentation/look/MPC.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <glm/geometric.hpp>

void GroupSelection::Start()
{
    NotificationSystem::Subscribe(this);
    // The ring has a radius of 1 metre, so the scale is the range itself: a range of 15 gives a
    // ring of 15 metres. It is read just once, here.
    if (m_aiSprite)
        m_aiSprite->SetLocalScale(glm::vec3(GlobalDataManager::Data().m_aiRange));
    // Each group has its own colours and fades.
    for (const Ref<Renderer>& renderer : {m_targetRenderer, m_outerRenderer})
        if (renderer)
            renderer->OwnMaterial();
    // Hides the ring until the first Update has decided about it.
    EnableTarget(false, 0, {});
}

void GroupSelection::Update()
{
    if (!m_group)
        return;
    const glm::vec3 centre = m_group->m_move ? m_group->m_move->Centroid() : glm::vec3(0);
    // Centroid returns zero for a group without units, so zero counts as "no place": the root then
    // stays where it was and the ring is hidden.
    const bool isPlaced = centre != glm::vec3(0);
    if (m_root && isPlaced)
        m_root->SetPosition(centre);
    if (isPlaced && IsChargeTarget())
        EnableTarget(true, ActiveOrderSystem::ChargeRange(), ColorPalette::Get("TargetValid"));
    else
        EnableTarget(false, 0, {});
}

// --- The charge of the selected hero ---

bool GroupSelection::IsChargeTarget() const
{
    // Dereferences m_group unchecked; Update, the caller, has tested it before.
    const auto selected = GroupSelectionSystem::SelectedGroup();
    return selected && !m_group->m_units.empty() && ActiveOrderSystem::CanCharge(*selected, *m_group, ActiveOrderSystem::Charge());
}

void GroupSelection::EnableTarget(bool p_enable, float p_range, const Color& p_color)
{
    // The colour is set even when there is no m_targetRoot to show or scale.
    if (m_targetRenderer)
        m_targetRenderer->OwnMaterial().SetColor(MPC::Instance().COLOR_OUTER_COLOR, p_color);
    if (!m_targetRoot)
        return;
    m_targetRoot->SetActive(p_enable);
    m_targetRoot->SetLocalScale(glm::vec3(p_range));
}

void GroupSelection::TriggerTargetRangeCharge(float p_value, float p_duration)
{
    if (m_targetRenderer && m_targetFadeMaterialValue)
        m_targetFadeMaterialValue->FadeValue(p_value, p_duration);
}

void GroupSelection::HandleEvent(const UpdateActiveOrderTypeEvent& p_event)
{
    // Only the return to Normal clears the flag, while the additions go at every change of the
    // order type.
    if (p_event.m_type == ActiveOrderType::Normal && m_group)
        m_group->RemoveFlag(UnitFlag::ChargeCompleted, false);
    RemoveAllSelections();
}

void GroupSelection::HandleEvent(const ChargeGroupTargetedEvent& p_event)
{
    if (!m_group)
        return;
    // The targeted group fades in over the whole duration of the charge, so the fade shows its
    // progress. Every other group drops to 0 at once, which also cuts off a fade that has begun.
    if (m_group == p_event.m_groupTargeted.get())
        TriggerTargetRangeCharge(1, GlobalDataManager::Data().m_chargeDuration);
    else
        TriggerTargetRangeCharge(0, 0);
    // From here on, only the group that was the target before goes on: it loses the traces of the
    // charge that was aimed at it.
    if (m_group != p_event.m_previousGroupTargeted.get())
        return;
    m_group->RemoveFlag(UnitFlag::ChargeCompleted, false);
    RemoveAllSelections();
}

std::shared_ptr<SequenceData> GroupSelection::PrepareCharge(const std::shared_ptr<SquadGroup>& p_target)
{
    const auto selected = GroupSelectionSystem::SelectedGroup();
    // Only the selected group passes, so one charge event doesn't start the sequence on several
    // groups. A result that isn't null also proves that m_group is set, which the callers rely on.
    if (!selected || m_group != selected.get() || !selected->m_move || !selected->m_hero)
        return nullptr;
    const auto& sequence = selected->m_hero->m_unitData->m_specificChargeSequence;
    if (!sequence)
        return nullptr;
    _context->Set("pos", ActiveOrderSystem::ActiveOrderPosition());
    // This is the centre of the charging group itself; that of the group it charges goes into
    // chargeTargetGroupPos. Without a target, that entry keeps its earlier value.
    _context->Set("targetGroupPos", selected->m_move->Centroid());
    if (p_target && p_target->m_move)
        _context->Set("chargeTargetGroupPos", p_target->m_move->Centroid());
    return sequence;
}

void GroupSelection::HandleEvent(const ChargeCompleteEvent& p_event)
{
    // For a charge that was broken off, PrepareCharge isn't called at all, so _context stays as it
    // was.
    if (const auto sequence = p_event.m_complete ? PrepareCharge(p_event.m_groupTargeted) : nullptr)
        SequenceSystem::PlaySequence(sequence, _context, m_group, m_group->m_transform, nullptr);
}

void GroupSelection::HandleEvent(const ChargeUpdateEvent& p_event)
{
    // Called mainly for its effect on _context: the positions must be up to date before the
    // sequence gets its event.
    if (PrepareCharge(p_event.m_groupTargeted))
        SequenceSystem::TriggerEvent(m_group, "UpdateCharge");
}

// --- The improved charge ---

void GroupSelection::HandleEvent(const ImprovedChargeUpdateEvent& p_event)
{
    UpdateImprovedChargeDisplay(p_event.m_improvedChargeDistance, p_event.m_improvedChargeColor, p_event.m_template);
}

void GroupSelection::HandleEvent(const SquadSelectionEvent&)
{
    RemoveImprovedChargeDisplay();
}

bool GroupSelection::IsFartherThan(float p_distance) const
{
    // False when either centre can't be determined. The distance must be strictly greater: with
    // 10, a group 10 metres away isn't marked, one at 10.5 is. The selected group, at distance 0
    // from itself, never is.
    const auto selected = GroupSelectionSystem::SelectedGroup();
    return selected && selected->m_move && m_group && m_group->m_move &&
           glm::distance(selected->m_move->Centroid(), m_group->m_move->Centroid()) > p_distance;
}

void GroupSelection::UpdateImprovedChargeDisplay(float p_distance, const Color& p_color, const std::shared_ptr<SceneObject>& p_template)
{
    const bool isShown = p_distance > 0 && IsFartherThan(p_distance);
    if (!isShown && _improvedChargeObject)
        Destroy(_improvedChargeObject.Get());
    // Events may repeat while the mark is shown; the test of _improvedChargeObject keeps them from
    // adding a second object.
    if (isShown && p_template && !_improvedChargeObject && m_rootAdditions)
        _improvedChargeObject = Instantiate(*p_template, m_rootAdditions.Get());

    // Without a mark, the colours go back to the default Color. The alpha is taken over from the
    // material in both cases, so that a change of colour doesn't alter how transparent the ring
    // is.
    const Color color = isShown ? p_color : Color();
    for (const Ref<Renderer>& renderer : {m_targetRenderer, m_outerRenderer})
        for (const ShaderName name : {MPC::Instance().COLOR_INNER_COLOR, MPC::Instance().COLOR_OUTER_COLOR})
            if (renderer && renderer->OwnMaterial().Has(name))
                renderer->OwnMaterial().SetColor(name, color.WithAlpha(renderer->OwnMaterial().GetColor(name).a));
}

// --- Hints ---

void GroupSelection::DisplayMeleeLock()
{
    if (m_interactionDisabledText && m_root)
        Instantiate(*m_interactionDisabledText, m_root.Get());
    if (m_interactionDisabled)
        m_interactionDisabled->SetActive(true);
}

void GroupSelection::DisplayAIRange(bool p_enable, const std::optional<glm::vec3>& p_position)
{
    if (!m_aiSprite)
        return;
    // The state is tested first, so the current user is only asked for while the defence is being
    // edited.
    const bool isPlanned = Session::State() == UserState::EditingPassive && m_group && m_group->m_team == TeamPlayer::Passive &&
                           Session::UserCurrent()->IsTutorialDone();
    m_aiSprite->SetActive(isPlanned && p_enable);
    // Without a position the sprite returns to the origin of its parent, which undoes an earlier
    // call that placed it elsewhere.
    if (p_position)
        m_aiSprite->SetPosition(*p_position);
    else
        m_aiSprite->SetLocalPosition(glm::vec3(0));
}

void GroupSelection::DisplayTutoArrow(bool p_enable, bool p_focusOnBanner)
{
    // Created on the first request, then kept and only switched on and off.
    if (p_enable && !_tutoArrow && Assets::HasTemplate("UITutoArrow"))
        _tutoArrow = Instantiate(*Assets::LoadTemplate("UITutoArrow"), &Owner());
    if (!_tutoArrow)
        return;
    if (!p_enable)
        return _tutoArrow->SetActive(false);
    // When the hero is missing or the squad is on the move, the arrow keeps the position and
    // visibility it had. Nothing moves it between calls.
    const auto hero = m_group ? m_group->m_hero.Lock() : nullptr;
    if (!hero || !hero->m_transform || !m_group->m_move || m_group->m_move->HasDestination() || (hero->m_move && hero->m_move->IsMoving()))
        return;
    const std::shared_ptr<Order> order = m_group->m_squad ? m_group->m_squad->m_order : nullptr;
    const bool hasBanner = p_focusOnBanner && order && order->m_transformDestination;
    // One metre above the banner; without a banner it falls back to the hero's position.
    _tutoArrow->SetPosition(hasBanner ? order->m_transformDestination->Position() + glm::vec3(0, 1, 0) : hero->m_transform->Position());
    _tutoArrow->SetActive(true);
}

// --- Additions ---

void GroupSelection::AddSelection(const std::shared_ptr<SceneObject>& p_template, const std::string& p_key)
{
    // Only keys are compared, so a key stays taken until it is removed through this class, even if
    // its object has gone by then.
    const bool isTaken = std::ranges::count(_selectionAdditions, p_key, &Addition::first) > 0;
    if (isTaken || !m_rootAdditions || !p_template)
        return;
    Quorvel::Utils::Log("Add " + p_key);
    _selectionAdditions.emplace_back(p_key, Instantiate(*p_template, m_rootAdditions.Get()));
}

void GroupSelection::RemoveSelection(const std::string& p_key)
{
    const auto found = std::ranges::find(_selectionAdditions, p_key, &Addition::first);
    if (found == _selectionAdditions.end())
        return;
    Quorvel::Utils::Log("Remove " + p_key);
    // Must come before erase, which invalidates the iterator.
    Destroy(found->second.Get());
    _selectionAdditions.erase(found);
}

void GroupSelection::RemoveAllSelections()
{
    // The exchange empties the member before the first Destroy, so the loop runs over its own list
    // and isn't disturbed if a destruction leads back to this class.
    for (const auto& [key, object] : std::exchange(_selectionAdditions, {}))
    {
        Quorvel::Utils::Log("RemoveAll " + key);
        Destroy(object.Get());
    }
}
