#pragma once
// The marker that a finger drags over the map of a defence plan: the banner at a squad's destination, or on longer paths the marker of its
// waypoint.
//
//     at rest before the squad ─(drag)→ at the destination ─(drag back onto the squad)→ at rest, without an order
//
// A press already makes the order, so that the path is drawn from the first step on. A tap on a marker that is away from its squad opens
// the time wheel, if the player may set that time. Templates bind: press Select, drag Drag, click OpenOrderOption, release Unselect and
// then Click.
//
// Squad::SetOrder and RemoveOrder publish OrderEditionEvent before they return. All banners receive it, including the one that called them,
// and so does every GroupEdition. So their handlers must not set or remove an order: they would call themselves.
#include "army/Squad.h"
#include "core/event/NotificationSystem.h"
#include "engine/animation/AnimationId.h"
#include "engine/object/Component.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"

class Animator;
class ElementInteraction;
class OpenNewSquad;
class Renderer;
class SpriteRenderer;
class Texture;
class TimerContainer;

class OrderEdition : public Component,
                     public Hears<OrderEdition, AssignUnitEvent, SquadEditionEvent, SquadSelectionEvent, OrderSelectionEvent,
                                  OrderEditionEvent, SquadBonusSelectionEvent, TimerUpdateEvent, OrderOptionCloseEvent>
{
public:
    static inline float m_minDistanceToEnableWaypoint = 10; ///< metres: shorter paths offer no waypoint

    bool m_isWaypoint = false;
    std::shared_ptr<Texture> m_iconTimer; ///< icon on the banner when its order doesn't start at once
    // Each may be absent.
    Ref<SpriteRenderer> m_iconBanner;
    Ref<Animator> m_animator;
    Ref<SceneObject> m_aiSprite;  ///< ring with a radius of 1 metre, scaled to how far the squad will see at the marker
    Ref<SceneObject> m_selection; ///< shown while the squad, its order or its token is selected, or for a hint of the tutorial
    Ref<Renderer> m_selectionRenderer;

    void Awake() override;
    void Start() override;
    void HandleEvent(const AssignUnitEvent& p_event);
    void HandleEvent(const SquadEditionEvent& p_event);
    void HandleEvent(const SquadSelectionEvent&) { UpdateDisplay(); }
    void HandleEvent(const OrderSelectionEvent&) { UpdateDisplay(); }
    void HandleEvent(const OrderEditionEvent&) { UpdateDisplay(); }
    void HandleEvent(const SquadBonusSelectionEvent&) { UpdateDisplay(); }
    void HandleEvent(const TimerUpdateEvent&) { UpdateDisplay(); }
    void HandleEvent(const OrderOptionCloseEvent&) { UpdateDisplay(); }

    void SetSquad(const std::shared_ptr<Squad>& p_squad);
    /// Puts a banner without an order back to its squad.
    void UpdateOrder();
    /// Whether the marker is so near to its squad that it means no order, or no waypoint.
    bool InsideSquad() const;
    bool Selected() const;

    // --- The finger ---
    void Select();
    void Drag();
    void Unselect();
    void Click();
    void OpenOrderOption();
    void Highlight(bool p_enable);

    // --- The tutorial ---
    void ForcePosition(const glm::vec3& p_position);
    void AnimateSelection(bool p_enable);

private:
    std::shared_ptr<Order> GetOrder() const { return _squad ? _squad->m_order : nullptr; }
    void EnableOrder();
    void SetOrderPosition();
    void RemoveOrder();
    void UpdateDisplay();
    void UpdateIcon();
    void UpdateDestinationEffect();
    void Animate(AnimationId p_name, bool p_value);

    Ref<Squad> _squad;
    Ref<ElementInteraction> _interaction;
    Ref<OpenNewSquad> _placeBehind; ///< a resting banner has no options: a tap on it opens the place whose sign it covers
    Ref<TimerContainer> _timerContainer;
    bool _selectionHighlighted = false; ///< by the tutorial
    Ref<SceneObject> _selectionFx;      ///< the hero's own effect, a child of m_selection

    BOOST_DESCRIBE_CLASS(OrderEdition, (Component),
                         (m_isWaypoint, m_iconTimer, m_iconBanner, m_animator, m_aiSprite, m_selection, m_selectionRenderer, Select, Drag,
                          Unselect, Click, OpenOrderOption, Highlight),
                         (), ())
};
