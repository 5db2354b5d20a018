#pragma once
// The tiers of the league, from the lowest. Every revision replaces all LeagueReward objects, so find the current one by its name.
#include "economy/Price.h"
#include "engine/object/Color.h"
#include "session/content/ContentRevision.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Sprite;

/// The reward for some ranks at the end of a season: those after the ranks of the line before.
struct LeagueRewardInfo
{
    std::optional<int> m_maxRank; ///< last rank of the line; none for all remaining ranks
    Price m_reward;
};

class LeagueReward
{
public:
    std::string m_name; ///< its key: "wood"
    std::vector<LeagueRewardInfo> m_rewardList;
    std::string m_stageUnlock; ///< option that the tier unlocks, such as "team"; empty for none
    int m_threshold = -1;      ///< trophies needed for the tier; -1 when trophies don't count

    LeagueReward(std::string p_name, std::vector<LeagueRewardInfo> p_rewardList, std::string p_stageUnlock, int p_threshold);

    std::string NameLocalized() const;
    ::Color Color() const;
    std::shared_ptr<Sprite> Icon() const; ///< may be null, as may IconBig
    std::shared_ptr<Sprite> IconBig() const;
};

class LeagueContent : public ContentRevision
{
public:
    void ParseData(const Value& p_data, bool p_saveJson) override;

    // All return null, or -1, when there is no such tier.
    static const std::vector<std::shared_ptr<LeagueReward>>& Leagues();
    static std::shared_ptr<LeagueReward> FirstLeague();
    static std::shared_ptr<LeagueReward> LastLeague();
    static std::shared_ptr<LeagueReward> Reward(const std::string& p_name);
    static std::shared_ptr<LeagueReward> Reward(int p_trophies);
    static int IndexOf(const std::shared_ptr<LeagueReward>& p_league); ///< finds it by its name
    /// The tier after `p_league`; the first tier when `p_league` isn't listed.
    static std::shared_ptr<LeagueReward> Next(const std::shared_ptr<LeagueReward>& p_league);
    static std::shared_ptr<LeagueReward> LeagueUnlockingOption(const std::string& p_option);

private:
    std::vector<std::shared_ptr<LeagueReward>> _leagueRewards;
};
