#pragma once
// The outposts of a league: all its players share them, and each belongs to whoever conquered it last. Only the one beside the
// camp is each player's own, for good.
//
// Times in records are Unix seconds, none when there is none.
#include "server/Call.h"

namespace Server
{
/// Of the player's league. Refuses an unknown one. Members: "owner" (an id), "captured_at", "last_harvest_at", "protected_until",
/// and while somebody fights for it "attacked_by" and "attacked_until".
Value FindOutpost(const Call& p_call, const std::string& p_name);
/// None: the skulls have it.
Value HolderOf(const Call& p_call, const Value& p_outpost);

/// As clients get them.
Value ShowOutposts(const Call& p_call);

/// When it is protected, the player's own or fought for, or when he was beaten off a moment ago.
void RefuseConquest(const Call& p_call, const std::string& p_name);
void BeginConquest(const Call& p_call, const std::string& p_name);
/// The outpost is in its new owner's hands when he has won. Who loses it gets what its mine held, as far as his storages
/// take it: the result tells how much.
Value EndConquest(const Call& p_call, const std::string& p_name, bool p_isWon);

/// A season is over: what the player's mines hold is his, as far as his storages take it. Tells how much, by currency.
Value HarvestOutposts(const Call& p_call);
/// Before he goes to another league: nobody holds them then.
void LeaveOutposts(const Call& p_call);
} // namespace Server
