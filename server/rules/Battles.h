#pragma once
// Common to all kinds of battles: the price, the recording, the dead and the reward. An account has one battle at a time, the last one that
// it began.
#include "server/rules/Plans.h"

namespace Server
{
struct BattleTarget
{
    const char* m_kind; ///< kind of battle: the beginning of its requests' names
    Value m_name;       ///< the name, index or plan id by which the client identifies the target
    std::string m_map;
    Value m_tax;
    Value m_reward;       ///< the rewards by outcome
    PlayersPlan m_plan{}; ///< plan of the attacked player; empty for other targets
};

/// The rewards of the player's next campaign stage, by outcome.
Value CampaignReward(const Call& p_call);

/// Takes the price and stores the battle. The reply contains its id and the upload address of its recording.
Value BeginBattle(const Call& p_call, const BattleTarget& p_target);
/// Books the battle's losses and reward once, and returns its record with "is_won". None when it was booked before: clients that missed the
/// reply ask again.
Value EndBattle(const Call& p_call);
} // namespace Server
