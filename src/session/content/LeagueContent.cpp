/*
 * Builds the sorted list of league tiers from the server's reply and looks tiers up by name,
 * trophies, position or unlocked option. The static lookups all go through Leagues(), the list in
 * the shared ContentRevisionSystem::m_leagueData, and several rely on the order that ParseData
 * gives it. A tier's m_name is also the key for its text, colour and icons.
 */
#include "session/content/LeagueContent.h"

#include "core/language/LanguageManager.h"
#include "core/look/ColorPalette.h"
#include "core/look/SpriteCollection.h"
#include "core/util/Reading.h"
#include "engine/platform/Log.h"
#include "session/content/ContentRevisionSystem.h"

#include <algorithm>

namespace
{
LeagueRewardInfo ReadReward(const Value& p_line)
{
    LeagueRewardInfo info;
    // An incomplete line still yields an entry, with default values, so the list keeps one entry
    // for each line.
    if (!p_line.Has("max_rank") || !p_line.Has("reward"))
        return info;
    // A max_rank of none leaves m_maxRank empty, which stands for all remaining ranks.
    if (!p_line["max_rank"].IsNone())
        info.m_maxRank = Reading::Integer(p_line, "max_rank");
    info.m_reward = Price(p_line["reward"]);
    return info;
}

std::shared_ptr<LeagueReward> ReadLeague(const Value& p_tier)
{
    std::vector<LeagueRewardInfo> rewards;
    for (const Value& line : p_tier["rewards"].Items())
        rewards.push_back(ReadReward(line));
    // Only a "feature" counts as an unlocked option; with another type, stage_unlock is ignored.
    const bool unlocks = p_tier["stage_unlock_type"].AsText() == "feature" && !p_tier["stage_unlock"].IsNone();
    return std::make_shared<LeagueReward>(Reading::Text(p_tier, "name_key"), std::move(rewards),
                                          unlocks ? Reading::Text(p_tier, "stage_unlock") : std::string(),
                                          Reading::Integer(p_tier, "min_trophies", -1));
}

/// The first tier that fits; null when there is none.
std::shared_ptr<LeagueReward> Find(auto p_fits)
{
    const auto& leagues = LeagueContent::Leagues();
    const auto found = std::ranges::find_if(leagues, p_fits);
    return found == leagues.end() ? nullptr : *found;
}
} // namespace

LeagueReward::LeagueReward(std::string p_name, std::vector<LeagueRewardInfo> p_rewardList, std::string p_stageUnlock, int p_threshold)
    : m_name(std::move(p_name)), m_rewardList(std::move(p_rewardList)), m_stageUnlock(std::move(p_stageUnlock)), m_threshold(p_threshold)
{
}

std::string LeagueReward::NameLocalized() const
{
    return Quorvel::LanguageManager::GetStringForKey("league." + m_name);
}

Color LeagueReward::Color() const
{
    return ColorPalette::Get("league." + m_name);
}

std::shared_ptr<Sprite> LeagueReward::Icon() const
{
    return SpriteCollection::Get("icon.league." + m_name);
}

std::shared_ptr<Sprite> LeagueReward::IconBig() const
{
    return SpriteCollection::Get("iconBig.league." + m_name);
}

// Replaces the whole list, unless the reply has no tiers. The sort puts thresholds in ascending
// order with negative ones at the end: 400, -1, 0 becomes 0, 400, -1.
void LeagueContent::ParseData(const Value& p_data, bool p_saveJson)
{
    const Value& tiers = p_data["data"];
    if (!tiers.IsList() || tiers.Size() == 0)
        return;
    ContentRevision::ParseData(p_data, p_saveJson);
    _leagueRewards.clear();
    for (const Value& tier : tiers.Items())
    {
        // The try block is inside the loop so that one unreadable tier costs only itself and not
        // the rest of the list.
        try
        {
            _leagueRewards.push_back(ReadLeague(tier));
        }
        catch (const ReadError& error)
        {
            Log::Warning("A league is left out: {}", error.what());
        }
    }
    // Tiers that don't count trophies come last.
    std::ranges::stable_sort(_leagueRewards, {},
                             [](const auto& p_league) { return std::pair(p_league->m_threshold < 0, p_league->m_threshold); });
}

const std::vector<std::shared_ptr<LeagueReward>>& LeagueContent::Leagues()
{
    return ContentRevisionSystem::m_leagueData._leagueRewards;
}

std::shared_ptr<LeagueReward> LeagueContent::FirstLeague()
{
    return Leagues().empty() ? nullptr : Leagues().front();
}

std::shared_ptr<LeagueReward> LeagueContent::LastLeague()
{
    return Leagues().empty() ? nullptr : Leagues().back();
}

std::shared_ptr<LeagueReward> LeagueContent::Reward(const std::string& p_name)
{
    return Find([&](const auto& p_league) { return p_league->m_name == p_name; });
}

std::shared_ptr<LeagueReward> LeagueContent::Reward(int p_trophies)
{
    std::shared_ptr<LeagueReward> reached;
    // The list ascends, so the last tier that fits is the highest one reached: with thresholds 0,
    // 400 and 800, 500 trophies give the tier of 400. Tiers with a negative threshold can't be
    // reached this way.
    for (const auto& league : Leagues())
        if (league->m_threshold >= 0 && league->m_threshold <= p_trophies)
            reached = league;
    return reached;
}

int LeagueContent::IndexOf(const std::shared_ptr<LeagueReward>& p_league)
{
    // Compares names and not pointers, so a tier kept from before a revision is still found. Null
    // gives -1.
    const auto found =
        p_league ? std::ranges::find(Leagues(), p_league->m_name, [](const auto& p_listed) { return p_listed->m_name; }) : Leagues().end();
    return found == Leagues().end() ? -1 : static_cast<int>(found - Leagues().begin());
}

std::shared_ptr<LeagueReward> LeagueContent::Next(const std::shared_ptr<LeagueReward>& p_league)
{
    // An unlisted tier has index -1, so next is 0, the first tier. For the last tier, next equals
    // the size and the result is null.
    const std::size_t next = static_cast<std::size_t>(IndexOf(p_league) + 1);
    return next < Leagues().size() ? Leagues()[next] : nullptr;
}

std::shared_ptr<LeagueReward> LeagueContent::LeagueUnlockingOption(const std::string& p_option)
{
    return Find([&](const auto& p_league) { return p_league->m_stageUnlock == p_option; });
}
