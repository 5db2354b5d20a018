// Begins and ends all kinds of battles, and carries out their effects.
#include "server/AccountStore.h"
#include "server/Content.h"
#include "server/rules/Battles.h"
#include "server/rules/League.h"
#include "server/rules/Outposts.h"
#include "server/rules/Progress.h"
#include "server/rules/Raids.h"
#include "server/rules/Replays.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
// --- The campaign ---

void Unlock(Value p_list, const Value& p_name)
{
    // Names are added once and empty ones ignored, so a stage that unlocks nothing can be passed
    // in as it is.
    const auto& names = p_list.Items();
    if (!p_name.AsText().empty() && std::ranges::find(names, p_name) == names.end())
        p_list.AsList()->push_back(p_name);
}

/// After a victory in the player's next stage, unlocks what it offers and moves on to the following one.
Value WinStage(const Call& p_call, const Value& p_battle)
{
    // The target is the stage index that StartCampaignBattle stored. A victory in any other stage
    // still pays its reward in EndBattle, but unlocks nothing here.
    if (!p_battle["is_won"].AsBool() || p_battle["target"] != p_call.Player()["world_map"]["current_campaign_stage_index"])
        return {};
    // The index needs no check, because it equals the target, which StartCampaignBattle accepted
    // only within the campaign's bounds.
    const Value& stage = p_call.m_content.m_game.m_campaign[static_cast<std::size_t>(p_battle["target"].AsInt())];
    Value user = p_call.Player()["user"];
    Value unlocked = user["unlocked"];
    const std::string& hero = stage["m_unlockHero"].AsText();
    Unlock(unlocked["units"], stage["m_unlockUnit"]);
    // A hero counts as an unlocked unit too, besides being given to the player below.
    Unlock(unlocked["units"], stage["m_unlockHero"]);
    if (!hero.empty())
        GiveHero(p_call, hero);
    if (stage["m_unlockTurtle"].AsBool())
        unlocked.Set("turtles", unlocked["turtles"].AsInt() + 1);
    if (const Value& building = stage["m_unlockBuilding"]; !building.AsText().empty())
        unlocked["buildings"].AsList()->push_back(building); // each entry stands for one more building of its kind
    // Stages without a lock level leave the player's level as it is. Upgrade compares it with the
    // level that a building's next stage requires.
    if (const int lock = stage["m_masterlockLevel"].AsInt(); lock > 0)
        user.Set("master_lock_level", lock);
    // Moves on from the stage's own ordering: after a stage with ordering 4, the index is 5.
    p_call.Player()["world_map"].AsDictionary()->Set("current_campaign_stage_index", stage["m_ordering"].AsInt() + 1);
    return {};
}

/// Accepts any stage, for developers. Only the player's next one continues the campaign.
Value StartCampaignBattle(Call& p_call)
{
    // A request without an index reads as -1 and is refused like any other index outside the
    // campaign.
    const int index = p_call.m_body["stage_index"].AsInt(-1);
    const Value& stages = p_call.m_content.m_game.m_campaign;
    if (index < 0 || static_cast<std::size_t>(index) >= stages.Size())
        throw Refusal(FailureCode::NotFound, "the campaign has no such stage");
    const Value map = p_call.Player()["world_map"];
    const std::string& place = stages[static_cast<std::size_t>(index)]["m_map"].AsText();
    // The first field must be the beginning of the result request's name: EndBattle accepts
    // "campaign" only from "campaign_battle_result". The reward is fixed now, from the player's
    // state before the battle.
    return BeginBattle(p_call, {"campaign", index, place, map["battle_tax"], CampaignReward(p_call)});
}

// --- Raids ---

Value StartRaid(Call& p_call)
{
    const Value place = FindRaid(p_call, kRobbers, "stage_name_key");
    const std::string& name = place["stage_name_key"].AsText();
    const std::string& map = p_call.m_content.m_game.m_opponents[name]["m_map"].AsText();
    return BeginBattle(p_call, {"raid_pve", name, map, place["battle_tax"], place["battle_reward"]});
}

