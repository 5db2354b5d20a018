#pragma once
// The tiers of the league, from the lowest. Every revision replaces all tier objects: who keeps one keeps it as it was, and
// finds the current one by its name.
#include "economy/Price.h"
#include "engine/object/Color.h"
#include "session/content/ContentRevision.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Sprite;

/// What the best of a season earn. Each line covers the ranks after those of the line before it.
struct LeagueRewardInfo
{
    std::optional<int> m_maxRank; ///< the last rank of the line; none for all others
    Price m_reward;
};

class LeagueReward
{
public:
    std::string m_name; ///< its key: "wood"
    std::vector<LeagueRewardInfo> m_rewardList;
    std::string m_stageUnlock; ///< the option that reaching the tier unlocks, as "team"; empty for none
    int m_threshold = -1;      ///< the trophies from which one belongs to it; -1 when trophies don't count

    LeagueReward(std::string p_name, std::vector<LeagueRewardInfo> p_rewardList, std::string p_stageUnlock, int p_threshold);

    std::string NameLocalized() const;
    ::Color Color() const;
    std::shared_ptr<Sprite> Icon() const; ///< may be null, as the next
    std::shared_ptr<Sprite> IconBig() const;
};

class LeagueContent : public ContentRevision
{
public:
    void ParseData(const Value& p_data, bool p_saveJson) override;

    // All answer null, or -1, when there is none.
    static const std::vector<std::shared_ptr<LeagueReward>>& Leagues();
    static std::shared_ptr<LeagueReward> FirstLeague();
    static std::shared_ptr<LeagueReward> LastLeague();
    static std::shared_ptr<LeagueReward> Reward(const std::string& p_name);
    static std::shared_ptr<LeagueReward> Reward(int p_trophies);
    static int IndexOf(const std::shared_ptr<LeagueReward>& p_league); ///< by its name
    /// The first tier after one that isn't listed.
    static std::shared_ptr<LeagueReward> Next(const std::shared_ptr<LeagueReward>& p_league);
    static std::shared_ptr<LeagueReward> LeagueUnlockingOption(const std::string& p_option);

private:
    std::vector<std::shared_ptr<LeagueReward>> _leagueRewards;
};
