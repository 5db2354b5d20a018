#include "server/rules/Raids.h"

#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Bank.h"
#include "server/rules/League.h"
#include "server/rules/Outposts.h"
#include "server/rules/Plans.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <cstdlib>

using namespace Server;

namespace
{
const Value& RaidSettings(const Call& p_call)
{
    return p_call.m_content.m_world["raids"];
}

/// When the next raid of each list is due, which robbers come next, and which neighbours must not come yet.
Value RaidPlans(const Call& p_call)
{
    Value account = p_call.Player();
    if (!account[kRaids].IsDictionary())
        account.Set(kRaids, Value::Of({{kRobbers, 0}, {kPlayers, 0}, {"turn", 0}, {"raided", Value::NewList()}}));
    for (const char* const list : {kRobbers, kPlayers})
        BringBack(account[kRaids], list, p_call.m_now + RaidSettings(p_call)["seconds_between"].AsInt());
    return account[kRaids];
}

/// Updates the reward of the robbers, which grows with the player.
Value WithLoot(const Call& p_call, Value p_robbers)
{
    const Value settings = FindRecord(RaidSettings(p_call)["robbers"], "stage_name_key", p_robbers["stage_name_key"]);
    p_robbers.Set("battle_reward", GrownReward(p_call, settings["battle_reward"]));
    return p_robbers;
}

/// The next robbers, in turn; None when no others can come.
Value NextRobbers(const Call& p_call)
{
    const Value map = p_call.Player()["world_map"];
    Value plans = RaidPlans(p_call);
    const auto& robbers = RaidSettings(p_call)["robbers"].Items();
    for (std::size_t tries = 0; tries < robbers.size(); ++tries)
    {
        const auto turn = static_cast<std::size_t>(plans["turn"].AsInt()) % robbers.size();
        plans.Set("turn", static_cast<int>(turn + 1));
        const Value& next = robbers[turn];
        if (next["from_stage"].AsInt() <= map["current_campaign_stage_index"].AsInt() &&
            FindRecord(map[kRobbers], "stage_name_key", next["stage_name_key"]).IsNone())
            return WithLoot(p_call, next.Copy());
    }
    return {};
}

bool IsShielded(const Call& p_call, const Value& p_owner)
{
    const std::int64_t latest = p_call.m_now + RaidSettings(p_call)["protection"].AsInt();
    if (p_owner[kShieldedUntil].AsLong() > latest)
        BringBack(p_call.m_accounts.Find(p_owner["id"].AsText()), kShieldedUntil, latest); // Find marks the account to be saved
    return p_owner[kShieldedUntil].AsLong() > p_call.m_now;
}

/// The reward for raiding `p_owner`. The money doubles with each higher league of the owner.
Value RaidReward(const Call& p_call, const Value& p_owner)
{
    Value rewards = RaidSettings(p_call)["players"]["battle_reward"].Copy();
    const std::size_t league = TierIndex(p_call, p_owner["league"]);
    const int factor = league == Tiers(p_call).size() ? 1 : 1 << league;
    for (Value reward : {rewards["defeat"], rewards["victory"], rewards["good_victory"], rewards["perfect_victory"]})
        for (const char* currency : {"Freemium1", "Freemium2", "Freemium3"})
            if (reward.Has(currency))
                reward.Set(currency, reward[currency].AsInt() * factor);
    return rewards;
}

/// The plan that raiders meet: one for the owner's home, or for another place while no squad defends the home. None without any squads.
Value DrawRaidedPlan(const Call& p_call, const Value& p_owner)
{
    const Value plan = DrawPlanOf(p_owner, HomeOutpost(p_call));
    return plan.IsNone() ? DrawPlanOf(p_owner) : plan;
}

/// Whether one of the owner's plans is on the player's map.
bool IsListed(const Call& p_call, const Value& p_owner)
{
    return std::ranges::any_of(p_call.Player()["world_map"][kPlayers].Items(), [&](const Value& p_place)
                               { return !FindRecord(p_owner["battle_plans"], "id", p_place["battle_plan_id"]).IsNone(); });
}

/// The next player to raid: real players before neighbours, then the one closest in trophies. None when nobody is left.
Value NextPlayer(const Call& p_call)
{
    const Value player = p_call.Player();
    const auto& raided = RaidPlans(p_call)["raided"].Items();
    Value best;
    int least = 0;
    for (const Value& owner : Everybody(p_call))
    {
        const Value plan = DrawRaidedPlan(p_call, owner);
        if (!p_call.m_content.m_game.m_outposts.Has(plan["outpost_name_key"].AsText()) || owner["id"] == player["id"] ||
            IsShielded(p_call, owner) || IsListed(p_call, owner) || std::ranges::find(raided, owner["id"]) != raided.end())
            continue;
        constexpr int kFar = 1'000'000;
        const int distance = std::abs(owner["user"]["trophies"].AsInt() - player["user"]["trophies"].AsInt()) +
                             (p_call.m_accounts.Has(owner["id"].AsText()) ? 0 : kFar);
        if (!best.IsNone() && distance >= least)
            continue;
        least = distance;
        best = Value::Of({{"battle_plan_id", plan["id"]},
                          {"player_name", owner["user"]["nick"]},
                          {"battle_tax", RaidSettings(p_call)["players"]["battle_tax"]},
                          {"battle_reward", RaidReward(p_call, owner)}});
    }
    return best;
}

/// Adds the raids that are due, at the front of the list. Returns them.
template <class Next>
Value Fill(const Call& p_call, const char* p_list, Next p_next)
{
    Value came = Value::NewList(), plans = RaidPlans(p_call);
    const auto places = p_call.Player()["world_map"][p_list].AsList();
    std::int64_t next = plans[p_list].AsLong();
    for (; next <= p_call.m_now && places->size() < static_cast<std::size_t>(RaidSettings(p_call)["most"][p_list].AsInt());
         next += RaidSettings(p_call)["seconds_between"].AsInt())
    {
        const Value place = p_next(p_call);
        if (place.IsNone())
            break;
        places->insert(places->begin() + static_cast<std::ptrdiff_t>(came.Size()), place.Copy());
        came.Add(place);
    }
    plans.Set(p_list, next);
    return came;
}

/// Whether raiders still meet the owner under this plan. A raid on another place ends as soon as squads defend the home again.
bool IsRaided(const Call& p_call, const PlayersPlan& p_plan)
{
    const Value& place = p_plan.m_plan["outpost_name_key"];
    return p_plan.m_plan["squads"].Size() > 0 && DrawRaidedPlan(p_call, p_plan.m_owner)["outpost_name_key"] == place;
}

/// Removes raids whose plan is gone, empty or for the wrong place, or whose owner is protected after another raid. Updates the owners'
/// names in the others.
void DropOutdated(const Call& p_call)
{
    for (Value place : Value::List(p_call.Player()["world_map"][kPlayers].Items()))
        if (const PlayersPlan plan = FindPlan(p_call, place["battle_plan_id"]); !IsRaided(p_call, plan) || IsShielded(p_call, plan.m_owner))
            RemoveRaid(p_call, kPlayers, "battle_plan_id", place["battle_plan_id"]);
        else
            place.Set("player_name", plan.m_owner["user"]["nick"]);
}
} // namespace

