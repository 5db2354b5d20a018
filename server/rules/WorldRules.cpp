/*
 * Sends the world map, the raids that are new since the last look, and the news. The map and the
 * raids both rest on CatchUpRaids, while the news is worked out from the account's age at each
 * request and nothing about it is stored.
 */
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Battles.h"
#include "server/rules/Raids.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
constexpr std::int64_t kHour = 3600;

Value WorldMapGet(Call& p_call)
{
    // Runs before the map is read, so that raids now due are in it.
    CatchUpRaids(p_call);
    // A copy, so that the reward goes to the client without being stored in the account.
    Value map = p_call.Player()["world_map"].Copy();
    map.Set("battle_reward", CampaignReward(p_call));
    return Value::Of({{"world_map", map}});
}

/// Only the new raids: clients add them to theirs.
Value WorldMapRefresh(Call& p_call)
{
    return CatchUpRaids(p_call);
}

/// The news that is due, timed from the creation of the account, in the player's language or else in English.
Value News(Call& p_call)
{
    const std::int64_t joined = p_call.m_account[kCreatedAt].AsLong();
    Value news = Value::NewList();
    for (const Value& each : p_call.m_content.m_world["news"].Items())
    {
        // With after_hours 2, an account created at 1000 sees the entry from 8200 on.
        const std::int64_t at = joined + each["after_hours"].AsInt() * kHour;
        const std::string& language = p_call.m_body["language"].AsText();
        // The language comes from the client and could name another field of the entry, such as
        // "icon". Only a dictionary is taken for texts.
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
    p_rules["news"] = News;
}
