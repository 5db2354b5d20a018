#pragma once
// What each player finds to raid on his map: robbers and other players. What he has raided leaves, and after a while something
// else comes.
#include "server/Call.h"

namespace Server
{
/// The lists of an account's "world_map".
inline constexpr char kRobbers[] = "pve_locations", kPlayers[] = "pvp_locations";

/// Brings the player's map up to date and tells, by list, what has come.
Value CatchUpRaids(const Call& p_call);
/// Refuses one that is not on his map.
Value FindRaid(const Call& p_call, const char* p_list, std::string_view p_key);
void RemoveRaid(const Call& p_call, const char* p_list, std::string_view p_key, const Value& p_name);

/// Nobody raids the same player again for a while.
void ShieldFromRaids(const Call& p_call, const Value& p_owner);
/// What the attacker carries off, at the end: a part of his reward. p_owner: the defender's id.
Value Plunder(const Call& p_call, const Value& p_owner, const Value& p_reward);
} // namespace Server
