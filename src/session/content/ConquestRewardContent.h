#pragma once
// The rewards of battles for outposts, by league.
#include "session/content/ContentRevision.h"

#include <map>
#include <memory>
#include <string>

class BattleReward;

class ConquestRewardContent : public ContentRevision
{
public:
    void ParseData(const Value& p_data, bool p_saveJson) override;

    /// The reward in the player's league, against a scripted opponent or another player. Null without a league or a reward.
    static std::shared_ptr<BattleReward> Reward(bool p_PVE);

private:
    using RewardPerLeague = std::map<std::string, std::shared_ptr<BattleReward>, std::less<>>;

    RewardPerLeague _PVPRewardPerLeague;
    RewardPerLeague _PVERewardPerLeague;
};