/// Removes robbers that were beaten.
Value ChaseRobbers(const Call& p_call, const Value& p_battle)
{
    // Robbers leave the list only when beaten, while StartRaidOnPlayer removes its target as soon
    // as the battle begins.
    if (p_battle["is_won"].AsBool())
        RemoveRaid(p_call, kRobbers, "stage_name_key", p_battle["target"]);
    return {};
}

// Begins a battle on the map that the plan names and adds to the reply what the client needs to
// show the defence. `p_name` is what the record keeps as its target: a plan id for raids and
// challenges, an outpost for conquests. BeginBattle comes first, so a refused payment ends the
// request before the plan is armed.
Value BeginAgainstPlan(const Call& p_call, const char* p_kind, const Value& p_name, const PlayersPlan& p_plan, const Value& p_tax,
                       const Value& p_reward)
{
    Value reply = BeginBattle(p_call, {p_kind, p_name, p_plan.m_plan["outpost_name_key"].AsText(), p_tax, p_reward, p_plan});
    reply.Set("battle_plan", Armed(p_call, p_plan));
    reply.Set("owner", p_plan.m_owner["user"]["nick"]);
    return reply;
}

Value StartRaidOnPlayer(Call& p_call)
{
    const Value place = FindRaid(p_call, kPlayers, "battle_plan_id");
    const PlayersPlan plan = FindPlan(p_call, place["battle_plan_id"]);
    Value reply = BeginAgainstPlan(p_call, "raid_pvp", place["battle_plan_id"], plan, place["battle_tax"], place["battle_reward"]);
    // The raid is used up whatever the outcome. This waits until the battle has begun, because a
    // player who can't pay must keep the raid, and the owner must not be shielded for nothing.
    RemoveRaid(p_call, kPlayers, "battle_plan_id", place["battle_plan_id"]);
    ShieldFromRaids(p_call, plan.m_owner);
    return reply;
}

// Settles the defender's side of a raid: 10 trophies go to the defender after a repelled attack
// and are taken after a lost one. The result lists the changes for the replay entry.
Value RobPlayer(const Call& p_call, const Value& p_battle)
{
    constexpr int kTrophies = 10;
    const bool isWon = p_battle["is_won"].AsBool();
    Value changes = Value::NewDictionary();
    // The defender's account may no longer be found. Then the trophies are left out of the
    // changes.
    if (const Value defender = p_call.m_accounts.Find(p_battle["defender"].AsText()); !defender.IsNone())
        changes.Set("passive_user_trophies", AddTrophies(defender, isWon ? -kTrophies : kTrophies));
    if (isWon)
        changes.Set("passive_user_loot", Plunder(p_call, p_battle["defender"], p_battle["reward"]));
    return changes;
}

/// Starts a battle against a plan that was shared in the chat. It costs and earns nothing.
Value StartChallenge(Call& p_call)
{
    const Value id = p_call.Text("battle_plan_id");
    const PlayersPlan plan = FindPlan(p_call, id);
    if (plan.m_plan["squads"].Size() == 0)
        throw Refusal(FailureCode::Outdated, "its owner has given this plan up, or nobody defends it any more");
    // Without a tax, Pay has nothing to take, and without rewards, EndBattle has nothing to give.
    return BeginAgainstPlan(p_call, "challenge", id, plan, {}, {});
}

// --- Outposts ---

const Value& ConquestReward(const Call& p_call, const char* p_kind)
{
    return p_call.m_content.m_revisions["content_revision_conquest_reward"][p_kind][p_call.Player()["league"].AsText()];
}

