/*
 * Keeps six optional rewards, ordered by tier, and picks one by the share of capture points. The
 * Compute methods go through GetReward() and so through Tier(), which alone knows the thresholds.
 * Add() and Fitting() return copies, so a caller can still compare with the original.
 */
#include "battle/flow/BattleReward.h"

#include "session/SessionState.h"
#include "session/User.h"

BattleReward::BattleReward()
{
    _tiers.fill(Reward());
}

BattleReward::BattleReward(const Value& p_dictionary)
{
    // The order is that of the tiers: a key's position is the index that Tier() returns.
    constexpr std::array kKeys = {"epic_defeat", "total_defeat", "defeat", "victory", "good_victory", "perfect_victory"};
    for (std::size_t i = 0; i < kKeys.size(); ++i)
        if (p_dictionary[kKeys[i]].IsDictionary())
            _tiers[i] = Reward(p_dictionary[kKeys[i]]);
}

// Delegating to the default constructor is needed, because it fills each tier; the loop
// dereferences them. Prices after the sixth are ignored.
BattleReward::BattleReward(const std::vector<Price>& p_prices) : BattleReward()
{
    for (std::size_t i = 0; i < _tiers.size() && i < p_prices.size(); ++i)
        _tiers[i]->m_price = p_prices[i];
}

BattleReward BattleReward::Add(const Reward& p_reward) const
{
    BattleReward sum;
    // An absent tier becomes p_reward alone, so the sum has all six.
    for (std::size_t i = 0; i < _tiers.size(); ++i)
        sum._tiers[i] = _tiers[i] ? *_tiers[i] + p_reward : p_reward;
    return sum;
}

BattleReward BattleReward::Fitting() const
{
    BattleReward fitting = *this;
    // Each tier is measured against the whole free room, since a battle pays only one of them.
    for (std::optional<Reward>& tier : fitting._tiers)
        if (tier)
            tier->m_price = Session::UserCurrent()->Bank().Fitting(tier->m_price);
    return fitting;
}

int BattleReward::Tier(float p_fraction)
{
    if (!(p_fraction > 0)) // also when it isn't a number
        return 0;
    // Compared in double precision: 3 of 10 points reach 0.3, but 7 of 10 stay below 0.7.
    if (p_fraction < 0.3)
        return 1;
    if (p_fraction < 0.5f)
        return 2;
    if (p_fraction < 0.7)
        return 3;
    // Only the full share reaches the top: 9 of 10 points give 4.
    return p_fraction < 1 ? 4 : 5;
}

Price BattleReward::ComputeRewardPrice(float p_fraction) const
{
    const auto& reward = GetReward(p_fraction);
    return reward ? reward->m_price : Price();
}
int BattleReward::ComputeRewardLeaguePoint(float p_fraction) const
{
    const auto& reward = GetReward(p_fraction);
    return reward ? reward->m_leaguePoint : 0;
}
int BattleReward::ComputeRewardMissionPoint(float p_fraction) const
{
    const auto& reward = GetReward(p_fraction);
    return reward ? reward->m_missionPoint : 0;
}
int BattleReward::ComputeRewardTrophiesPoint(float p_fraction) const
{
    const auto& reward = GetReward(p_fraction);
    return reward ? reward->m_trophiesPoint : 0;
}
