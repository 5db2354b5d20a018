#pragma once
// The outposts of a league. All its players share them, and each belongs to the player who conquered it last. Only the one beside the camp
// always belongs to each player.
//
// Times in records are seconds since 1970, or None.
#include "server/Call.h"

namespace Server
{
/// The record of an outpost in the player's league. Refuses an unknown name. Members: "owner" (an id), "captured_at", "last_harvest_at",
/// "protected_until", and during an attack "attacked_by" and "attacked_until".
Value FindOutpost(const Call& p_call, const std::string& p_name);
/// The account or neighbour; None when the skulls hold it.
Value HolderOf(const Call& p_call, const Value& p_outpost);

/// All outposts in the form for clients.
Value ShowOutposts(const Call& p_call);

/// Refuses an outpost that is protected, the player's own or under attack by somebody else, and for a while after a defeat there.
void RefuseConquest(const Call& p_call, const std::string& p_name);
void BeginConquest(const Call& p_call, const std::string& p_name);
/// After a victory, the player gets the outpost, and its former owner what the mine held, as far as the storages have room. Returns how
/// much.
Value EndConquest(const Call& p_call, const std::string& p_name, bool p_isWon);

/// At the end of a season: moves what the player's mines hold into the storages, as far as there is room. Returns how much, by currency.
Value HarvestOutposts(const Call& p_call);
/// Before a change of league: nobody holds the player's outposts then.
void LeaveOutposts(const Call& p_call);
} // namespace Server
