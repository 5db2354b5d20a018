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
/// A random plan with squads that the owner has for this map, because all of them defend it. With an empty `p_map`, a plan for the first
/// map that the owner defends. None when there is no such plan.
Value DrawPlanOf(const Value& p_owner, std::string_view p_map = "");

/// The plan as its owner could have made it in the game: without squads and troops beyond the limits. A plan whose text is too long loses
/// all squads.
Value Possible(const Call& p_call, const Value& p_owner, const Value& p_plan);
/// Whether the army's text is no longer than games write it.
bool IsOfUsualLength(const Value& p_army);

/// The plan as an attacker gets it: reduced by Possible, with the modifiers that its owner's units have learned.
Value Armed(const Call& p_call, const PlayersPlan& p_plan);

/// All accounts, then all neighbours, only for reading. To change an account, get it from the AccountStore.
Value::List Everybody(const Call& p_call);
/// None for an unknown id.
Value FindPerson(const Call& p_call, const Value& p_id);
} // namespace Server
