#pragma once
// The ring that marks a unit, and the area where a finger finds the unit.
#include "army/Squad.h"
#include "army/editor/EditSquadSystem.h"
#include "battle/unit/UnitEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "plan/order/Order.h"
#include "plan/order/PlanEvents.h"

class Renderer;
class SphereCollider;
class Unit;

class UnitSelection : public Component,
                      public Hears<UnitSelection, SquadSelectionEvent, OrderSelectionEvent, SquadEditionEvent, SquadEditionSelectionEvent,
                                   SquadBonusSelectionEvent, UnitFlagUpdateEvent>
{
public:
    Ref<SceneObject> m_selectableTransform; ///< carries the collider
    Ref<SphereCollider> m_selectableCollider;
    Ref<SceneObject> m_selection; ///< the ring
    Ref<Renderer> m_selectionRenderer;
    Ref<Unit> m_unit;

    void Start() override;
    void HandleEvent(const SquadSelectionEvent&) { UpdateSelection(); }
    void HandleEvent(const OrderSelectionEvent&) { UpdateSelection(); }
    void HandleEvent(const SquadEditionEvent&) { UpdateColor(); }
    void HandleEvent(const SquadEditionSelectionEvent&) { UpdateSelection(); }
    void HandleEvent(const SquadBonusSelectionEvent&) { UpdateSelection(); }
    void HandleEvent(const UnitFlagUpdateEvent&) { UpdateSelection(); } ///< hides the ring of a dead unit

    /// Activates the touch area only for the player's own units.
    void Init();
    /// Fits the touch area to the unit's size and moves it towards the middle of the group, where fingers look for a squad.
    void UpdateSelectableArea();
    /// Starts or stops the blinking of the ring.
    void Animate(bool p_animate);

private:
    std::shared_ptr<Squad> GetSquad() const;
    void UpdateColor();
    void UpdateSelection();
    void Blink();

    bool _animate = false;

    BOOST_DESCRIBE_CLASS(UnitSelection, (Component), (m_selectableTransform, m_selectableCollider, m_selection, m_selectionRenderer, Blink),
                         (), ())
};
