#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/Bank.h"
#include "server/rules/Progress.h"
#include "server/rules/Replays.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <array>

using namespace Server;

namespace
{
/// The reward for holding so many of the map's capture points at the end.
const Value& RewardFor(const Value& p_rewards, int p_secured, int p_total)
{
    static constexpr std::array kTiers = {"epic_defeat", "total_defeat", "defeat", "victory", "good_victory", "perfect_victory"};
    const int tenths = p_secured * 10; // whole numbers: 3 of 10 points are exactly 30 %
    const int limits[] = {1, p_total * 3, p_total * 5, p_total * 7, p_total * 10};
    return p_rewards[kTiers.at(static_cast<std::size_t>(std::ranges::count_if(limits, [&](int p_limit) { return tenths >= p_limit; })))];
}

/// Money only as far as the storages hold it.
void GiveReward(const Call& p_call, const Value& p_reward)
{
    Value account = p_call.Player();
    Value user = account["user"], money = account["money"];
    user.Set("trophies", std::max(user["trophies"].AsInt() + p_reward["trophies"].AsInt(), 0));
    account.Set("league_points", account["league_points"].AsInt() + p_reward["league_points"].AsInt());
    const int goal = p_call.m_content.m_world["mission"]["goal"].AsInt();
    account.Set("mission_points", std::min(account["mission_points"].AsInt() + p_reward["mission_points"].AsInt(), goal));
    for (const auto& [currency, amount] : p_reward.Members())
        if (money.Has(currency))
        {
            const int balance = money[currency].AsInt();
            const int room = currency == "Premium" ? amount.AsInt() : std::max(MostOf(p_call, currency) - balance, 0);
            money.Set(currency, balance + std::min(amount.AsInt(), room));
        }
}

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

void BuryTroops(const Call& p_call)
{
    CatchUp(p_call);
    for (const Value& loss : p_call.m_body["casualties"].Items())
        if (Value troop = FindUnit(p_call.Player()["troops"], loss["unit_name_key"]); !troop.IsNone())
        {
            const int quantity = troop["quantity"].AsInt();
            troop.Set("quantity", quantity - std::clamp(loss["quantity"].AsInt(), 0, quantity));
        }
    CatchUp(p_call); // the camps begin to train new ones
}

/// Any stage can be fought, as people who develop the game want it; only the player's next one leads on.
Value StartCampaignBattle(Call& p_call)
{
    const int index = p_call.m_body["stage_index"].AsInt(-1);
    const Value& stages = p_call.m_content.m_game.m_campaign;
    if (index < 0 || static_cast<std::size_t>(index) >= stages.Size())
        throw Refusal(404, "the campaign has no such stage");
    Pay(p_call, p_call.Player()["world_map"]["battle_tax"]);
    const Value id = RandomText(12);
    p_call.Player().Set("battle", Value::Of({{"game_id", id}, {"stage_index", index}, {"is_over", false}}));
    Value reply = Value::Of({{"game_id", id}});
    PromiseReplay(p_call, p_call.Player()["battle"], reply);
    return reply;
}

Value EndCampaignBattle(Call& p_call)
{
    Value battle = p_call.Player()["battle"];
    if (battle.IsNone() || battle["game_id"].AsText() != p_call.Text("game_id"))
        throw Refusal(409, "this battle is not the player's last one");
    if (battle["is_over"].AsBool())
        return Value::NewDictionary(); // the client asks again when it missed the reply
    const Value& stage = p_call.m_content.m_game.m_campaign.Items().at(static_cast<std::size_t>(battle["stage_index"].AsInt()));
    const int total = stage["m_capturePoints"].AsInt();
    const int secured = p_call.m_body["control_points_secured"].AsInt(-1);
    if (secured < 0 || secured > total)
        throw Refusal(400, "the map has " + std::to_string(total) + " capture points");

    battle.Set("is_over", true);
    ListReplay(p_call, battle, stage, secured * 2 > total);
    BuryTroops(p_call);
    const Value map = p_call.Player()["world_map"];
    GiveReward(p_call, RewardFor(map["battle_reward"], secured, total));
    if (secured * 2 > total && map["current_campaign_stage_index"] == stage["m_ordering"])
        WinStage(p_call, stage);
    return Value::NewDictionary();
}
} // namespace

void Server::AddBattleRules(Rules& p_rules)
{
    p_rules["campaign_start_battle"] = StartCampaignBattle;
    p_rules["campaign_battle_result"] = EndCampaignBattle;
}
