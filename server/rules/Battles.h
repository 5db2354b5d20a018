#pragma once
// What all kinds of battles have in common: the price of the way, the recording, the dead and the reward. An account has one
// battle at a time, the last one that it began.
#include "server/rules/Plans.h"

namespace Server
{
/// What the player attacks.
struct BattleTarget
{
    const char* m_kind; ///< begins the name of the request that reports it
    Value m_name;       ///< as the client calls it
    std::string m_map;
    Value m_tax;
    Value m_reward;       ///< by how much of the map is held in the end
    PlayersPlan m_plan{}; ///< of the player who is attacked; none for others
};

/// What the player's next stage of the campaign pays, in minutes of a gold mine.
Value CampaignReward(const Call& p_call);

/// Takes the price and remembers the battle. The reply tells its id, and where its recording goes.
Value BeginBattle(const Call& p_call, const BattleTarget& p_target);
/// Books, once, what the battle has cost and earned. The record of the battle, with "is_won"; none when it was booked before:
/// clients that missed the reply ask again.
Value EndBattle(const Call& p_call);
} // namespace Server
