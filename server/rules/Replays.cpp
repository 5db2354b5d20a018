#include "server/rules/Replays.h"

#include "server/AccountStore.h"
#include "server/ChatRooms.h"
#include "server/ReplayFiles.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <map>

using namespace Server;

namespace
{
constexpr char kChallenge[] = "raid:practice"; ///< a challenge's "game_type"

/// The replay with the address of its recording; None until the recording has arrived.
Value WithAddress(const Call& p_call, const Value& p_replay)
{
    const std::string& file = p_replay["url"].AsText();
    if (file.empty() || !p_call.m_replays.Has(file))
        return {};
    Value replay = p_replay.Copy();
    replay.Set("url", p_call.m_replays.Address(file)); // the server's port may have changed
    return replay;
}

/// Whether the player was the attacker: older accounts list such attacks, too, with only the attacker's name.
bool IsOwnAttack(const Value& p_replay, const Value& p_player)
{
    return p_replay.Has("active_user_id") ? p_replay["active_user_id"] == p_player["id"]
                                          : p_replay["active_user"] == p_player["user"]["nick"];
}

/// The attacks on the player whose recordings have arrived, newest first; on all maps when `p_map` is empty.
Value::List Replays(const Call& p_call, const std::string& p_map)
{
    Value::List replays;
    const Value player = p_call.Player();
    const auto counts = [&](const Value& p_replay)
    { return !IsOwnAttack(p_replay, player) && (p_map.empty() || p_replay["map_name_key"].AsText() == p_map); };
    for (const Value& each : player[kReplays].Items())
        if (const Value replay = counts(each) ? WithAddress(p_call, each) : Value(); !replay.IsNone())
            replays.push_back(replay);
    return replays;
}

/// Marks the replays as seen for the next sign-in. "last_attack" is for developers, who start the game with --replay.
Value ReplaysGet(Call& p_call)
{
    const Value::List replays = Replays(p_call, "");
    if (!replays.empty())
        Value(p_call.Player()["user"]).Set("last_replay_watched_at", replays.front()["created_at"]);
    return Value::Of({{"replays", replays}, {"last_attack", WithAddress(p_call, p_call.Player()[kLastAttack])}});
}

/// Whether the recording can still be watched, or is yet to be uploaded.
bool IsNeeded(const Call& p_call, const Value& p_file)
{
    const auto names = [&](const Value& p_account)
    {
        return p_account[kBattle]["replay"] == p_file || p_account[kLastAttack]["url"] == p_file ||
               !FindRecord(p_account[kReplays], "url", p_file).IsNone();
    };
    return p_call.m_chat.Shares(p_file.AsText()) || !p_call.m_accounts.FindIf(names).IsNone();
}

void RemoveUnlessNeeded(const Call& p_call, const Value& p_file)
{
    if (!p_file.AsText().empty() && !IsNeeded(p_call, p_file))
        p_call.m_replays.Remove(p_file.AsText());
}

bool IsChallenge(const Value& p_replay)
{
    return p_replay["game_type"].AsText() == kChallenge;
}

/// Adds the replay to the defender's list, which keeps the newest 30 challenges and the newest 30 other attacks. So no number of challenges
/// hides who took the gold.
void AddToList(const Call& p_call, Value p_defender, const Value& p_replay)
{
    constexpr int kMostReplays = 30;
    if (!p_defender[kReplays].IsList())
        p_defender.Set(kReplays, Value::NewList());
    const auto replays = p_defender[kReplays].AsList();
    replays->insert(replays->begin(), p_replay);
    int count = 0;
    const auto tooOld = std::ranges::find_if(*replays, [&](const Value& p_each)
                                             { return IsChallenge(p_each) == IsChallenge(p_replay) && ++count > kMostReplays; });
    if (tooOld == replays->end())
        return;
    const Value file = (*tooOld)["url"];
    replays->erase(tooOld);
    RemoveUnlessNeeded(p_call, file);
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

void Server::PromiseReplay(const Call& p_call, Value p_battle, Value p_reply)
{
    const std::string file = p_call.m_replays.Promise();
    p_battle.Set("replay", file);
    p_reply.Set("upload_url", p_call.m_replays.Address(file));
    p_reply.Set("upload_file_name", file + ".gz");
}

void Server::ListReplay(const Call& p_call, const Value& p_battle, const Value& p_losses)
{
    static const std::map<std::string, const char*> kTypes = {{"challenge", kChallenge}, {"conquest_pvp", "conquest:pvp"}};
    const auto type = kTypes.find(p_battle["kind"].AsText());
    Value attacker = p_call.Player();
    Value replay = Value::Of({{"id", p_battle["game_id"]},
                              {"map_name_key", p_battle["map"]},
                              {"created_at", p_call.m_now},
                              {"passive_user_is_victorious", !p_battle["is_won"].AsBool()},
                              {"active_user", attacker["user"]["nick"]},
                              {"active_user_id", attacker["id"]},
                              {"url", p_battle["replay"]},
                              {"passive_user_loot", Value::NewDictionary()},
                              {"battle_plan_index", p_battle["plan_index"].AsInt()},
                              {"game_type", type == kTypes.end() ? "raid:pvp" : type->second}});
    for (const auto& [key, value] : p_losses.Members())
        replay.Set(key, value);
    if (const Value defender = p_call.m_accounts.Find(p_battle["defender"].AsText());
        !defender.IsNone() && defender["id"] != attacker["id"])
        AddToList(p_call, defender, replay);
    const Value before = attacker[kLastAttack]["url"];
    attacker.Set(kLastAttack, replay);
    RemoveUnlessNeeded(p_call, before);
}

void Server::AddReplayRules(Rules& p_rules)
{
    p_rules["replays_get"] = ReplaysGet;
    p_rules["replays_outpost_get"] = ReplaysOutpostGet;
    p_rules["replays_status"] = ReplaysStatus;
}
