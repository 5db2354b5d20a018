/*
 * Picks a unit's enemy and capture point, and answers range questions about them. UpdateTargeting
 * runs the searches, and SetTarget stores the result, which is also sent as a command when the
 * target or mode has changed. A unit that finds nothing itself borrows from its group mates, by
 * reading the _nearTargets or ObjectiveTargeted that their own last searches left. Late units
 * neither search nor lend. The range tests build on Sees and on distances between unit centres,
 * mostly widened by both units' sizes.
 */
#include "battle/unit/UnitTargeting.h"

#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/CommandSystem.h"
#include "battle/flow/Commands.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitMove.h"
#include "core/util/GeometryUtils.h"
#include "engine/platform/Random.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

namespace
{
constexpr float kOnMyWay = 0.81915204f; ///< the cosine of 35 degrees
constexpr float kSameCluster = 2.5f;    ///< metres: a ranged unit's targets stand this close to the nearest one
constexpr float kGroupsInReach = 1.5f;  ///< times the short combat range: a unit looks at least this far for groups

bool IsLate(const Unit& p_unit)
{
    return p_unit.m_move && p_unit.m_move->Late;
}

std::shared_ptr<Unit> AnyOf(const std::vector<Ref<Unit>>& p_units)
{
    // The upper bound passed is the size itself, so this relies on Range leaving that bound out.
    // The result can be null if the chosen unit no longer exists.
    return p_units.empty() ? nullptr : p_units[static_cast<std::size_t>(Random::Range(0, static_cast<int>(p_units.size())))].Lock();
}
} // namespace

// --- Choosing ---

void UnitTargeting::UpdateTargeting()
{
    if (BattleSystem::Status() != BattleStatus::InBattle || !UnitIsValid(m_unit.Get()) || Session::State() == UserState::WatchingReplay)
        return;
    // The attacker's selectable units don't search for capture points: they follow orders.
    if ((m_unit->m_team == TeamPlayer::Passive || !m_unit->m_unitData->m_isSelectable) && m_unit->CanCaptureObjective())
        SearchObjective();

    const std::shared_ptr<Unit> target = ChooseTarget();
    // HasTarget and TargetInCloseRange still look at the stored target, not at the one just
    // chosen. A unit without a target that finds an enemy in reach thus sends mode 0 with that
    // enemy now, and mode 2 on the next update if the enemy is still in reach.
    const int mode = !HasTarget() ? 0 : TargetInCloseRange() ? 2 : 1;
    // Both must be unchanged to skip the command: the same enemy coming into reach turns mode 1
    // into 2 and is sent again.
    if (mode == TargetingMode && _unitTargeted == target.get())
        return;
    SetTarget(mode, target);
    CommandSystem::AddCommand(std::make_shared<CommandUnitTargeting>(m_unit->m_id, mode, target), false);
}

void UnitTargeting::SetTarget(int p_modeTarget, const std::shared_ptr<Unit>& p_newTarget)
{
    // Compared before the fields are written, so ActionSwitch runs while the old mode and target
    // are still in place. A new target in the same mode does not call it.
    if (TargetingMode != p_modeTarget && m_unit && m_unit->m_ai)
        m_unit->m_ai->ActionSwitch();
    TargetingMode = p_modeTarget;
    _unitTargeted = p_newTarget;
}

std::shared_ptr<Unit> UnitTargeting::ChooseTarget()
{
    // Cleared for every unit, so that one that has dismounted and no longer searches keeps no old
    // entries.
    _unitDetected.clear();
    if (m_unit->m_unitData->m_attackRangedType == AttackRangedType::Short || m_unit->HasFlag(UnitFlag::Mounted))
        SearchUnitAround();
    std::shared_ptr<Unit> target = SearchNewTarget();
    return target ? target : TargetOfGroupMate();
}

/// Finds the enemies in AI range, for UnitDetectedOnMyWay.
void UnitTargeting::SearchUnitAround()
{
    // Whole groups are ruled out by their centroid before single units are tested. With an AI
    // range of 10, a group centred 20 or more away is skipped without a look at its members.
    const float reach = 2 * GlobalDataManager::Data().m_aiRange;
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
        if (group->m_team != m_unit->m_team && group->m_move && glm::distance(group->m_move->Centroid(), Owner().Position()) < reach)
            for (const Ref<Unit>& unit : group->m_units)
                if (unit && UnitIsInAIRange(*unit))
                    _unitDetected.push_back(unit);
}

