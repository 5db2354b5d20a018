/*
 * Turns the press, drag and release of a finger into setting, moving and removing a squad's order
 * or waypoint. Select sets the order, Drag moves it through SetOrderPosition, and Unselect removes
 * it if the marker ends near the squad. EnableOrder detaches the marker and places it on the map;
 * UpdateOrder hangs a banner without an order back on its group. The events end in UpdateDisplay,
 * which derives the look from the squad's current state.
 */
#include "plan/edit/OrderEdition.h"

#include "army/UnitData.h"
#include "army/slot/OpenNewSquad.h"
#include "battle/group/GroupSelection.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/look/APC.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/render/renderer/SpriteRenderer.h"
#include "plan/edit/OrderOptionSystem.h"
#include "plan/edit/TimerContainer.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/look/MPC.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "session/Tutorial.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

namespace
{
constexpr float kBeforeSquad = 1;    ///< metres from the squad's edge to the resting banner
constexpr float kInsideSquad = 2.2f; ///< times the squad's radius: a nearer banner means no order

bool IsTutorialOver()
{
    return Session::UserCurrent()->IsTutorialDone();
}

/// The place for a new squad whose sign is under the finger, behind a banner; null when there is none.
OpenNewSquad* FreePlaceUnderFinger()
{
    for (const auto& place : World::Current().FindComponents<OpenNewSquad>())
        if (const auto* const sign = place->GetComponent<ElementInteraction>(); place->Enabled() && sign && sign->IsClicked())
            return place.get();
    return nullptr;
}
} // namespace

// --- Start and events ---

void OrderEdition::Awake()
{
    _interaction = GetComponent<ElementInteraction>();
    _timerContainer = GetComponent<TimerContainer>();
}

void OrderEdition::Start()
{
    NotificationSystem::Subscribe(this);
    UpdateDisplay();
}

void OrderEdition::HandleEvent(const AssignUnitEvent& p_event)
{
    // The destination effect comes from the squad's hero, so other units don't matter.
    if (p_event.m_unit && p_event.m_unit->m_unitData->m_isHero)
        UpdateDestinationEffect();
}

void OrderEdition::HandleEvent(const SquadEditionEvent& p_event)
{
    // The resting place depends on the squad's radius, which an edit may have changed.
    if (_squad && p_event.m_squad.get() == _squad.Get())
        UpdateOrder();
    UpdateDisplay();
}

void OrderEdition::SetSquad(const std::shared_ptr<Squad>& p_squad)
{
    _squad = p_squad;
    if (m_aiSprite)
        m_aiSprite->SetLocalScale(glm::vec3(GlobalDataManager::Data().m_aiRange));
    if (GetOrder())
        EnableOrder();
    // Has no effect after EnableOrder, since it returns when the squad has an order.
    UpdateOrder();
    UpdateDestinationEffect();
}

// --- Where it stands ---

void OrderEdition::EnableOrder()
{
    // The order is used without a check, so callers must test for one or set it first.
    const auto order = GetOrder();
    // Detached from the group, the banner no longer moves with it and can stand at a place on the
    // map.
    Owner().SetParent(nullptr);
    Owner().SetRotation({});
    Owner().SetPosition(m_isWaypoint ? order->m_waypoint : order->m_destination);
    if (!m_isWaypoint && !order->m_transformDestination)
        order->m_transformDestination = Owner();
    if (_timerContainer)
        _timerContainer->Init(m_isWaypoint ? order->m_timerWaypoint : order->m_timer);
    order->m_dirty = true;
}

void OrderEdition::UpdateOrder()
{
    // For a waypoint the group stays null, so its marker is never hung on the squad.
    const auto group = _squad && !m_isWaypoint ? _squad->m_group.Lock() : nullptr;
    if (!group || _squad->m_order || !group->m_selection || !group->m_selection->m_root)
        return;
    if (_timerContainer)
        _timerContainer->Init(nullptr);
    Owner().SetParent(group->m_selection->m_root.Get());
    // With a radius of 2 metres the banner rests 3 metres from the root, along its z axis.
    Owner().SetLocalPosition({0, 0, _squad->RadiusBase() + kBeforeSquad});
}

bool OrderEdition::InsideSquad() const
{
    // With a radius of 2 metres the limit is 4.4 metres. Without a squad the answer is false.
    return _squad && glm::distance(Owner().Position(), _squad->Position()) < kInsideSquad * _squad->RadiusBase();
}

void OrderEdition::SetOrderPosition()
{
    // The marker is moved to walkable ground before the order is set, so that both hold the same
    // place.
    const glm::vec3 place = Map::NavMeshPositionFromMapPosition(Owner().Position(), "Walkable");
    Owner().SetPosition(place);
    _squad->SetOrder(place, m_isWaypoint);
    // Shows during the drag that a release here would remove the order.
    Animate(APC::Instance().BOOL_CANCEL_ORDER, InsideSquad());
    if (m_isWaypoint)
        return;
    Order::SetSelected(_squad->m_order);
    EnableOrder();
    if (_timerContainer)
        _timerContainer->DisplayTime(true, true);
}

void OrderEdition::RemoveOrder()
{
    if (_timerContainer)
        _timerContainer->Init(nullptr);
    // A banner takes the whole order away; a waypoint's marker removes only the waypoint and
    // leaves the destination.
    if (!m_isWaypoint)
        _squad->RemoveOrder();
    else if (const auto order = GetOrder())
    {
        order->RemoveWaypoint(_squad.Lock());
        _squad->SetDirty(true);
    }
}

// --- The finger ---

