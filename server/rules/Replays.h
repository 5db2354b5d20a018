#pragma once
// The recordings of battles. An account lists the attacks on its player, and the player's own last attack.
#include "server/Call.h"

namespace Server
{
/// Adds the recording's upload address and file name to the reply, and its name to the battle.
void PromiseReplay(const Call& p_call, Value p_battle, Value p_reply);
/// Notes a finished battle in the defender's log and as the player's last attack. Clients get it once its recording has arrived.
/// `p_losses`: further fields of the entry.
void ListReplay(const Call& p_call, const Value& p_battle, const Value& p_losses);
} // namespace Server
