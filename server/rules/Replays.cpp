#include "server/rules/Replays.h"

#include "server/ReplayFiles.h"
#include "server/rules/Rules.h"

using namespace Server;

namespace
{
/// Those whose recording has arrived, the newest first.
Value::List Replays(const Call& p_call, const std::string& p_map)
{
    Value::List replays;
    const Value player = p_call.Player();
    for (const Value& each : player["replays"].Items())
        if (const std::string& file = each["url"].AsText();
            p_call.m_replays.Has(file) && (p_map.empty() || each["map_name_key"].AsText() == p_map))
        {
            replays.push_back(each.Copy());
            replays.back().Set("url", p_call.m_replays.Address(file)); // the port may be another one each time
        }
    return replays;
}

Value ReplaysGet(Call& p_call)
{
    return Value::Of({{"replays", Replays(p_call, "")}});
}

Value ReplaysOutpostGet(Call& p_call)
{
    return Value::Of({{"replays", Replays(p_call, p_call.Text("outpost_name_key"))}});
}

Value ReplaysStatus(Call& p_call)
{
    const Value::List replays = Replays(p_call, "");
    return Value::Of({{"last_replay_at", replays.empty() ? Value() : replays.front()["created_at"]}});
}
} // namespace

void Server::PromiseReplay(const Call& p_call, const Value& p_battle, const Value& p_reply)
{
    const std::string file = p_call.m_replays.Promise();
    Value(p_battle).Set("replay", file);
    Value(p_reply).Set("upload_url", p_call.m_replays.Address(file));
    Value(p_reply).Set("upload_file_name", file + ".gz");
}

void Server::ListReplay(const Call& p_call, const Value& p_battle, bool p_isWon)
{
    constexpr std::size_t kMostReplays = 30;
    Value account = p_call.Player();
    if (!account["replays"].IsList())
        account.Set("replays", Value::NewList());
    const auto replays = account["replays"].AsList();
    replays->insert(replays->begin(), Value::Of({{"id", p_battle["game_id"]},
                                                 {"map_name_key", p_battle["map"]},
                                                 {"created_at", p_call.m_now},
                                                 {"passive_user_is_victorious", !p_isWon},
                                                 {"active_user", account["user"]["nick"]},
                                                 {"url", p_battle["replay"]},
                                                 {"passive_user_loot", Value::NewDictionary()},
                                                 {"battle_plan_index", 0},
                                                 {"game_type", "raid:pvp"}}));
    if (replays->size() > kMostReplays)
    {
        p_call.m_replays.Remove(replays->back()["url"].AsText());
        replays->pop_back();
    }
}

void Server::AddReplayRules(Rules& p_rules)
{
    p_rules["replays_get"] = ReplaysGet;
    p_rules["replays_outpost_get"] = ReplaysOutpostGet;
    p_rules["replays_status"] = ReplaysStatus;
}
