#pragma once
// The defence plans that players attack, and their owners: accounts and neighbours.
#include "server/Call.h"

namespace Server
{
/// A defence plan and its owner; both None for an unknown plan.
struct PlayersPlan
{
    Value m_plan;
    Value m_owner; ///< an account, or a neighbour with the same fields
};
PlayersPlan FindPlan(const Call& p_call, const Value& p_id);
/// A random plan with squads for this map, because all of them defend it. With an empty `p_map`, one for the first map that the owner
/// defends. None without such a plan.
Value DrawPlanOf(const Value& p_owner, std::string_view p_map = "");

/// The plan without squads and troops that its owner can't have. One whose text is too long loses all squads.
Value Possible(const Call& p_call, const Value& p_owner, const Value& p_plan);
/// Whether the army's text is no longer than games write it.
bool IsOfUsualLength(const Value& p_army);

/// The plan as an attacker gets it: reduced by Possible, with the modifiers that its units have learned.
Value Armed(const Call& p_call, const PlayersPlan& p_plan);

/// All accounts, then all neighbours, only for reading. To change an account, get it from the AccountStore.
Value::List Everybody(const Call& p_call);
/// None for an unknown id.
Value FindPerson(const Call& p_call, const Value& p_id);
} // namespace Server