Value Server::CatchUpRaids(const Call& p_call)
{
    DropOutdated(p_call);
    for (const Value& robbers : p_call.Player()["world_map"][kRobbers].Items())
        WithLoot(p_call, robbers);
    return Value::Of({{kRobbers, Fill(p_call, kRobbers, NextRobbers)}, {kPlayers, Fill(p_call, kPlayers, NextPlayer)}});
}

Value Server::FindRaid(const Call& p_call, const char* p_list, std::string_view p_key)
{
    DropOutdated(p_call);
    const Value place = FindRecord(p_call.Player()["world_map"][p_list], p_key, p_call.Text(p_key));
    if (place.IsNone())
        throw Refusal(FailureCode::Outdated, "this target is not on the player's map any more");
    return place;
}

void Server::RemoveRaid(const Call& p_call, const char* p_list, std::string_view p_key, const Value& p_name)
{
    const auto places = p_call.Player()["world_map"][p_list].AsList();
    const bool wasFull = places->size() >= static_cast<std::size_t>(RaidSettings(p_call)["most"][p_list].AsInt());
    if (std::erase_if(*places, [&](const Value& p_place) { return p_place[p_key] == p_name; }) > 0 && wasFull)
        RaidPlans(p_call).Set(p_list, p_call.m_now + RaidSettings(p_call)["seconds_between"].AsInt());
}

void Server::ShieldFromRaids(const Call& p_call, const Value& p_owner)
{
    if (Value account = p_call.m_accounts.Find(p_owner["id"].AsText()); !account.IsNone())
    {
        account.Set(kShieldedUntil, p_call.m_now + RaidSettings(p_call)["protection"].AsInt());
        return;
    }
    // Neighbours can't be changed, so the player's account lists those who must not come next.
    constexpr std::size_t kResting = 6;
    const auto raided = RaidPlans(p_call)["raided"].AsList();
    raided->push_back(p_owner["id"]);
    if (raided->size() > kResting)
        raided->erase(raided->begin());
}

Value Server::Plunder(const Call& p_call, const Value& p_owner, const Value& p_reward)
{
    constexpr int kShare = 10; // the defender loses at most a tenth of each balance
    Value loot = Value::NewDictionary();
    const Value account = p_call.m_accounts.Find(p_owner.AsText());
    for (const auto& [currency, balance] : account["money"].Members())
        if (const int taken = std::min(p_reward[currency].AsInt(), SettledBalance(account, currency) / kShare);
            taken > 0 && currency != "Premium")
        {
            Owe(account, currency, -taken);
            loot.Set(currency, taken);
        }
    return loot;
}
