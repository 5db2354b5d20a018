#pragma once
// The six rewards of a battle, from the worst defeat to the perfect victory. Which one counts depends on the share of the
// capture points that the player secured.
#include "battle/flow/Reward.h"

#include <array>

class BattleReward
{
public:
    /// Six empty rewards.
    BattleReward();
    /// From the server; a reward that the object lacks stays absent.
    explicit BattleReward(const Value& p_dictionary);
    /// Six prices, the worst defeat first. With another number of them the rewards without a price are empty.
    explicit BattleReward(const std::vector<Price>& p_prices);

    /// Every reward plus this one.
    BattleReward Add(const Reward& p_reward) const;
    /// What the current player can put into his storages of each.
    BattleReward Fitting() const;

    // p_fraction: secured capture points / all.
    /// Which of the six rewards it earns, from 0.
    static int Tier(float p_fraction);
    const std::optional<Reward>& GetReward(float p_fraction) const { return _tiers[static_cast<std::size_t>(Tier(p_fraction))]; }
    // Of that reward; nothing when it is absent.
    Price ComputeRewardPrice(float p_fraction) const;
    int ComputeRewardLeaguePoint(float p_fraction) const;
    int ComputeRewardMissionPoint(float p_fraction) const;
    int ComputeRewardTrophiesPoint(float p_fraction) const;

private:
    std::array<std::optional<Reward>, 6> _tiers;
};
