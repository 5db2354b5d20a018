/*
 * Answers the requests about camps, mines and storages: listing, buying, upgrading, accelerating
 * and harvesting, as well as the one for the balance. Most functions are templates over the name
 * of a list in the account. Apart from BuyInSlot, they call CatchUp first, so that they work on
 * levels and troops as of now. Then they check the request, let Bank take the price, and only
 * after that change the building. Buildings that Find returns belong to the account, so setting a
 * field on them changes it there.
 */
#include "server/Content.h"
#include "server/rules/Bank.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>
#include <boost/algorithm/string/predicate.hpp>

using namespace Server;

namespace
{
// These are arrays instead of literals because they serve as template arguments and are compared
// by address. Find and BuyInSlot recognise a list only when given the constant itself, not an
// equal text.
constexpr char kCamps[] = "camps";
constexpr char kMines[] = "mines";
constexpr char kStorages[] = "storages";

template <const char* kPart>
Value Get(Call& p_call)
{
    CatchUp(p_call);
    return Value::Of({{kPart, p_call.Player()[kPart]}});
}

/// The building that the request is about: a camp by its name, the others by currency and slot. None when the player doesn't have it.
Value Find(const Call& p_call, const char* p_list)
{
    const bool isCamp = p_list == kCamps;
    const Value name = p_call.Text(isCamp ? "name_key" : "resource_type");
    for (const Value& building : p_call.Player()[p_list].Items())
        if (isCamp ? building["name_key"] == name
                   : building["resource_type"] == name && building["index"].AsInt() == p_call.m_body["index"].AsInt(-1))
            return building;
    return {};
}

Value Existing(const Call& p_call, const char* p_list)
{
    Value building = Find(p_call, p_list);
    if (building.IsNone())
        throw Refusal(FailureCode::NotFound, "there is no such building");
    return building;
}

// Allows one upgrade at a time across all three lists. An upgrade that has ended still counts
// until CatchUp clears its "next_level_at", so callers must catch up first.
void RefuseWhileBuilding(const Call& p_call)
{
    for (const char* list : {kCamps, kMines, kStorages})
        for (const Value& building : p_call.Player()[list].Items())
            if (!building["next_level_at"].IsNone())
                throw Refusal(FailureCode::NotPossible, "another building is being upgraded");
}

template <const char* kList>
Value Upgrade(Call& p_call)
{
    CatchUp(p_call, kGrace);
    Value building = Existing(p_call, kList);
    RefuseWhileBuilding(p_call);
    const int level = building["level"].AsInt() + 1;
    const Value& next = GameData::Level(KindOf(p_call, building), level);
    // The client names the level that it wants to reach. A request sent twice, or based on an old
    // state, thus can't buy a further level. At the highest level there is no next one, and `next`
    // is None.
    if (next.IsNone() || p_call.m_body["level"].AsInt() != level)
        throw Refusal(FailureCode::NotPossible, "this is not the building's next level");
    if (next["m_minMasterLockLevel"].AsInt() > p_call.Player()["user"]["master_lock_level"].AsInt())
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked this level yet");
    Pay(p_call, next["m_upgrade"]["m_price"]);
    // The building keeps its old level until the upgrade ends. Pay may refuse, so this has to
    // follow it.
    building.Set("next_level_at", p_call.m_now + next["m_upgrade"]["m_duration"].AsInt());
    return Value::NewDictionary();
}

template <const char* kList>
Value Accelerate(Call& p_call)
{
    CatchUp(p_call);
    const Value building = Existing(p_call, kList);
    const int level = p_call.m_body["level"].AsInt();
    if (building["next_level_at"].IsNone() && building["level"].AsInt() == level)
        return Value::NewDictionary(); // the upgrade had ended before the request came
    // A building at level 3 with an upgrade under way accepts only 4 here.
    if (building["next_level_at"].IsNone() || building["level"].AsInt() + 1 != level)
        throw Refusal(FailureCode::NotPossible, "this level is not being built");
    PayToFinish(p_call, building["next_level_at"].AsLong(),
                GameData::Level(KindOf(p_call, building), level)["m_upgrade"]["m_duration"].AsInt());
    // Ends the upgrade as of now, once PayToFinish hasn't refused.
    EndUpgrade(p_call, building, p_call.m_now);
    return Value::NewDictionary();
}

// Finding the first level also serves as the check that the kind exists, so callers may pass None.
void PayFirstLevel(const Call& p_call, const Value& p_kind)
{
    const Value& first = GameData::Level(p_kind, 1);
    if (first.IsNone())
        throw Refusal(FailureCode::NotFound, "there is no such kind of building");
    Pay(p_call, first["m_upgrade"]["m_price"]);
}

/// Buys a camp, which is full of troops from the start.
Value BuyCamp(Call& p_call)
{
    CatchUp(p_call);
    const Value account = p_call.Player();
    const Value& kind = p_call.m_content.m_game.m_camps[p_call.Text("name_key")];
    const auto& unlocked = account["user"]["unlocked"]["units"].Items();
    // An unknown camp passes this check, so that PayFirstLevel can refuse it as not found instead
    // of as locked.
    if (!kind.IsNone() && std::find(unlocked.begin(), unlocked.end(), kind["m_unit"]) == unlocked.end())
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked this troop yet");
    if (!Find(p_call, kCamps).IsNone())
        throw Refusal(FailureCode::NotPossible, "the player has this camp");
    PayFirstLevel(p_call, kind);
    const Value camp = Value::Of({{"name_key", kind["m_nameKey"]}, {"level", 1}, {"next_level_at", {}}});
    // Stored only after the payment, and before FillCamp adds its troops.
    account[kCamps].AsList()->push_back(camp);
    FillCamp(p_call, camp);
    return Value::NewDictionary();
}

/// The number of unlocked slots: how often the account lists `p_key`, in capitals or not.
int UnlockedSlots(const Value& p_account, const std::string& p_key)
{
    const auto isSame = [&](const Value& p_unlocked) { return boost::algorithm::iequals(p_unlocked.AsText(), p_key); };
    const auto& keys = p_account["user"]["unlocked"]["buildings"].Items();
    return static_cast<int>(std::count_if(keys.begin(), keys.end(), isSame));
}

template <const char* kList>
Value BuyInSlot(Call& p_call)
{
    // The comparison is made at compile time, so each instance serves either mines or storages.
    constexpr bool kIsMine = kList == kMines;
    const Value account = p_call.Player();
    const std::string& currency = p_call.Text("resource_type");
    const int index = p_call.m_body["index"].AsInt(-1);
    if (!Find(p_call, kList).IsNone())
        throw Refusal(FailureCode::NotPossible, "the slot is taken");
    // Two entries for a currency's mine open the slots 0 and 1. WinStage adds one entry for each
    // building that a stage unlocks. An unknown currency has no entries and is refused here too.
    if (index < 0 || index >= UnlockedSlots(account, (kIsMine ? "mine." : "storage.") + currency))
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked this slot yet");
    // The mine only has to be unlocked, not built.
    if (!kIsMine && UnlockedSlots(account, "mine." + currency) == 0)
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked the mine that fills it yet");
    const GameData& game = p_call.m_content.m_game;
    PayFirstLevel(p_call, (kIsMine ? game.m_mines : game.m_storages)[currency]);
    Value building = Value::Of({{"resource_type", currency}, {"index", index}, {"level", 1}, {"next_level_at", {}}});
    if (kIsMine)
        building.Set("last_harvest_at", p_call.m_now);
    account[kList].AsList()->push_back(building);
    return Value::NewDictionary();
}

Value HarvestMine(Call& p_call)
{
    CatchUp(p_call);
    const Value mine = Existing(p_call, kMines);
    // The level is read after CatchUp, so an upgrade that has ended already counts. The requested
    // currency is the mine's own, since Find compared them.
    Harvest(p_call, mine, GameData::Level(KindOf(p_call, mine), mine["level"].AsInt()), p_call.Text("resource_type"));
    return Value::NewDictionary();
}

Value MoneyGet(Call& p_call)
{
    CatchUp(p_call);
    // Debts are booked only in this request of the camp rules, because its reply tells the client
    // the new balance at once. CatchUp comes before it, so that new storage levels count for the
    // limits.
    SettleDebts(p_call);
    return Value::Of({{"money", p_call.Player()["money"]}});
}
} // namespace

// Binds each request name to its list at compile time, so the request's body can't choose another
// list.
void Server::AddCampRules(Rules& p_rules)
{
    p_rules["heroes_get"] = Get<kHeroes>;
    p_rules["troops_get"] = Get<kTroops>;
    p_rules["camps_get"] = Get<kCamps>;
    p_rules["mines_get"] = Get<kMines>;
    p_rules["storages_get"] = Get<kStorages>;
    p_rules["user_money_get"] = MoneyGet;
    p_rules["camps_buy"] = BuyCamp;
    p_rules["mines_buy"] = BuyInSlot<kMines>;
    p_rules["storages_buy"] = BuyInSlot<kStorages>;
    p_rules["camps_upgrade"] = Upgrade<kCamps>;
    p_rules["mines_upgrade"] = Upgrade<kMines>;
    p_rules["storages_upgrade"] = Upgrade<kStorages>;
    p_rules["camps_accelerate"] = OrReload<Accelerate<kCamps>>;
    p_rules["mines_accelerate"] = OrReload<Accelerate<kMines>>;
    p_rules["storages_accelerate"] = OrReload<Accelerate<kStorages>>;
    p_rules["mines_harvest"] = OrReload<HarvestMine>;
}
