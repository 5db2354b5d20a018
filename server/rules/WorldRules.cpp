#include "server/Content.h"
#include "server/rules/Battles.h"
#include "server/rules/Outposts.h"
#include "server/rules/Plans.h"
#include "server/rules/Raids.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
constexpr std::int64_t kHour = 3600;
constexpr std::int64_t kSeason = 7 * 24 * kHour;

/// When the running season ends: at the same moment for everybody.
std::int64_t EndOfSeason(std::int64_t p_now)
{
    return (p_now / kSeason + 1) * kSeason;
}

Value WorldMapGet(Call& p_call)
{
    CatchUpRaids(p_call);
    Value map = p_call.Player()["world_map"].Copy();
    map.Set("battle_reward", CampaignReward(p_call));
    return Value::Of({{"world_map", map}});
}

/// Only what has come since the last look: clients add it to what they have.
Value WorldMapRefresh(Call& p_call)
{
    return CatchUpRaids(p_call);
}

/// Neighbours reach the points that stand in their file by the end of the season, bit by bit.
int Score(const Call& p_call, const Value& p_person)
{
    const std::int64_t points = p_person["league_points"].AsInt();
    const bool isNeighbour = p_person.Has("plan");
    return static_cast<int>(isNeighbour ? points * (p_call.m_now % kSeason) / kSeason : points);
}

Value LeagueGet(Call& p_call)
{
    const Value player = p_call.Player();
    const Value& settings = p_call.m_content.m_world["league"];
    Value leaderboard = Value::NewList();
    for (const Value& person : Everybody(p_call))
        if (person["league"] == player["league"])
            leaderboard.Add(Value::Of({{"id", person["id"]}, {"nick", person["user"]["nick"]}, {"score", Score(p_call, person)}}));
    return Value::Of({{"league", Value::Of({{"name_key", player["league"]},
                                            {"end_at", EndOfSeason(p_call.m_now)},
                                            {"channel_url", settings["channel_url"]},
                                            {"battle_tax", settings["battle_tax"]},
                                            {"outposts", ShowOutposts(p_call)},
                                            {"leaderboard", leaderboard}})}});
}

Value LeagueStatus(Call& p_call)
{
    return Value::Of({{"season_result", Value::Of({{"new_league_name_key", p_call.Player()["league"]},
                                                   {"new_season_end_at", EndOfSeason(p_call.m_now)},
                                                   {"not_ranked", true}})}});
}

/// Each player's news begin with his account, in his language where they are written in it.
Value News(Call& p_call)
{
    const std::int64_t joined = p_call.m_account["created_at"].AsLong();
    Value news = Value::NewList();
    for (const Value& each : p_call.m_content.m_world["news"].Items())
    {
        const std::int64_t at = joined + each["after_hours"].AsInt() * kHour;
        const std::string& language = p_call.m_body["language"].AsText();
        const Value& texts = each[each.Has(language) && each[language].IsDictionary() ? language : "english"];
        if (at <= p_call.m_now)
            news.Add(Value::Of({{"title", texts["title"]},
                                {"text", texts["text"]},
                                {"icon", each["icon"]},
                                {"button", ""},
                                {"button_link", ""},
                                {"published_at", at}}));
    }
    return Value::Of({{"news", news}});
}
} // namespace

void Server::AddWorldRules(Rules& p_rules)
{
    p_rules["world_map_get"] = WorldMapGet;
    p_rules["world_map_refresh"] = WorldMapRefresh;
    p_rules["league_get"] = LeagueGet;
    p_rules["league_status"] = LeagueStatus;
    p_rules["news"] = News;
}
