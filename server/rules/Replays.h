#pragma once
// The recordings of battles. An account lists the attacks on its player, and the player's own last attack.
#include "server/Call.h"

namespace Server
{
/// Adds the recording's upload address to the reply, and notes the file in the battle.
void PromiseReplay(const Call& p_call, Value p_battle, Value p_reply);
/// Lists a finished battle. Clients get it once its recording has arrived. `p_losses`: further fields for the defender's log.
void ListReplay(const Call& p_call, const Value& p_battle, const Value& p_losses);
} // namespace Server
