/*
 * Answers questions about the running battle from global state: the battle system, the session,
 * the timer, the orders and the list of objectives. Only the two predicates on a nearby objective
 * need the sequence, to find the place.
 */
#include "sequence/condition/BattleConditions.h"

#include "battle/flow/TimerSystem.h"
#include "engine/object/SceneObject.h"
#include "plan/order/ActiveOrderSystem.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "session/SessionState.h"
#include "world/IBattle.h"

bool BattleConditions::BattleStatus(::BattleStatus p_status)
{
    return BattleSystem::Status() == p_status;
}

bool BattleConditions::BattleIsPVE()
{
    using enum BattleType;
    const auto& battle = Session::BattleCurrent();
    // Without a battle, the type counts as RaidPVP, which makes the answer false.
    const BattleType type = battle ? battle->GetBattleType() : RaidPVP;
    return type == ConquestPVE || type == RaidPVE || type == Campaign;
}

bool BattleConditions::CheckBattleCurrentTime(float p_timeInSeconds, Comparator p_comparator)
{
    return EvaluateFloat(p_comparator, TimerSystem::TimeCurrent(), p_timeInSeconds);
}

bool BattleConditions::PowerUsed()
{
    return ActiveOrderSystem::PowerUsed();
}

bool BattleConditions::ControlPointMajority(ObjectiveOwner p_owner)
{
    // The division drops the half: of 5 points a side needs 3, and of 4 also 3, because 2 is no
    // majority. Without points, 0 > 0 is false.
    return Objective::NbObjective(p_owner) > static_cast<int>(Objective::m_allObjectives.size() / 2);
}

bool BattleConditions::ObjectiveNear(Sequence& p_sequence, ObjectiveOwner p_owner, const std::string& p_position, bool p_yes)
{
    const auto position = Script::FindPosition(*p_sequence.m_context, p_position);
    const auto objective = position ? Objective::Near(*position) : nullptr;
    // An unknown position or no objective there counts as not held, so p_yes = false then gives
    // true.
    return (objective && objective->m_owner == p_owner) == p_yes;
}

bool BattleConditions::IsObjectiveNear(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_saveObjective)
{
    const SceneObject* const place = Script::OwnerPlace(p_sequence);
    const auto objective = place ? Objective::Near(place->Position()) : nullptr;
    // Written only on success; otherwise an earlier entry under this key stays.
    if (objective && !p_saveObjective.empty())
        Script::Save(p_sequence, p_sharedContext, p_saveObjective, objective->m_id);
    return objective != nullptr;
}
