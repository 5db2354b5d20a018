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
    /// Reads the server's rewards; a missing one stays absent.
    explicit BattleReward(const Value& p_dictionary);
    /// Six prices, the worst defeat first. If there are fewer, the other rewards are empty.
    explicit BattleReward(const std::vector<Price>& p_prices);

    /// A copy with p_reward added to every reward.
    BattleReward Add(const Reward& p_reward) const;
    /// A copy with each price reduced to what fits into the current player's storages.
    BattleReward Fitting() const;

    // p_fraction: share of the capture points, from 0 to 1.
    /// The index of the reward that this share earns, from 0 to 5.
    static int Tier(float p_fraction);
    const std::optional<Reward>& GetReward(float p_fraction) const { return _tiers[static_cast<std::size_t>(Tier(p_fraction))]; }
    // Parts of that reward; 0 or no price when it is absent.
    Price ComputeRewardPrice(float p_fraction) const;
    int ComputeRewardLeaguePoint(float p_fraction) const;
    int ComputeRewardMissionPoint(float p_fraction) const;
    int ComputeRewardTrophiesPoint(float p_fraction) const;

private:
    std::array<std::optional<Reward>, 6> _tiers;
};
