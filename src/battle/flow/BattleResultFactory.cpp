/*
 * Decides at each call whether the fight is over, from the clock, the owners of the capture points
 * and the groups still able to take one. A result is built only once the end is certain, because
 * building it may already unlock things and move the campaign on.
 */
#include "battle/flow/BattleResultFactory.h"

#include "battle/flow/BattleResult.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/map/Objective.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

#include <algorithm>

namespace
{
bool HasCapableGroup(TeamPlayer p_team)
{
    // One and the same group must meet all three conditions; a mobile group that can't capture
    // doesn't keep its side in the battle.
    return std::ranges::any_of(SquadGroup::m_allGroups, [&](const std::shared_ptr<SquadGroup>& p_group)
                               { return p_group->m_team == p_team && p_group->HasMobileUnit() && p_group->CanCaptureObjective(); });
}

bool IsDecided(int p_active, int p_passive, int p_total)
{
    if (!HasAny(Session::State(), UserState::PlayingActive | UserState::PlayingPassive))
        return false;
    const bool activeGone = !HasCapableGroup(TeamPlayer::Active), passiveGone = !HasCapableGroup(TeamPlayer::Passive);
    // With the attacker gone and 3 points in total, a defender holding 2 has to fight on, and one
    // holding 3 ends the battle.
    return (activeGone && passiveGone) || (passiveGone && p_active == p_total) || (activeGone && p_passive == p_total);
}
} // namespace

std::shared_ptr<BattleResult> BattleResultFactory::CaptureObjective()
{
    const int total = static_cast<int>(Objective::m_allObjectives.size());
    // Every point that the attacker doesn't hold counts for the defender, so the two numbers
    // always add up to the total.
    const int active = Objective::NbObjective(ObjectiveOwner::PlayerActive), passive = total - active;
    const std::shared_ptr<Map> map = Session::MapCurrent();
    const bool timeIsUp = map && TimerSystem::TimeCurrent() >= static_cast<float>(map->m_time);
    if (!timeIsUp && !IsDecided(active, passive, total))
        return nullptr;
    return std::make_shared<BattleResult>(BattleResult::CurrentType(),
                                          active > passive ? BattleStatus::ActiveWin : BattleStatus::ActiveLose,
                                          User::Team() == TeamPlayer::Active ? active : passive, total, false);
}
