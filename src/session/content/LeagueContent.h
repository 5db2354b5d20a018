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

/// One line of a league's rewards at the end of a season. It is for the ranks after those of the previous line, up to m_maxRank.
struct LeagueRewardInfo
{
    std::optional<int> m_maxRank; ///< none for all remaining ranks
    Price m_reward;
};

class LeagueReward
{
public:
    std::string m_name; ///< key, such as "wood"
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

    // Without a matching tier, these functions return null, -1 or an empty list.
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
