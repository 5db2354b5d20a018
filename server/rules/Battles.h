#pragma once
// What all kinds of battles have in common: the price of the way, the recording, the dead and the reward. An account has one
// battle at a time, the last one that it began.
#include "server/Call.h"

namespace Server
{
/// What the player attacks.
struct BattleTarget
{
    const char* m_kind; ///< begins the name of the request that reports it
    Value m_name;       ///< as the client calls it
    std::string m_map;
    Value m_tax;
    Value m_reward; ///< by how much of the map is held in the end
};

/// Takes the price and remembers the battle. The reply tells its id, and where its recording goes.
Value BeginBattle(const Call& p_call, const BattleTarget& p_target);
/// Books, once, what the battle has cost and earned. The name of its target when the player has just won it, else none:
/// clients that missed the reply ask again.
Value EndBattle(const Call& p_call);
} // namespace Server
