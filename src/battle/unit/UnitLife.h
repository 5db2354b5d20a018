#pragma once
// A unit's life and shield.
//
// Damage is computed when it is dealt, but life changes only when the recorded command executes, in a battle and in its
// replay alike. Shield points change at once.
#include "battle/flow/BattleEvents.h"
#include "battle/unit/EffectTag.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class LifeBarDisplay;
class Unit;

class UnitLife : public Component,
                 public Hears<UnitLife, BattleStartEvent, BattleEndEvent, ReplayBattleEndEvent>
{
public:
    Ref<Unit> m_unit;
    std::shared_ptr<SceneObject> m_lifeBar; ///< usual bar of heroes and of units with m_displayLifeBar; null: the unit has no bar

    void Awake() override;
    void HandleEvent(const BattleStartEvent& p_event);
    void HandleEvent(const BattleEndEvent& p_event);
    void HandleEvent(const ReplayBattleEndEvent& p_event);

    /// Sets life, shield and life bar by the unit's stats; called again when its power has changed.
    void Init();

    int LifeCurrent() const { return _lifeCurrent; }
    int ShieldCurrent() const { return _shieldCurrent; }

    /// Damage is negative: a hit of 100 is -100. Unless p_ignoreArmor is set, armour weakens the hit, p_minimalImpact (for instance
    /// -20) replaces a weaker one, and a factor applies to frozen units.
    void ApplyDamage(int p_impact, bool p_ignoreArmor, int p_minimalImpact, EffectTag p_tag, const glm::vec3& p_pos, int p_sourceUnitId);
    /// Adds the command that changes the unit's life, unless the unit is dead.
    void RegisterLifeModification(int p_modification, EffectTag p_tag, const glm::vec3& p_sourcePos, int p_sourceUnitId);
    /// Changes the unit's life; only for CommandUnitLife.
    void ApplyLifeModification(int p_modification, EffectTag p_tag, const glm::vec3& p_sourcePos);
    /// Adds or takes shield points. p_break is false when they go because the shield's time is over.
    void ApplyShieldModification(int p_modification, bool p_break);

    void ActionHurt(EffectTag p_tag, const glm::vec3& p_sourcePos);
    void ActionDie(EffectTag p_tag, const glm::vec3& p_sourcePos);
    /// Kills the unit if its side has lost, unless it can't act or m_disableDeathOnDefeat is set. Attackers die only in a replay.
    void EndOfBattle();

private:
    void InitLifeBar();

    int _lifeCurrent = 0;
    int _shieldCurrent = 0;
    Ref<LifeBarDisplay> _lifeBarDisplay;

    BOOST_DESCRIBE_CLASS(UnitLife, (Component), (m_lifeBar), (), ())
};
