#pragma once
// The recordings of battles. A player's lists hold the attacks that he has suffered; of his own, the last one can be watched.
#include "server/Call.h"

namespace Server
{
/// Adds to the reply of a battle's start where its recording goes, and remembers that in the battle.
void PromiseReplay(const Call& p_call, Value p_battle, Value p_reply);
/// Lists the battle, which is over, from the moment when its recording has arrived. p_losses: what the defender's log tells
/// besides, by the names in the reply.
void ListReplay(const Call& p_call, const Value& p_battle, const Value& p_losses);
} // namespace Server
