#pragma once
// The outposts of a league. Its players share them and can take them from each other. Only the outpost beside the camp is each player's
// own.
//
// Times in records are seconds since 1970, or None.
#include "server/Call.h"

namespace Server
{
/// The record of an outpost in the player's league. Refuses an unknown name. Members: "owner" (an id), "captured_at", "last_harvest_at",
/// "protected_until", and for an unfinished attack "attacked_by" and "attacked_until".
Value FindOutpost(const Call& p_call, const std::string& p_name);
/// The name of the outpost beside the camp.
const std::string& HomeOutpost(const Call& p_call);
/// The account or neighbour that holds the outpost; None when the skulls hold it.
Value HolderOf(const Call& p_call, const Value& p_outpost);

/// All outposts in the form for clients.
Value ShowOutposts(const Call& p_call);

/// Refuses an outpost that is protected, the player's own or attacked by somebody else, or that has repelled the player lately.
void RefuseConquest(const Call& p_call, const std::string& p_name);
void BeginConquest(const Call& p_call, const std::string& p_name);
/// Ends the player's attack if it is the outpost's latest; else does nothing. After a defeat, the player can't attack there for a while.
/// After a victory, the player holds the outpost, and the former owner gets what the mine held, as far as there is room. Returns that
/// amount by currency; None without a conquest.
Value EndConquest(const Call& p_call, const std::string& p_name, bool p_isWon);

/// Harvests the mines of the player's outposts, except the one beside the camp, as far as there is room. Returns how much, by currency.
Value HarvestOutposts(const Call& p_call);
/// Gives up the player's outposts before a change of league, except the one beside the camp.
void LeaveOutposts(const Call& p_call);
} // namespace Server
