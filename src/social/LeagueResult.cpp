/*
 * Reads the reply about an ended season and applies its consequences to the player. The
 * constructor first finds the tier, then adds the options of a promotion to the user's list, and
 * last rebuilds the final table to look up the player's old points. SendCollectEventFrom only
 * publishes the events for the flying coins and changes nothing in the result.
 */
#include "social/LeagueResult.h"

#include "core/util/Reading.h"
#include "events/LeagueEvents.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "session/content/LeagueContent.h"
#include "social/League.h"
#include "social/SeasonReward.h"

#include <algorithm>
#include <ranges>

LeagueResult::LeagueResult(const Value& p_dictionary)
    : m_promotion(p_dictionary["promotion"].AsBool()), m_demotion(p_dictionary["demotion"].AsBool()),
      m_previousLeagueNameKey(p_dictionary["previous_league_name_key"].ToText()),
      m_newLeagueNameKey(p_dictionary["new_league_name_key"].ToText()), m_unharvested(p_dictionary["unharvested_money"]),
      m_previousSeasonReward(p_dictionary["previous_season_reward"])
{
    for (const Money& lost : Price(p_dictionary["lost_season_reward"]).m_values)
        m_fullStorages.push_back(lost.m_currency);
    const auto integer = [&](const char* p_key) { return Reading::TryInteger(p_dictionary, p_key).value_or(0); };
    m_rank = integer("rank");
    m_newTrophies = integer("trophies");
    m_bonusTrophies = integer("trophy_bonus");
    m_leaguePointConverted = integer("previous_season_score");

    m_data = LeagueContent::Reward(m_previousLeagueNameKey);
    if (!m_data && Session::LeagueCurrent())
        m_data = Session::LeagueCurrent()->Data();
    UnlockOption();

    // The tier can still be null here, and the league then gets an empty name. The end time 0
    // stands for unknown.
    m_lastLeague = std::make_shared<League>(m_data ? m_data->m_name : std::string(), 0, "");
    League::ReadLeaderboard(m_lastLeague, p_dictionary["leaderboard"]);
    const auto& entries = m_lastLeague->Entries();
    const auto own = std::ranges::find(entries, Session::UserCurrent()->NickName(), &LeagueEntry::m_name);
    if (own != entries.end())
        m_oldLeaguePoints = (*own)->Score();
}

void LeagueResult::SendCollectEventFrom(const glm::vec3& p_position) const
{
    SeasonReward::SendFrom<LeagueResultCollectEvent>(p_position, CumulatedRewards());
}

/// A player who climbs several leagues at once unlocks the options of all. m_unlock names only the highest.
void LeagueResult::UnlockOption()
{
    // Without a promotion this is -1, so take(0) visits no tier. If the new league has index 3,
    // take(4) visits the tiers 0 to 3. Options that the player already has are passed over and
    // don't set m_unlock.
    const int reached = m_promotion ? LeagueContent::IndexOf(LeagueContent::Reward(m_newLeagueNameKey)) : -1;
    std::vector<std::string>& unlocked = Session::UserCurrent()->OptionsUnlocked();
    for (const auto& tier : LeagueContent::Leagues() | std::views::take(reached + 1))
        if (!tier->m_stageUnlock.empty() && std::ranges::find(unlocked, tier->m_stageUnlock) == unlocked.end())
        {
            m_unlock = tier->m_stageUnlock;
            unlocked.push_back(m_unlock);
        }
}
