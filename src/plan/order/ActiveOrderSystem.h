#pragma once
// Live orders: the player drags from one of their squads to its destination, and lets go. In the plan editor, this moves the squad's place.
//
// A press on the squad selects it (GroupSelectionSystem). Dragging draws its path to a cursor under the finger; letting go far enough from
// the press gives the order; a second finger, a phone call and the end of the battle cancel the order. While a hero who can charge is
// selected, a squad under the cursor at which the charge may aim is the target, and holding the cursor there makes the charge complete:
// letting go then uses the hero's power, even at the place of the press.
//
// The flag ChargeCompleted of the hero's squad decides whether an order is a power or a march:
//
//     set       when the charge is complete: GroupSelection plays the hero's charge sequence (charges/Aim.json), which also
//               gives the order the look of the power
//     read      when the finger is lifted, by the sequence that carries the order out (battle/move.json)
//     removed   by GroupSelection, as soon as the order looks normal again
//
// Without a living hero the look would never change and the flag would stay, so CanUsePower refuses a squad whose hero is dead.
//
// Only scenes in which orders are given have an ActiveOrderSystem.
#include "army/Squad.h"
#include "army/UnitData.h"
#include "core/event/NotificationSystem.h"
#include "engine/navigation/NavMeshPath.h"
#include "engine/object/Component.h"
#include "plan/order/ActiveOrderEvents.h"
#include "presentation/input/IInputController.h"

#include <optional>

class ActiveOrderDisplay;
class Animator;
class SplineTrailRenderer;
class SquadGroup;

class ActiveOrderSystem : public Component,
                          public IInputController,
                          public Hears<ActiveOrderSystem, SquadSelectionEvent>
{
public:
    /// Position of the order's cursor. Every press moves it, even one that gives no order.
    static glm::vec3 ActiveOrderPosition() { return _instance ? _instance->_activeOrderPos : glm::vec3(0); }
    static void SetActiveOrderPosition(const glm::vec3& p_position);
    /// Hides FakeMove. Set by a press while a squad is already selected, but not by one on empty ground.
    static bool UsingActiveOrder() { return _instance && _instance->_usingActiveOrder; }
    static void SetUsingActiveOrder(bool p_using);

    // --- For the heroes' sequences ---
    /// Shows another kind of order; p_chargeMax is ignored.
    static void ChangeActiveOrder(ActiveOrderType p_type, float p_chargeMax);
    /// Colours that are none stay as they are.
    static void ColorActiveOrderDisplay(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                                        const std::optional<Color>& p_shadowColor);

    // --- The charge ---
    /// The squad at which the charge aims, kept after the order; null when there is none.
    static std::shared_ptr<SquadGroup> ChargeGroupTargeted() { return _instance ? _instance->_chargeGroupTargeted.Lock() : nullptr; }
    static ChargeType Charge() { return _instance ? _instance->_chargeType : ChargeType::None; }
    /// How near the cursor must be to the middle of a squad to aim at it.
    static float ChargeRange() { return _instance ? _instance->_chargeRange : 0; }
    /// Whether the player has used a hero's power since the scene began.
    static bool PowerUsed() { return _instance && _instance->_powerUsed; }
    /// Whether the squad's hero has a power and can use it now.
    static bool CanUsePower(const SquadGroup& p_group);
    /// Whether a charge of this type from p_from can aim at p_at, which may be the same squad.
    static bool CanCharge(const SquadGroup& p_from, const SquadGroup& p_at, ChargeType p_type);

    /// Draws an order for the selected squad to go to p_dest. Without p_enable, cancels the order and deselects the squad.
    static void FakeMove(const glm::vec3& p_dest, bool p_enable);

    void Start() override;
    void Update() override;
    void OnDestroy() override;
    void HandleEvent(const SquadSelectionEvent& p_event);

    /// Receives touches over buttons too, because an order can end there.
    bool PassThrowUI() const override { return true; }
    void OnPointerDown(bool p_alreadyClaimed) override;
    void OnPointerUp(bool p_alreadyClaimed) override;
    void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) override;

private:
    // The order.
    bool IsOrder() const;
    void GiveOrder(SquadGroup& p_group);
    void CancelOrder();
    void TriggerSoundSelection(const SquadGroup& p_group);

    // The order's look.
    void DisplayFeedbackActiveOrder();
    void EnablePath(bool p_enable);
    void UpdatePath(const SquadGroup& p_group);
    void UpdatePathVisibility();
    void ChangeDisplay(ActiveOrderType p_type);
    void ApplyHeroColor();
    void SetColor(const std::optional<Color>& p_litColor, const std::optional<Color>& p_unlitColor,
                  const std::optional<Color>& p_shadowColor);

    // The charge.
    void UpdateCharge(const SquadGroup* p_selected);
    void UpdateGroupTargeted(const SquadGroup& p_selected);
    void TargetGroup(const SquadGroup& p_selected, const std::shared_ptr<SquadGroup>& p_target);
    void UpdateImprovedCharge(const SquadGroup* p_selected);
    void ResetCharge();

    static inline Ref<ActiveOrderSystem> _instance;
    static inline float _minDistanceToMove = 0; ///< metres from the press; a shorter drag needs a complete charge

    Ref<SceneObject> _cursorTransform;
    Ref<ActiveOrderDisplay> _cursorActiveOrderDisplay;
    Ref<SplineTrailRenderer> _trailRenderer;
    Ref<ActiveOrderDisplay> _trailActiveOrderDisplay;
    Ref<Animator> _feedbackAnimator;

    glm::vec3 _activeOrderPos{0};
    glm::vec3 _originPos{0}; ///< of the press, on the map
    bool _usingActiveOrder = false;
    bool _pathEnabled = true;
    NavMeshPath _navPath;
    std::vector<glm::vec3> _path;
    ActiveOrderType _type = ActiveOrderType::Normal;

    std::shared_ptr<UnitData> _lastSelected; ///< the hero who spoke last
    double _lastSelection = 0;               ///< when _lastSelected spoke, in unscaled time

    Ref<SquadGroup> _chargeGroupTargeted;
    float _chargeCurrent = 0;     ///< seconds for which the cursor has aimed at the target
    bool _chargeComplete = false; ///< m_complete of the last ChargeCompleteEvent
    bool _powerUsed = false;
    ChargeType _chargeType = ChargeType::None; ///< of the selected hero; None while the hero can't charge
    float _chargeRange = 0;

    BOOST_DESCRIBE_CLASS(ActiveOrderSystem, (Component), (), (), ())
};