/// Starts a battle against the skulls, who hold all outposts without an owner.
Value StartConquest(Call& p_call)
{
    const Content& content = p_call.m_content;
    const std::string& outpost = p_call.Text("outpost_name_key");
    if (!HolderOf(p_call, FindOutpost(p_call, outpost)).IsNone())
        throw Refusal(FailureCode::Outdated, "somebody has conquered this outpost");
    const auto& opponents = content.m_game.m_opponents.Members();
    // Guards are the opponents whose names begin with "conquest." and whose map is this outpost.
    // The name found goes into the reply, so that the client knows which plan to load.
    const auto guard =
        std::ranges::find_if(opponents, [&](const auto& p_opponent)
                             { return p_opponent.first.starts_with("conquest.") && p_opponent.second["m_map"].AsText() == outpost; });
    if (guard == opponents.end())
        throw Refusal(FailureCode::NotFound, "nobody guards this outpost");
    // This check must come before BeginBattle, which takes the price. BeginConquest follows the
    // payment, so a refusal for lack of money leaves no conquest begun.
    RefuseConquest(p_call, outpost);
    Value reply = BeginBattle(
        p_call, {"conquest_pve", outpost, outpost, content.m_world["league"]["battle_tax"], ConquestReward(p_call, "conquest:pve")});
    BeginConquest(p_call, outpost);
    reply.Set("pve_plan_name_key", guard->first);
    return reply;
}

Value StartConquestOfPlayer(Call& p_call)
{
    const std::string& outpost = p_call.Text("outpost_name_key");
    const Value holder = HolderOf(p_call, FindOutpost(p_call, outpost));
    if (holder.IsNone())
        throw Refusal(FailureCode::Outdated, "nobody holds this outpost any more");
    RefuseConquest(p_call, outpost);
    Value plan = DrawPlanOf(holder, outpost);
    // The empty plan still names the outpost, because BeginAgainstPlan takes the battle's map from
    // there. Unlike a challenge, a conquest goes ahead without defenders.
    if (plan.IsNone())
        plan = Value::Of({{"outpost_name_key", outpost}, {"squads", Value::NewList()}}); // no squad of the holder defends this outpost
    Value reply = BeginAgainstPlan(p_call, "conquest_pvp", outpost, {plan, holder}, p_call.m_content.m_world["league"]["battle_tax"],
                                   ConquestReward(p_call, "conquest:pvp"));
    BeginConquest(p_call, outpost);
    return reply;
}

// Serves both kinds of conquest. EndConquest is told of defeats as well, since BeginConquest was
// called for each conquest that began.
Value TakeOutpost(const Call& p_call, const Value& p_battle)
{
    return Value::Of({{"passive_user_auto_harvest", EndConquest(p_call, p_battle["target"].AsText(), p_battle["is_won"].AsBool())}});
}

// --- The end ---

Value NoConsequence(const Call&, const Value&)
{
    // Challenges have no effects beyond those that EndBattle books for all kinds.
    return {};
}

/// `TConsequence` carries out the effects that only this kind of battle has, and returns what the defender has lost or won.
template <Value (*TConsequence)(const Call&, const Value&)>
Value End(Call& p_call)
{
    // A repeated request gets None from EndBattle, so neither the consequence nor the replay entry
    // happens twice, and the client gets the same empty reply. The consequence runs after the
    // booking and can rely on "is_won" and the final "reward".
    if (const Value battle = EndBattle(p_call); !battle.IsNone())
        ListReplay(p_call, battle, TConsequence(p_call, battle));
    return Value::NewDictionary();
}
} // namespace

// Start and result requests come in pairs with a common beginning, which must equal the kind that
// the start function stores. For "raid_pvp", EndBattle accepts only "raid_pvp_battle_result", so
// renaming one of the three breaks the pair.
void Server::AddBattleRules(Rules& p_rules)
{
    p_rules["campaign_start_battle"] = StartCampaignBattle;
    p_rules["campaign_battle_result"] = End<WinStage>;
    p_rules["raid_pve_start_battle"] = StartRaid;
    p_rules["raid_pve_battle_result"] = End<ChaseRobbers>;
    p_rules["raid_pvp_start_battle"] = StartRaidOnPlayer;
    p_rules["raid_pvp_battle_result"] = End<RobPlayer>;
    p_rules["challenge_start_battle"] = StartChallenge;
    p_rules["challenge_battle_result"] = End<NoConsequence>;
    p_rules["conquest_pve_start_battle"] = StartConquest;
    p_rules["conquest_pve_battle_result"] = End<TakeOutpost>;
    p_rules["conquest_pvp_start_battle"] = StartConquestOfPlayer;
    p_rules["conquest_pvp_battle_result"] = End<TakeOutpost>;
}
