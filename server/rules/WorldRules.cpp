#include "server/Content.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
constexpr std::int64_t kDay = 86400;
constexpr std::int64_t kSeason = 7 * kDay;

/// When the running day or season ends: at the same moment for everybody.
std::int64_t EndOf(std::int64_t p_length, std::int64_t p_now)
{
    return (p_now / p_length + 1) * p_length;
}

Value WorldMapGet(Call& p_call)
{
    return Value::Of({{"world_map", p_call.Player()["world_map"]}});
}

Value LeagueGet(Call& p_call)
{
    const Value account = p_call.Player();
    Value league = p_call.m_content.m_world["league"].Copy();
    league.Set("name_key", account["league"]);
    league.Set("end_at", EndOf(kSeason, p_call.m_now));
    league["leaderboard"].AsList()->push_back(
        Value::Of({{"id", account["id"]}, {"nick", account["user"]["nick"]}, {"score", account["league_points"]}}));
    for (Value outpost : league["outposts"].Items())
        if (const Value& conquest = account["outposts"][outpost["name_key"].AsText()]; !conquest.IsNone())
        {
            outpost.Set("controlled_by_me", true);
            outpost.Set("user_nick", account["user"]["nick"]);
            for (const auto& [when, time] : conquest.Members())
                outpost.Set(when, time);
        }
    return Value::Of({{"league", league}});
}

Value LeagueStatus(Call& p_call)
{
    return Value::Of({{"season_result", Value::Of({{"new_league_name_key", p_call.Player()["league"]},
                                                   {"new_season_end_at", EndOf(kSeason, p_call.m_now)},
                                                   {"not_ranked", true}})}});
}

Value MissionStatus(Call& p_call)
{
    const Value account = p_call.Player();
    const std::int64_t end = EndOf(kDay, p_call.m_now);
    Value mission = p_call.m_content.m_world["mission"].Copy();
    mission.Set("next_at", end);
    mission.Set("started_at", end - kDay);
    mission.Set("mission_points", account["mission_points"]);
    return Value::Of({{"mission", mission}});
}

Value News(Call& p_call)
{
    return Value::Of({{"news", p_call.m_content.m_world["news"]}});
}
} // namespace

void Server::AddWorldRules(Rules& p_rules)
{
    p_rules["world_map_get"] = WorldMapGet;
    p_rules["league_get"] = LeagueGet;
    p_rules["league_status"] = LeagueStatus;
    p_rules["mission_status"] = MissionStatus;
    p_rules["news"] = News;
}
