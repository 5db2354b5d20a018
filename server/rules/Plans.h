#pragma once
// The defence plans that players attack, and their owners: accounts and neighbours.
#include "server/Call.h"

namespace Server
{
/// A defence plan and its owner; both None for an unknown plan.
struct PlayersPlan
{
    Value m_plan;
    Value m_owner; ///< an account or a neighbour
};
PlayersPlan FindPlan(const Call& p_call, const Value& p_id);
/// A random plan with squads that the owner has for this map, else None. An empty `p_map` means the map of the first plan with squads.
Value DrawPlanOf(const Value& p_owner, std::string_view p_map = "");

/// A copy of the plan with no more squads and troops than its owner can have. A plan whose text is too long loses all squads.
Value Possible(const Call& p_call, const Value& p_owner, const Value& p_plan);
/// False for an army whose text is far longer than games write it.
bool IsOfUsualLength(const Value& p_army);

/// The plan as an attacker gets it, with the modifiers of its units. An account's plan is reduced by Possible. Squads whose hero isn't
/// the owner's, or already leads another squad, are left out.
Value Armed(const Call& p_call, const PlayersPlan& p_plan);

/// All accounts, then all neighbours, only for reading. To change an account, get it from the AccountStore.
Value::List Everybody(const Call& p_call);
/// The account or neighbour, only for reading; None for an unknown id.
Value FindPerson(const Call& p_call, const Value& p_id);
} // namespace Server
