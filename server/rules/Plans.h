#pragma once
// The defences that players attack, and the people who made them: accounts and neighbours alike.
#include "server/Call.h"

namespace Server
{
/// A defence plan and its owner. None for an unknown one.
struct PlayersPlan
{
    Value m_plan;
    Value m_owner; ///< an account, or a neighbour who looks like one
};
PlayersPlan FindPlan(const Call& p_call, const Value& p_id);
/// One of the plans with squads that he has for this map, by lot: all of them defend it. When p_map is empty, for the first place
/// that he defends at all. None when he has no such plan.
Value DrawPlanOf(const Value& p_owner, std::string_view p_map = "");

/// The plan as its owner could have made it in the game: what maps, camps or the store have no room for is left out.
Value Possible(const Call& p_call, const Value& p_owner, const Value& p_plan);
/// Whether an army is no longer than games write it.
bool IsOfUsualLength(const Value& p_army);

/// The plan as an attacker gets it: possible, and its units fight as well as their owner has trained them.
Value Armed(const Call& p_call, const PlayersPlan& p_plan);

/// Accounts first, then neighbours. Whoever changes one of them gets it from the AccountStore.
Value::List Everybody(const Call& p_call);
/// None for an unknown id.
Value FindPerson(const Call& p_call, const Value& p_id);
} // namespace Server