std::shared_ptr<Unit> UnitTargeting::SearchNewTarget()
{
    // Cleared before the late check, so a late unit holds no targets from an earlier search.
    _nearTargets.clear();
    if (IsLate(*m_unit))
        return nullptr;
    const float closeRange = m_unit->m_unitData->m_actionCloseRange;
    // The larger value wins: a short combat range of 4 gives 6, so an aggro range of 5 is raised
    // to 6, while one of 10 stays 10.
    const float reach = std::max(kGroupsInReach * GlobalDataManager::Data().m_rangeShortCombat, m_unit->AggroRange());
    Ref<Unit> nearest;
    float nearestDistance = std::numeric_limits<float>::max();
    for (const std::shared_ptr<SquadGroup>& group : SquadGroup::m_allGroups)
    {
        if (group->m_team == m_unit->m_team || !group->m_move || glm::distance(group->m_move->Centroid(), Owner().Position()) >= reach)
            continue;
        for (const Ref<Unit>& unit : group->m_units)
        {
            // An enemy counts if it can be hit from here, or if it is both near enough to notice
            // and near enough to run to. The charge test comes last because it measures a path on
            // the nav mesh, which is then needed only for enemies in aggro range.
            if (!UnitIsValid(unit.Get()) || !(UnitIsInAttackRange(*unit) || (UnitIsInAggroRange(*unit) && UnitIsInChargeRange(*unit))))
                continue;
            _nearTargets.push_back(unit);
            const float distance = DistanceTo(*unit);
            if (distance >= nearestDistance)
                continue;
            nearest = unit;
            nearestDistance = distance;
            // Ends the search of this group only; later groups are still searched and may hold a
            // nearer enemy. The distance is compared without the units' sizes, so this is stricter
            // than UnitIsInCloseCombatRange: with a close range of 1 and sizes of 0.5 each, an
            // enemy at 1.8 is in close combat but does not stop the loop.
            if (distance <= closeRange)
                break;
        }
    }
    // Units without an attack range, and those with an enemy right beside them, take the nearest.
    // With no enemy found, nearest is empty and the result is null.
    if (!m_unit->HasAttackRange() || nearestDistance <= closeRange || _nearTargets.size() < 2)
        return nearest.Lock();
    // Ranged units spread their shots over enemies that stand together.
    const glm::vec3 centre = nearest->m_transform->Position();
    // The nearest enemy is at distance 0 from the centre, so at least one entry remains. If two
    // others stand 2 and 3 metres from it, the second is dropped and the shot goes to one of the
    // remaining two at random. The shortened list is also what group mates borrow from.
    std::erase_if(_nearTargets,
                  [&](const Ref<Unit>& p_unit) { return glm::distance(p_unit->m_transform->Position(), centre) >= kSameCluster; });
    return AnyOf(_nearTargets);
}

/// An enemy that another unit of the group has found, for units that find none.
std::shared_ptr<Unit> UnitTargeting::TargetOfGroupMate() const
{
    if (!m_unit->m_group || IsLate(*m_unit))
        return nullptr;
    for (const Ref<Unit>& mate : m_unit->m_group->m_units)
    {
        if (!mate || !mate->m_targeting || IsLate(*mate))
            continue;
        const UnitTargeting& his = *mate->m_targeting;
        // The first mate that qualifies decides. The range tests also need him to be alive and his
        // own target to be living, so a dead mate's list is not used.
        if (!his._nearTargets.empty() && (his.TargetInDetectionRange() || his.TargetInAttackRange()))
            return AnyOf(his._nearTargets);
    }
    return nullptr;
}

// --- The capture point ---

void UnitTargeting::SearchObjective()
{
    Ref<Objective> found;
    if (IsLate(*m_unit))
    {
        // A late unit gives up its capture point, which also stops mates from taking it over.
        ObjectiveTargeted = nullptr;
        return;
    }
    // Starts as the search limit and shrinks to the distance of the best point so far.
    float nearest = GlobalDataManager::Data().m_rangeAggroObjective + Objective::m_radius;
    for (const Ref<Objective>& objective : Objective::m_allObjectives)
    {
        if (!objective || IsOwnedByUs(*objective))
            continue;
        const float distance = glm::distance(objective->Owner().Position(), Owner().Position());
        // A point exactly on the limit is accepted while none has been found; after that, a tie
        // keeps the earlier one. With a limit of 10, a point at 10 is taken, a second at 10 is
        // skipped, and one at 7 replaces the first.
        if (distance > nearest || (distance == nearest && found))
            continue;
        found = objective;
        nearest = distance;
    }
    ObjectiveTargeted = found ? found : ObjectiveOfGroupMate();
}

Ref<Objective> UnitTargeting::ObjectiveOfGroupMate() const
{
    if (!m_unit->m_group)
        return nullptr;
    for (const Ref<Unit>& mate : m_unit->m_group->m_units)
        if (mate && mate->m_targeting && mate->m_targeting->ObjectiveTargeted && !IsLate(*mate))
        {
            const Ref<Objective>& objective = mate->m_targeting->ObjectiveTargeted;
            // The first mate with a capture point settles the answer: if our side owns that point
            // by now, the result is null and no further mate is asked.
            return IsOwnedByUs(*objective) ? nullptr : objective;
        }
    return nullptr;
}

bool UnitTargeting::IsOwnedByUs(const Objective& p_objective) const
{
    // True when both comparisons agree. For the active team only PlayerActive counts as its own;
    // for another team, each owner except PlayerActive does.
    return (p_objective.m_owner == ObjectiveOwner::PlayerActive) == (m_unit->m_team == TeamPlayer::Active);
}

