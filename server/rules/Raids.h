#pragma once
// The raids on each player's map: robbers and other players. Beaten robbers and attacked players disappear, and after a while others come.
#include "server/Call.h"

namespace Server
{
/// The lists of raids in an account's "world_map".
inline constexpr char kRobbers[] = "pve_locations", kPlayers[] = "pvp_locations";

/// Brings the raids on the player's map up to date. Returns the new ones, by list.
Value CatchUpRaids(const Call& p_call);
/// The raid that the request names, after outdated ones are removed. Refuses a raid that isn't on the player's map.
Value FindRaid(const Call& p_call, const char* p_list, std::string_view p_key);
void RemoveRaid(const Call& p_call, const char* p_list, std::string_view p_key, const Value& p_name);

/// Protects an account from further raids for a while, and a neighbour only from further raids by this player.
void ShieldFromRaids(const Call& p_call, const Value& p_owner);
/// Takes the reward from the defender, but only a part of each balance and no premium. Returns the loot. `p_owner`: the defender's id.
Value Plunder(const Call& p_call, const Value& p_owner, const Value& p_reward);
} // namespace Server
