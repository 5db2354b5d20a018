/*
 * Gives a squad group two periodic checks. UpdateAggressive asks WantsToFight ten times a second
 * and switches _isAggressive only after enough differing checks; when the flag falls, the group
 * resumes its march. UpdateAI, once a second, picks a capture point, an enemy or the group's post
 * and passes it to SquadGroup::MoveTo as an AI move, provided that AIEnabled allows it.
 */
#include "battle/group/GroupAI.h"

#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "battle/unit/UnitTargeting.h"
#include "core/util/GeometryUtils.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>
#include <optional>

using Quorvel::Utils::NavMeshDistance;

namespace
{
constexpr float kFirstDecision = 5; ///< seconds from a group's start; fewer when a battle already runs
constexpr float kDecisionPeriod = 1;
constexpr float kAggressivePeriod = 0.1f;
constexpr int kChecksToChange = 3;
constexpr float kTooFar = std::numeric_limits<float>::infinity();

/// The length of the path from a group's home to a place; kTooFar when the place is out of the AI's range.
float WayFromHome(const glm::vec3& p_home, const glm::vec3& p_place, float p_margin)
{
    const GlobalData& data = GlobalDataManager::Data();
    const float range = data.m_aiRange + p_margin;
    // The straight distance is checked first, so no path is computed for a place that fails it.
    // Example: with a range of 20, no margin and 5 of added detour, a place 18 away passes; a way
    // of 24 is returned, one of 26 gives kTooFar.
    if (glm::distance(p_home, p_place) >= range)
        return kTooFar;
    const float way = NavMeshDistance(p_place, p_home);
    return way < range + data.m_rangeDetourAddedDistance ? way : kTooFar;
}
} // namespace

void GroupAI::Start()
{
    if (!m_group)
        return;
    // A group that starts 2 s into a battle gets its first decision after 3 s; one that starts
    // after 5 s or later gets it at once.
    if (m_group->m_team == TeamPlayer::Passive || m_group->CanHaveAI())
        CallRepeatedly("UpdateAI", std::max(kFirstDecision - TimerSystem::TimeCurrent(), 0.0f), kDecisionPeriod);
    CallRepeatedly("UpdateAggressive", kAggressivePeriod, kAggressivePeriod);
}

// --- Does it fight? ---

bool GroupAI::IsAggressive() const
{
    return BattleSystem::Status() == BattleStatus::InBattle && (_isAggressive || (m_group && m_group->HasFlag(UnitFlag::AlwaysAggressive)));
}

bool GroupAI::WantsToFight() const
{
    const BattleStatus status = BattleSystem::Status();
    // For these two results the wish is true, so the end of the battle doesn't make a fighting
    // group resume its march; IsAggressive still answers false then.
    if (status != BattleStatus::InBattle)
        return status == BattleStatus::ActiveWin || status == BattleStatus::ActiveLose;
    return std::ranges::any_of(
        m_group->m_units, [](const Ref<Unit>& p_unit)
        { return p_unit && p_unit->m_targeting && p_unit->m_targeting->IsAggressive() && !(p_unit->m_move && p_unit->m_move->Late); });
}

void GroupAI::UpdateAggressive()
{
    if (!m_group || m_group->HasFlag(UnitFlag::AlwaysAggressive))
        return;
    const bool wish = WantsToFight();
    if (wish == _isAggressive)
        return; // the count of checks isn't reset
    // The count moves between 0 and 3. From peace it takes three checks with a wish to fight,
    // about 0.3 s; after two such checks and a pause, one more is enough.
    _transitionAggressiveCurrent += wish ? 1 : -1;
    if (_transitionAggressiveCurrent != (wish ? kChecksToChange : 0))
        return;
    _isAggressive = wish;
    if (!wish && m_group->m_move)
        m_group->m_move->ResumeDestination();
}

// --- Where does it go? ---

bool GroupAI::AIEnabled() const
{
    if (!m_group || !m_group->m_move)
        return false;
    // This comes before the tests for a player's march and for targets, so neither holds such a
    // group back.
    if (m_group->HasFlag(UnitFlag::AlwaysAggressive))
        return true;
    if (m_group->m_move->HasDestination() && m_group->m_move->m_moveType == MoveType::Player)
        return false;
    return std::ranges::none_of(m_group->m_units,
                                [](const Ref<Unit>& p_unit)
                                {
                                    const UnitTargeting* const targeting = p_unit ? p_unit->m_targeting.Get() : nullptr;
                                    return targeting && (targeting->TargetInDetectionRange() || targeting->TargetInAttackRange());
                                });
}

bool GroupAI::CanSee(const SquadGroup& p_other) const
{
    return !p_other.HasFlag(UnitFlag::Invisibility) || m_group->HasFlag(UnitFlag::Invisibility) ||
           m_group->HasFlag(UnitFlag::CanDetectInvisibility);
}

void GroupAI::UpdateAI()
{
    const UserState state = Session::State();
    if ((state != UserState::PlayingActive && state != UserState::PlayingPassive) || BattleSystem::Status() != BattleStatus::InBattle ||
        !AIEnabled() || m_group->m_units.empty())
        return;
    const glm::vec3 centroid = m_group->m_move->Centroid();
    // GroupMove doesn't change this place when an AI march arrives, so repeated chases can't draw
    // the group ever farther away.
    const glm::vec3 home = m_group->m_move->LastDestination();

    std::optional<glm::vec3> lostPoint;
    // Infinity also means that nothing is found yet: a place out of range yields kTooFar, which
    // isn't less than it, so such a place is never taken.
    float wayToPoint = kTooFar;
    if (!m_group->AllUnitsHasFlag(UnitFlag::UnableToCapture))
        for (const Ref<Objective>& objective : Objective::m_allObjectives)
            if (objective && objective->m_owner == ObjectiveOwner::PlayerActive)
                if (const glm::vec3 place = objective->Owner().Position(); WayFromHome(home, place, Objective::m_radius) < wayToPoint)
                {
                    lostPoint = place;
                    wayToPoint = NavMeshDistance(place, centroid);
                }

    std::optional<glm::vec3> enemy;
    float wayToEnemy = kTooFar;
    for (const auto& other : SquadGroup::m_allGroups)
        if (other->m_team != m_group->m_team && !other->m_units.empty() && other->m_move && CanSee(*other))
        {
            const glm::vec3 place = other->m_move->Centroid();
            const float way = WayFromHome(home, place, 0);
            if (way >= wayToEnemy)
                continue;
            enemy = place;
            wayToEnemy = NavMeshDistance(place, centroid);
            // MoveTo below prefers the point to the enemy, so the enemy wins only if the point is
            // dropped here.
            if (way < wayToPoint)
                lostPoint.reset();
        }

    const glm::vec3 post = m_group->HasFlag(UnitFlag::AlwaysAggressive) ? centroid : home;
    m_group->MoveTo(lostPoint.value_or(enemy.value_or(post)), MoveType::AI);
}
