#pragma once
// Chooses the enemy that a unit fights and the capture point it heads for, and tells which enemies are in which range.
//
// The unit's AI calls UpdateTargeting every 0.2 s. A new target holds at once and is recorded as a command too; in a replay only the
// recorded commands choose.
#include "engine/object/Component.h"

#include <vector>

class Objective;
class Unit;

class UnitTargeting : public Component
{
public:
    Ref<Unit> m_unit;
    int TargetingMode = 0; ///< 0: no target, 1: too far for a blow, 2: in reach; follows a new target one update later
    Ref<Objective> ObjectiveTargeted;

    // --- Choosing ---
    void UpdateTargeting();
    void SetTarget(int p_modeTarget, const std::shared_ptr<Unit>& p_newTarget);

    // --- The target ---
    /// The living target; null when there is none.
    std::shared_ptr<Unit> UnitTargeted() const;
    bool HasTarget() const { return UnitTargeted() != nullptr; }
    bool TargetInCloseRange() const;
    bool TargetInAttackRange() const;
    bool TargetInDetectionRange() const;
    bool TargetInChargeRange() const;
    bool TargetOnMyWay() const;
    bool UnitDetectedOnMyWay() const; ///< whether one of _unitDetected is on this unit's way
    bool IsAggressive() const;

    // --- Ranges ---
    static bool UnitIsValid(const Unit* p_unit); ///< not null, alive, with a scene object
    bool UnitIsInCloseCombatRange(const Unit& p_target) const;
    bool UnitIsInAttackRange(const Unit& p_target) const;
    bool UnitIsInAggroRange(const Unit& p_target) const;
    bool UnitIsInChargeRange(const Unit& p_target) const;
    bool UnitIsInAIRange(const Unit& p_target) const;
    bool UnitIsOnMyWay(const Unit& p_target) const;

private:
    std::shared_ptr<Unit> ChooseTarget();
    std::shared_ptr<Unit> SearchNewTarget();
    std::shared_ptr<Unit> TargetOfGroupMate() const;
    void SearchUnitAround();
    void SearchObjective();
    Ref<Objective> ObjectiveOfGroupMate() const;
    bool IsOwnedByUs(const Objective& p_objective) const;
    float DistanceTo(const Unit& p_unit) const;
    float Sizes(const Unit& p_unit) const;
    bool Sees(const Unit& p_unit) const;

    Ref<Unit> _unitTargeted;
    std::vector<Ref<Unit>> _unitDetected; ///< enemies in AI range; only riders and AttackRangedType::Short search for them
    std::vector<Ref<Unit>> _nearTargets;  ///< enemies that the last search could choose from

    BOOST_DESCRIBE_CLASS(UnitTargeting, (Component), (), (), ())
};
