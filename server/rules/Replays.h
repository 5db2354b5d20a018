#pragma once
// The recordings of the player's attacks. Nobody attacks him on this server: his log of defences lists his own battles.
#include "server/Call.h"

namespace Server
{
/// Adds to the reply of a battle's start where its recording goes, and remembers that in the battle.
void PromiseReplay(const Call& p_call, const Value& p_battle, const Value& p_reply);
/// Lists the battle, which is over, from the moment when its recording has arrived.
void ListReplay(const Call& p_call, const Value& p_battle, bool p_isWon);
} // namespace Server