// --- The target ---

std::shared_ptr<Unit> UnitTargeting::UnitTargeted() const
{
    // A target that has died stays in _unitTargeted but is reported as none, which is why
    // HasTarget goes through here.
    return UnitIsValid(_unitTargeted.Get()) ? _unitTargeted.Lock() : nullptr;
}

bool UnitTargeting::TargetInCloseRange() const
{
    return UnitIsValid(m_unit.Get()) && _unitTargeted && UnitIsInCloseCombatRange(*_unitTargeted);
}

bool UnitTargeting::TargetInAttackRange() const
{
    return UnitIsValid(m_unit.Get()) && HasTarget() && UnitIsInAttackRange(*_unitTargeted);
}

bool UnitTargeting::TargetInDetectionRange() const
{
    return UnitIsValid(m_unit.Get()) && HasTarget() && UnitIsInAggroRange(*_unitTargeted);
}

bool UnitTargeting::TargetInChargeRange() const
{
    return UnitIsValid(m_unit.Get()) && HasTarget() && UnitIsInChargeRange(*_unitTargeted);
}

bool UnitTargeting::TargetOnMyWay() const
{
    return m_unit && _unitTargeted && UnitIsOnMyWay(*_unitTargeted);
}

bool UnitTargeting::UnitDetectedOnMyWay() const
{
    // The list dates from the last update, so an entry may have vanished since and is tested
    // first.
    return m_unit && std::ranges::any_of(_unitDetected, [this](const Ref<Unit>& p_unit) { return p_unit && UnitIsOnMyWay(*p_unit); });
}

bool UnitTargeting::IsAggressive() const
{
    return TargetInDetectionRange() && TargetInChargeRange();
}

// --- Ranges ---

bool UnitTargeting::UnitIsValid(const Unit* p_unit)
{
    return p_unit && !p_unit->HasFlag(UnitFlag::Dead) && p_unit->m_transform;
}

bool UnitTargeting::UnitIsInCloseCombatRange(const Unit& p_target) const
{
    // Passes true to CanBeDetected, where the other range tests pass false through Sees, so the
    // two can disagree about the same enemy.
    return UnitIsValid(&p_target) && p_target.CanBeDetected(m_unit.Get(), true) &&
           DistanceTo(p_target) <= Sizes(p_target) + m_unit->m_unitData->m_actionCloseRange;
}

bool UnitTargeting::UnitIsInAttackRange(const Unit& p_target) const
{
    // The limit itself is in range here, but not in aggro range. With sizes of 0.5 and 1 and a
    // range of 6, an enemy at exactly 7.5 passes this test and fails the other.
    return Sees(p_target) && DistanceTo(p_target) <= Sizes(p_target) + m_unit->AttackRange();
}

bool UnitTargeting::UnitIsInAggroRange(const Unit& p_target) const
{
    return Sees(p_target) && DistanceTo(p_target) < Sizes(p_target) + m_unit->AggroRange();
}

bool UnitTargeting::UnitIsInChargeRange(const Unit& p_target) const
{
    // Measures the way to walk, not the straight line, and adds no sizes. An enemy close by behind
    // an obstacle can therefore be out of charge range.
    return Sees(p_target) && Quorvel::Utils::NavMeshDistance(Owner().Position(), p_target.m_transform->Position()) < m_unit->ChargeRange();
}

bool UnitTargeting::UnitIsInAIRange(const Unit& p_target) const
{
    return Sees(p_target) && DistanceTo(p_target) < Sizes(p_target) + GlobalDataManager::Data().m_aiRange;
}

bool UnitTargeting::UnitIsOnMyWay(const Unit& p_target) const
{
    if (!Sees(p_target) || !m_unit->m_move || DistanceTo(p_target) > GlobalDataManager::Data().m_rangeShortCombat)
        return false;
    const glm::vec3 way = m_unit->m_move->MoveDirection();
    const glm::vec3 direction = p_target.m_transform->Position() - Owner().Position();
    const float lengths = glm::length(way) * glm::length(direction);
    // Compares the cosine of the angle without normalising. For way (1, 0, 0) and direction (3, 0,
    // 2), the dot product 3 exceeds 0.819 * 3.606 = 2.95, so the enemy is on the way; for (3, 0,
    // 3) it is 3 against 3.48, so it is not. A length of 0, as when the unit has no direction of
    // movement, gives false.
    return lengths > 0 && glm::dot(way, direction) >= kOnMyWay * lengths;
}

float UnitTargeting::DistanceTo(const Unit& p_unit) const
{
    return glm::distance(Owner().Position(), p_unit.m_transform->Position());
}

float UnitTargeting::Sizes(const Unit& p_unit) const
{
    return m_unit->m_unitData->m_size + p_unit.m_unitData->m_size;
}

bool UnitTargeting::Sees(const Unit& p_unit) const
{
    return p_unit.m_transform && p_unit.CanBeDetected(m_unit.Get(), false);
}
