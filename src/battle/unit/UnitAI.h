#pragma once
// Decides for one unit, every 0.2 s of game time: whom to fight, where to go, when to strike. In replays the recording decides.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

class SequenceData;
class Unit;

class UnitAI : public Component,
               public Hears<UnitAI, BattleEndEvent, ReplayBattleEndEvent>
{
public:
    Ref<Unit> m_unit;

    void Start() override;
    void FixedUpdate() override;
    void HandleEvent(const BattleEndEvent&) { EndOfBattle(); }
    void HandleEvent(const ReplayBattleEndEvent&) { EndOfBattle(); }

    bool IsActing() const { return _isActing; } ///< in the middle of a blow or shot
    /// Blocks new actions for a moment, because the targeting mode has changed.
    void ActionSwitch();
    /// Starts an action; only for CommandUnitAction.
    void LaunchActionSequence(const std::shared_ptr<Unit>& p_target, const std::shared_ptr<SequenceData>& p_sequence);
    /// Called by the action's sequence.
    void ActionEnd() { _isActing = false; }

private:
    void StartAI();
    void UpdateAI();
    void UpdateTargeting();
    void UpdateMove();
    void UpdateAction();
    bool WantsToStand() const;
    void RegisterActionSequence(const std::shared_ptr<SequenceData>& p_sequence);
    void EndOfBattle();

    bool _initAI = false;
    float _currentRate = 0;
    bool _isActing = false;
    float _cooldownActionRangedCurrent = 0; ///< seconds
    float _cooldownActionCloseCurrent = 0;
    float _cooldownActionSwitchCurrent = 0;

    BOOST_DESCRIBE_CLASS(UnitAI, (Component), (StartAI), (), ())
};
