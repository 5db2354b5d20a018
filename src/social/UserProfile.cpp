/*
 * Turns a reply about a player into a UserProfile. ParseProfile refuses a dictionary without id or
 * nick; otherwise it reads the numbers through one helper, looks up leagues by their name keys,
 * and gets heroes and troops from the session.
 */
#include "social/UserProfile.h"

#include "core/util/Reading.h"
#include "session/SessionState.h"
#include "session/content/LeagueContent.h"

namespace
{
// Where no integer can be read, 0 stands in, so a profile can't tell an absent value from a real
// 0.
int Number(const Value& p_dictionary, const char* p_key)
{
    return Reading::TryInteger(p_dictionary, p_key).value_or(0);
}

// The braces fill TeamUserProfile in the order of its declaration. Swapping two of its strings
// there would still compile, but mix up their values.
UserProfile::TeamUserProfile ReadTeam(const Value& p_team)
{
    return {p_team["id"].ToText(), p_team["name"].ToText(), p_team["rank"].ToText(), Number(p_team, "banner"), Number(p_team, "symbol")};
}
} // namespace

std::shared_ptr<UserProfile> UserProfile::ParseProfile(const Value& p_dictionary)
{
    if (p_dictionary["id"].IsNone() || p_dictionary["nick"].IsNone())
        return nullptr;
    const auto number = [&](const char* p_key) { return Number(p_dictionary, p_key); };
    auto profile = std::make_shared<UserProfile>();
    profile->m_id = p_dictionary["id"].ToText();
    profile->m_nick = p_dictionary["nick"].ToText();
    profile->m_trophies = number("trophies");
    profile->m_maxTrophies = number("max_reached_trophies");
    profile->m_imperialTrophies = number("imperial_trophies");
    profile->m_bestWorldRankingRank = number("best_world_ranking_rank");
    profile->m_previousWorldRankingRank = number("previous_world_ranking_rank");
    profile->m_currentWorldRankingRank = number("current_world_ranking_rank");
    profile->m_currentLeague = LeagueContent::Reward(p_dictionary["league_name_key"].ToText());
    profile->m_bestLeague = LeagueContent::Reward(p_dictionary["max_reached_league_name_key"].ToText());
    // Otherwise the optional stays empty, which differs from a team with empty fields.
    if (p_dictionary["team"].IsDictionary())
        profile->m_team = ReadTeam(p_dictionary["team"]);
    profile->m_ownedHeroes = number("nb_heroes");
    // Entries that aren't dictionaries are dropped, so positions can shift: if the second of three
    // is null, the third becomes the second.
    for (const Value& squad : p_dictionary["heroes"].Items())
        if (squad.IsDictionary())
            profile->m_heroesLineUp.push_back(
                {Session::FindHero(squad["hero"].ToText()), Session::FindTroop(squad["troop"].ToText()), Number(squad, "troop_quantity")});
    profile->m_bestHero = Session::FindHero(p_dictionary["best_hero"].ToText());
    profile->m_pvpRaidActiveWins = number("raid_pvp_active_victories");
    profile->m_pvpRaidPassiveWins = number("raid_pvp_passive_victories");
    profile->m_pvpConquestActiveWins = number("conquest_pvp_active_victories");
    profile->m_pvpConquestPassiveWins = number("conquest_pvp_passive_victories");
    return profile;
}
