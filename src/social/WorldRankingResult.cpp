/*
 * Reads the player's result in the world ranking and sends its reward to the bars through
 * SeasonReward.
 */
#include "social/WorldRankingResult.h"

#include "core/util/Reading.h"
#include "events/LeagueEvents.h"
#include "social/SeasonReward.h"

WorldRankingResult::WorldRankingResult(const Value& p_dictionary)
    : m_previousRankingId(p_dictionary["previous_ranking_id"].ToText()),
      m_previousRankingTopReward(p_dictionary["previous_ranking_top_reward"])
{
    const auto read = [&](const char* p_key) { return Reading::TryInteger(p_dictionary, p_key).value_or(0); };
    // A rank that is present but null becomes -1, and ShowResult then needs a gain of imperial
    // trophies. A missing rank becomes 0, which ShowResult accepts by itself.
    m_rank = p_dictionary.Has("rank") && p_dictionary["rank"].IsNone() ? -1 : read("rank");
    m_trophies = read("trophies");
    m_imperialTrophies = read("imperial_trophies");
    m_diffImperialTrophies = read("diff_imperial_trophies");
    m_previousRankingTrophies = read("previous_ranking_trophies");
    m_previousRankingTopSize = read("previous_ranking_top_size");
}

void WorldRankingResult::SendCollectEventFrom(const glm::vec3& p_position) const
{
    SeasonReward::SendFrom<WorldRankingResultCollectEvent>(p_position, m_previousRankingTopReward);
}
