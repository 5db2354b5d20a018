// Where battles begin and end, and what a victory leads to.
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/Battles.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
/// The place of this name; refuses the request when there is none.
Value FindPlace(const Value& p_places, std::string_view p_key, const std::string& p_name)
{
    const Value place = FindRecord(p_places, p_key, p_name);
    if (place.IsNone())
        throw Refusal(404, "there is no \"" + p_name + "\" to attack");
    return place;
}

// --- The campaign ---

void Unlock(const Value& p_list, const Value& p_name)
{
    const auto& names = p_list.Items();
    if (!p_name.AsText().empty() && std::ranges::find(names, p_name) == names.end())
        p_list.AsList()->push_back(p_name);
}

/// What the stage unlocks, and the way to the next one.
void WinStage(const Call& p_call, const Value& p_stage)
{
    Value user = p_call.Player()["user"];
    Value unlocked = user["unlocked"];
    const std::string& hero = p_stage["m_unlockHero"].AsText();
    Unlock(unlocked["units"], p_stage["m_unlockUnit"]);
    Unlock(unlocked["units"], p_stage["m_unlockHero"]);
    if (!hero.empty())
        GiveHero(p_call, hero);
    if (p_stage["m_unlockTurtle"].AsBool())
        unlocked.Set("turtles", unlocked["turtles"].AsInt() + 1);
    if (const Value& building = p_stage["m_unlockBuilding"]; !building.AsText().empty())
        unlocked["buildings"].AsList()->push_back(building); // each entry stands for one more of its kind
    if (const int lock = p_stage["m_masterlockLevel"].AsInt(); lock > 0)
        user.Set("master_lock_level", lock);
    p_call.Player()["world_map"].AsDictionary()->Set("current_campaign_stage_index", p_stage["m_ordering"].AsInt() + 1);
}

/// Any stage can be fought, as people who develop the game want it; only the player's next one leads on.
Value StartCampaignBattle(Call& p_call)
{
    const int index = p_call.m_body["stage_index"].AsInt(-1);
    const Value& stages = p_call.m_content.m_game.m_campaign;
    if (index < 0 || static_cast<std::size_t>(index) >= stages.Size())
        throw Refusal(404, "the campaign has no such stage");
    const Value map = p_call.Player()["world_map"];
    const std::string& place = stages[static_cast<std::size_t>(index)]["m_map"].AsText();
    return BeginBattle(p_call, {"campaign", index, place, map["battle_tax"], map["battle_reward"]});
}

Value EndCampaignBattle(Call& p_call)
{
    const Value won = EndBattle(p_call);
    if (!won.IsNone() && won == p_call.Player()["world_map"]["current_campaign_stage_index"])
        WinStage(p_call, p_call.m_content.m_game.m_campaign.Items().at(static_cast<std::size_t>(won.AsInt())));
    return Value::NewDictionary();
}

// --- Raids: robbers come back, so a beaten one stays on the map ---

Value StartRaid(Call& p_call)
{
    const std::string& name = p_call.Text("stage_name_key");
    const Value place = FindPlace(p_call.Player()["world_map"]["pve_locations"], "stage_name_key", name);
    const std::string& map = p_call.m_content.m_game.m_opponents[name]["m_map"].AsText();
    return BeginBattle(p_call, {"raid_pve", name, map, place["battle_tax"], place["battle_reward"]});
}

// --- Against the plans of players ---

Value BeginAgainstPlan(const Call& p_call, const char* p_kind, const Value& p_tax, const Value& p_reward)
{
    const Value id = p_call.Text("battle_plan_id");
    Value plan;
    const Value owner = p_call.m_accounts.FindIf(
        [&](const Value& p_account)
        {
            plan = FindRecord(p_account["battle_plans"], "id", id);
            return !plan.IsNone();
        });
    if (owner.IsNone())
        throw Refusal(404, "nobody has this plan");
    Value reply = BeginBattle(p_call, {p_kind, id, plan["outpost_name_key"].AsText(), p_tax, p_reward});
    reply.Set("battle_plan", plan);
    reply.Set("owner", owner["user"]["nick"]);
    return reply;
}

Value StartRaidOnPlayer(Call& p_call)
{
    const Value place = FindPlace(p_call.Player()["world_map"]["pvp_locations"], "battle_plan_id", p_call.Text("battle_plan_id"));
    return BeginAgainstPlan(p_call, "raid_pvp", place["battle_tax"], place["battle_reward"]);
}

/// Among friends: nothing is paid or won.
Value StartChallenge(Call& p_call)
{
    return BeginAgainstPlan(p_call, "challenge", {}, {});
}

// --- Outposts: here they belong to nobody until the player conquers them ---

Value StartConquest(Call& p_call)
{
    const Content& content = p_call.m_content;
    const std::string& outpost = p_call.Text("outpost_name_key");
    FindPlace(content.m_world["league"]["outposts"], "name_key", outpost);
    const auto& opponents = content.m_game.m_opponents.Members();
    const auto guard =
        std::ranges::find_if(opponents, [&](const auto& p_opponent)
                             { return p_opponent.first.starts_with("conquest.") && p_opponent.second["m_map"].AsText() == outpost; });
    if (guard == opponents.end())
        throw Refusal(404, "nobody guards this outpost");
    const Value& reward = content.m_revisions["content_revision_conquest_reward"]["conquest:pve"];
    Value reply = BeginBattle(
        p_call, {"conquest_pve", outpost, outpost, content.m_world["league"]["battle_tax"], reward[p_call.Player()["league"].AsText()]});
    reply.Set("pve_plan_name_key", guard->first);
    return reply;
}

Value EndConquest(Call& p_call)
{
    if (const Value outpost = EndBattle(p_call); !outpost.IsNone())
    {
        Value account = p_call.Player();
        if (!account["outposts"].IsDictionary())
            account.Set("outposts", Value::NewDictionary());
        Value(account["outposts"]).Set(outpost.AsText(), Value::Of({{"captured_at", p_call.m_now}, {"last_harvest_at", p_call.m_now}}));
    }
    return Value::NewDictionary();
}

/// A victory that leads nowhere else.
Value EndOtherBattle(Call& p_call)
{
    EndBattle(p_call);
    return Value::NewDictionary();
}
} // namespace

void Server::AddBattleRules(Rules& p_rules)
{
    p_rules["campaign_start_battle"] = StartCampaignBattle;
    p_rules["campaign_battle_result"] = EndCampaignBattle;
    p_rules["raid_pve_start_battle"] = StartRaid;
    p_rules["raid_pvp_start_battle"] = StartRaidOnPlayer;
    p_rules["challenge_start_battle"] = StartChallenge;
    p_rules["conquest_pve_start_battle"] = StartConquest;
    p_rules["conquest_pve_battle_result"] = EndConquest;
    for (const char* request : {"raid_pve_battle_result", "raid_pvp_battle_result", "challenge_battle_result"})
        p_rules[request] = EndOtherBattle;
}
