/*
 * Keeps the record of a battle from its price to its reward. BeginBattle takes the tax and stores
 * the record in the account, where it replaces the one before. EndBattle checks the request
 * against that record, marks it as over, and then books the victory, the dead and the reward in
 * this order. The rules for each kind of battle build on the record that it returns.
 */
#include "server/rules/Battles.h"

#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/Secrets.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/League.h"
#include "server/rules/Missions.h"
#include "server/rules/Progress.h"
#include "server/rules/Replays.h"

#include <algorithm>
#include <array>

using namespace Server;

namespace
{
// Doubling avoids the rounding of a division: 3 of 5 points win, while 2 of 4 don't.
bool IsVictory(int p_secured, int p_total)
{
    return p_secured * 2 > p_total;
}

/// The reward for the share of capture points held at the end, with the same limits as in the client. Exactly half of the points is a
/// defeat. Leaves out currencies for which the player has no storage.
Value RewardFor(const Call& p_call, const Value& p_rewards, int p_secured, int p_total)
{
    static constexpr std::array kTiers = {"epic_defeat", "total_defeat", "defeat", "victory", "good_victory", "perfect_victory"};
    const int tenths = p_secured * 10;
    const int limits[] = {1, p_total * 3, p_total * 5, p_total * 7 + 1, p_total * 10}; // exactly 70 % is no good victory yet
    constexpr std::ptrdiff_t kDefeat = 2;
    // The number of limits reached is the index into kTiers, so both arrays must keep their order.
    // With 10 points, 7 held give 70 against 1, 30, 50, 71 and 100: three limits, "victory".
    // Holding 5 also reaches three, but isn't a victory and is cut back to "defeat".
    const auto tier = std::ranges::count_if(limits, [&](int p_limit) { return tenths >= p_limit; });
    Value reward = p_rewards[kTiers.at(static_cast<std::size_t>(IsVictory(p_secured, p_total) ? tier : std::min(tier, kDefeat)))].Copy();
    // Goes through the player's money instead of the reward, since entries are removed from the
    // reward meanwhile. Entries that aren't money, such as trophies, are thus kept.
    for (const auto& [currency, balance] : p_call.Player()["money"].Members())
        if (reward.Has(currency) && currency != "Premium" && MostOf(p_call, currency) == 0)
            reward.AsDictionary()->Remove(currency);
    return reward;
}

void GiveReward(const Call& p_call, const Value& p_reward)
{
    // Must come before the trophies and league points, so that those of this battle are added to
    // what CloseSeason leaves.
    CloseSeason(p_call);
    Value account = p_call.Player();
    AddTrophies(account, p_reward["trophies"].AsInt());
    account.Set("league_points", account["league_points"].AsInt() + p_reward["league_points"].AsInt());
    AddMissionPoints(p_call, p_reward["mission_points"].AsInt());
    Earn(p_call, p_reward);
}

/// Counts victories for the players' profiles, but not for neighbours.
void CountVictory(const Call& p_call, const Value& p_battle)
{
    // Needs "is_won", so EndBattle sets it first. A lost battle without a defender counts for
    // nobody.
    const bool isWon = p_battle["is_won"].AsBool();
    Value winner = isWon ? p_call.Player() : p_call.m_accounts.Find(p_battle["defender"].AsText());
    if (winner.IsNone())
        return;
    if (!winner[kVictories].IsDictionary())
        winner.Set(kVictories, Value::NewDictionary());
    const std::string kind = p_battle["kind"].AsText() + (isWon ? "_active" : "_passive");
    winner[kVictories].AsDictionary()->Set(kind, winner[kVictories][kind].AsInt() + 1);
}

void BuryTroops(const Call& p_call)
{
    // Brings the troops up to date first, so that the dead are taken from the current quantities.
    CatchUp(p_call);
    for (const Value& loss : p_call.m_body["casualties"].Items())
        if (Value troop = FindUnit(p_call.Player()["troops"], loss["unit_name_key"]); !troop.IsNone())
        {
            const int quantity = troop["quantity"].AsInt();
            // Reported losses are limited to the troops that exist: of 5 troops, 8 casualties
            // leave 0, and a negative number changes nothing.
            troop.Set("quantity", quantity - std::clamp(loss["quantity"].AsInt(), 0, quantity));
        }
    CatchUp(p_call); // the camps begin to train new troops
}
} // namespace

Value Server::CampaignReward(const Call& p_call)
{
    return GrownReward(p_call, p_call.m_content.m_world["campaign_reward"]);
}

Value Server::BeginBattle(const Call& p_call, const BattleTarget& p_target)
{
    // Comes first, so that a refused payment leaves the previous battle in place.
    Pay(p_call, p_target.m_tax);
    const Value id = RandomText(12);
    const Value battle = Value::Of({{"game_id", id},
                                    {"kind", p_target.m_kind},
                                    {"target", p_target.m_name},
                                    {"map", p_target.m_map},
                                    {"reward", p_target.m_reward},
                                    {"defender", p_target.m_plan.m_owner["id"]},
                                    {"plan_index", p_target.m_plan.m_plan["index"]},
                                    {"is_over", false}});
    p_call.Player().Set(kBattle, battle);
    Value reply = Value::Of({{"game_id", id}});
    PromiseReplay(p_call, battle, reply);
    return reply;
}

Value Server::EndBattle(const Call& p_call)
{
    Value battle = p_call.Player()[kBattle];
    // The kind is checked by the request's name, so a battle can't be ended under the rules of
    // another kind.
    if (battle["game_id"].AsText() != p_call.Text("game_id") || p_call.m_name != battle["kind"].AsText() + "_battle_result")
        throw Refusal(FailureCode::NotPossible, "this battle is not the player's last one");
    if (battle["is_over"].AsBool())
        return {};
    const int total = p_call.m_content.m_game.m_capturePoints[battle["map"].AsText()].AsInt();
    const int secured = p_call.m_body["control_points_secured"].AsInt(-1);
    if (secured < 0 || secured > total)
        throw Refusal(FailureCode::BadRequest, "the map has " + std::to_string(total) + " capture points");

    // Nothing is booked before this point, so a request refused above can be sent again with valid
    // values.
    battle.Set("is_over", true);
    battle.Set("is_won", IsVictory(secured, total));
    CountVictory(p_call, battle);
    BuryTroops(p_call);
    const Value reward = RewardFor(p_call, battle["reward"], secured, total);
    GiveReward(p_call, reward);
    battle.Set("reward", reward);
    return battle;
}
