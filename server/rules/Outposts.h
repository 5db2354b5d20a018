#pragma once
// The outposts of a league. All its players share them, and each outpost belongs to the player who conquered it last. Only the one beside
// the camp always belongs to each player.
//
// Times in records are seconds since 1970, or None.
#include "server/Call.h"

namespace Server
{
/// The record of an outpost in the player's league. Refuses an unknown name. Members: "owner" (an id), "captured_at", "last_harvest_at",
/// "protected_until", and during an attack "attacked_by" and "attacked_until".
Value FindOutpost(const Call& p_call, const std::string& p_name);
/// The account or neighbour who holds the outpost; None when the skulls hold it.
Value HolderOf(const Call& p_call, const Value& p_outpost);

/// All outposts in the form for clients.
Value ShowOutposts(const Call& p_call);

/// Refuses an attack on an outpost that is protected, under attack or the player's own, and for a while after the player's defeat there.
void RefuseConquest(const Call& p_call, const std::string& p_name);
void BeginConquest(const Call& p_call, const std::string& p_name);
/// After a victory, the outpost belongs to the player. The former owner gets what its mine held, as far as the storages have room; returns
/// how much.
Value EndConquest(const Call& p_call, const std::string& p_name, bool p_isWon);

/// For the end of a season: moves what the player's mines hold into the storages, as far as they have room. Returns how much, by currency.
Value HarvestOutposts(const Call& p_call);
/// Call this before the player changes league: nobody holds the player's outposts then.
void LeaveOutposts(const Call& p_call);
} // namespace Server