void OrderEdition::Select()
{
    // While the order options are enabled, a marker can be pressed even if the order can't be
    // edited. Drag lacks this exception, so the marker then stays where it is.
    if (!_squad || (!_squad->CanEditOrder() && !OrderOptionSystem::Enabled()))
        return;
    AudioGlobalEmitter::PostEvent("Action_BannerTaken", &Owner());
    // Must come before EnableOrder, which needs the order that is set here.
    _squad->SetOrder(Owner().Position(), m_isWaypoint);
    EnableOrder();
    Order::SetSelected(_squad->m_order);
    Animate(APC::Instance().BOOL_IS_MOVING, true);
    if (_timerContainer)
        _timerContainer->DisplayTime(true, !m_isWaypoint);
}

void OrderEdition::Drag()
{
    if (_squad && _squad->CanEditOrder())
        SetOrderPosition();
}

void OrderEdition::Unselect()
{
    InputSystem::Claim();
    Animate(APC::Instance().BOOL_IS_MOVING, false);
    Animate(APC::Instance().BOOL_CANCEL_ORDER, false);
    // A click runs OpenOrderOption before this method, so the time wheel may already be open. The
    // order then stays selected.
    if (OrderOptionSystem::State() == PopupState::Closed)
    {
        Order::SetSelected(nullptr);
        AudioGlobalEmitter::PostEvent("Action_BannerPut", &Owner());
    }
    // A tap on a resting banner also ends here: the order that Select made for it is removed
    // again.
    if (_squad && InsideSquad())
        RemoveOrder();
    // Must follow RemoveOrder, because a banner is put back only when its squad has no order.
    UpdateOrder();
    UpdateDisplay();
}

void OrderEdition::Click()
{
    // The exchange empties the field, so that the next click doesn't open the same place again.
    if (const Ref<OpenNewSquad> place = std::exchange(_placeBehind, nullptr))
        return place->OpenEdit();
    if (!GetOrder() && IsTutorialOver())
        Tutorial::DisplayInfo("order.info", true, Color(), true, false);
}

void OrderEdition::OpenOrderOption()
{
    // The place is looked up here, while its sign still counts as clicked, and opened later by
    // Click.
    if (InsideSquad())
        _placeBehind = FreePlaceUnderFinger();
    if (InsideSquad() || !_timerContainer)
        return;
    const auto& options = Session::UserCurrent()->OptionsUnlocked();
    // The time of a banner needs no unlocked option, that of a waypoint does.
    if (!m_isWaypoint || std::ranges::count(options, "inflection_point") > 0)
        _timerContainer->OpenOrderOption(m_isWaypoint);
}

void OrderEdition::Highlight(bool p_enable)
{
    Animate(APC::Instance().BOOL_IS_HIGHLIGHTED, p_enable);
}

// --- The tutorial ---

void OrderEdition::ForcePosition(const glm::vec3& p_position)
{
    // SetOrderPosition uses the squad without a check. A position near the squad leaves no order,
    // since Unselect removes it at once.
    if (!_squad)
        return;
    Owner().SetPosition(p_position);
    SetOrderPosition();
    Unselect();
}

void OrderEdition::AnimateSelection(bool p_enable)
{
    _selectionHighlighted = p_enable;
    if (m_selection)
        m_selection->SetActive(p_enable);
    Animate(APC::Instance().BOOL_ANIMATE_EFFECT, p_enable);
}

// --- Its look ---

bool OrderEdition::Selected() const
{
    // The tutorial's highlight counts only until the squad has an order.
    return _squad && (_squad->IsInHand() || (!_squad->m_order && _selectionHighlighted));
}

void OrderEdition::UpdateDisplay()
{
    if (!_squad)
        return;
    const auto order = GetOrder();
    const bool isSelected = Selected();
    if (_interaction)
        _interaction->m_draggable = _squad->CanEditOrder();
    // The ring appears only after the tutorial, in the plan editor, and for the selected order.
    if (m_aiSprite)
        m_aiSprite->SetActive(IsTutorialOver() && Session::State() == UserState::EditingPassive && order && order == Order::Selected());
    if (m_selection)
        m_selection->SetActive(isSelected);
    if (m_selectionRenderer && _squad->m_hero)
        m_selectionRenderer->OwnMaterial().SetColor(MPC::Instance().COLOR_OUTER_COLOR, _squad->m_hero->m_heroBannerColor);
    if (_timerContainer)
        _timerContainer->DisplayTime(isSelected, false);
    if (m_isWaypoint && order)
        Animate(APC::Instance().BOOL_HAS_ORDER, order->m_waypointEnabled);
    UpdateIcon();
}

void OrderEdition::UpdateIcon()
{
    if (m_isWaypoint || !m_iconBanner)
        return;
    const auto order = GetOrder();
    // Cleared first, so that no old icon remains when there is no order or no unit.
    m_iconBanner->m_texture = nullptr;
    if (!order)
        return;
    // A delayed order shows the timer's icon; one with time 0, or a banner without that icon,
    // shows the icon of the squad's first unit.
    if (order->m_timer->m_triggerTime > 0 && m_iconTimer)
        m_iconBanner->m_texture = m_iconTimer;
    else if (!_squad->m_units.empty())
        m_iconBanner->m_texture = _squad->m_units.front()->m_iconBanner;
}

void OrderEdition::UpdateDestinationEffect()
{
    // The old effect goes first, so a change of hero never leaves two, and a squad without a hero
    // has none.
    Destroy(_selectionFx.Get());
    const auto hero = _squad ? _squad->m_hero : nullptr;
    if (!m_isWaypoint && m_selection && hero && hero->m_pathDestination)
        _selectionFx = Instantiate(*hero->m_pathDestination, m_selection.Get());
}

void OrderEdition::Animate(AnimationId p_name, bool p_value)
{
    // A value set before the animator is initialized is dropped, not kept for later.
    if (m_animator && m_animator->IsInitialized())
        m_animator->SetBool(p_name, p_value);
}
