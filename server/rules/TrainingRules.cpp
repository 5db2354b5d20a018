/*
 * Trains units, sells heroes and features, and refills the army. A training is an entry in the
 * unit's "evolutions" with an end time. Nothing has to run when it ends: IsRunning compares that
 * time with the call's clock, and LevelOf counts the entries that are over. The rules check first,
 * then take the payment, then change the account, so a failed check costs nothing. The tutorial
 * shares RefuseUnavailableHero and GiveHero, but gives its heroes without payment.
 */
#include "economy/PremiumPrice.h"
#include "engine/object/NumberText.h"
#include "server/Content.h"
#include "server/rules/Bank.h"
#include "server/rules/Progress.h"
#include "server/rules/Rules.h"

#include <algorithm>

using namespace Server;

namespace
{
// The second of the end still counts as running: an evolution completed at 1600 is running at 1600
// and over at 1601. An end of 0 is long past.
bool IsRunning(const Call& p_call, const Value& p_evolution)
{
    return p_evolution["completed_at"].AsLong() >= p_call.m_now;
}

/// The number of levels that a unit has reached in one category, or in all together.
int LevelOf(const Call& p_call, const Value& p_unit, const Value& p_category = {})
{
    int level = 0;
    for (const Value& evolution : p_unit["evolutions"].Items())
        if (!IsRunning(p_call, evolution) &&
            (p_category.IsNone() || TrainingRecord(p_call, p_unit, evolution["name_key"])["m_category"] == p_category))
            ++level;
    return level;
}

// Takes a list of units, so that one function serves a single unit, the heroes and the troops.
int Running(const Call& p_call, const Value& p_units)
{
    int running = 0;
    for (const Value& unit : p_units.Items())
        for (const Value& evolution : unit["evolutions"].Items())
            running += IsRunning(p_call, evolution) ? 1 : 0;
    return running;
}

bool HasFeature(const Value& p_account, std::string_view p_feature)
{
    const auto& features = p_account["user"]["features"].Items();
    return std::find(features.begin(), features.end(), Value(p_feature)) != features.end();
}

// Heroes and troops share the slots. With the feature there are two: one hero in training leaves
// room for a troop, since 1 >= 2 is false, but a second training fills them. The unit itself is
// checked first, because a free slot doesn't allow two trainings of one unit.
void RefuseWithoutSlot(const Call& p_call, const Value& p_unit)
{
    const Value account = p_call.Player();
    if (Running(p_call, Value::List{p_unit}) > 0)
        throw Refusal(FailureCode::NotPossible, "the unit is already in training");
    const int slots = HasFeature(account, "second_training_unit") ? 2 : 1;
    if (Running(p_call, account[kHeroes]) + Running(p_call, account[kTroops]) >= slots)
        throw Refusal(FailureCode::NotPossible, "another unit is in training");
}

/// Refuses a training whose requirements aren't met.
void RefuseLocked(const Call& p_call, const Value& p_unit, const Value& p_record, bool p_isHero)
{
    if (p_record["m_minMasterLockLevel"].AsInt() > p_call.Player()["user"]["master_lock_level"].AsInt())
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked this level yet");
    if (p_record["m_minUnitLevel"].AsInt() > LevelOf(p_call, p_unit))
        throw Refusal(FailureCode::NotPossible, "the unit's level is too low");

    constexpr std::string_view kLeads = "leadership_";
    const std::string& category = p_record["m_category"].AsText();
    const bool isLeadership = category.starts_with(kLeads);
    if (p_isHero && !isLeadership)
        return;
    // A hero's leadership category ends in the name of a troop: "leadership_x" asks for the camp
    // of "unit.x.name". The hero needs that camp at any level, while a troop needs its own camp at
    // the level in the record.
    const Value camp = CampOf(p_call, p_isHero ? Value("unit." + category.substr(kLeads.size()) + ".name") : p_unit["name_key"]);
    if (camp.IsNone())
        throw Refusal(FailureCode::NotPossible, "there is no camp for this troop");
    if (!p_isHero && p_record["m_minCampLevel"].AsInt() > camp["level"].AsInt())
        throw Refusal(FailureCode::NotPossible, "the troop's camp is too small");
}

// kList is compared as a pointer, not as text, so the argument has to be kHeroes or kTroops
// itself.
template <const char* kList>
Value ExistingUnit(const Call& p_call)
{
    const Value unit = FindUnit(p_call.Player()[kList], p_call.Text(kList == kHeroes ? "hero_name_key" : "troop_name_key"));
    if (unit.IsNone())
        throw Refusal(FailureCode::NotFound, "the player has no such unit");
    return unit;
}

template <const char* kList>
Value Train(Call& p_call)
{
    CatchUp(p_call, kGrace);
    const Value unit = ExistingUnit<kList>(p_call);
    const Value name = p_call.Text("evolution_name_key");
    const Value record = TrainingRecord(p_call, unit, name);
    if (record.IsNone())
        throw Refusal(FailureCode::NotFound, "there is no such evolution");
    RefuseWithoutSlot(p_call, unit);
    // Levels are taken one by one in each category: with two finished evolutions in it, only a
    // record of level 3 passes.
    if (record["m_upgrade"]["m_level"].AsInt() != LevelOf(p_call, unit, record["m_category"]) + 1)
        throw Refusal(FailureCode::NotPossible, "this is not the next level");
    RefuseLocked(p_call, unit, record, kList == kHeroes);
    // If Pay throws, no training has been added yet.
    Pay(p_call, record["m_upgrade"]["m_price"]);
    // With a duration of 600 seconds, a training begun at 1000 gets the end 1600.
    unit["evolutions"].AsList()->push_back(
        Value::Of({{"name_key", name}, {"completed_at", p_call.m_now + record["m_upgrade"]["m_duration"].AsInt()}}));
    return Value::NewDictionary();
}

template <const char* kList>
Value FinishTraining(Call& p_call)
{
    CatchUp(p_call);
    const Value unit = ExistingUnit<kList>(p_call);
    Value evolution = FindUnit(unit["evolutions"], p_call.Text("evolution_name_key"));
    if (evolution.IsNone())
        throw Refusal(FailureCode::NotPossible, "this is not in training");
    if (!IsRunning(p_call, evolution))
        return Value::NewDictionary(); // the training had ended before the request came
    // The price depends on the end time and on the full duration, which is read from the record
    // because the evolution stores only its end.
    PayToFinish(p_call, evolution["completed_at"].AsLong(),
                TrainingRecord(p_call, unit, evolution["name_key"])["m_upgrade"]["m_duration"].AsInt());
    // Zero ends the training at once. The current time wouldn't do, as IsRunning still counts that
    // second.
    evolution.Set("completed_at", 0);
    return Value::NewDictionary();
}

Value BuyHero(Call& p_call)
{
    const Value account = p_call.Player();
    const std::string& name = p_call.Text("name_key");
    // The price comes from the unit table of the content revisions. A unit without a build cost
    // there can't be bought.
    const Value price = FindUnit(p_call.m_content.m_revisions["content_revision_unit"]["data"], name)["build_cost"];
    if (price.IsNone())
        throw Refusal(FailureCode::NotFound, "this hero is not for sale");
    RefuseUnavailableHero(p_call, name);
    Pay(p_call, price);
    GiveHero(p_call, name);
    // The money is read after the payment, so the reply holds what is left.
    return Value::Of({{"money", account["money"]}});
}

// A refill that is planned but not yet given. RefillArmy collects these while it checks the
// request and applies them after the payment, so a refusal halfway through the list changes no
// troop.
struct Refill
{
    Value m_troop;
    int m_quantity; ///< after the refill
};

/// A whole number that the client has sent as text.
int Number(const Call& p_call, std::string_view p_key)
{
    const std::optional<int> number = ReadNumber<int>(p_call.Text(p_key));
    if (!number || *number < 0)
        throw Refusal(FailureCode::BadRequest, "\"" + std::string(p_key) + "\" is no number");
    return *number;
}

/// The seconds that the camp needs for `p_missing` more troops. The first one is in training already.
std::int64_t TrainingTime(const Call& p_call, const Value& p_troop, const Value& p_level, int p_missing)
{
    if (p_missing <= 0)
        return 0;
    // With three missing, the next one due in 20 seconds and a rate of 60, this is 20 + 2 * 60 =
    // 140 seconds. The product is computed in 64 bits, so a large army can't overflow it.
    return p_troop["new_unit_at"].AsLong() - p_call.m_now + std::int64_t{p_missing - 1} * p_level["m_productionRate"].AsInt();
}

/// Gives the troops that the attack army lacks, at the price of the slowest camp's time.
Value RefillArmy(Call& p_call)
{
    // Brings the troops up to date first, because the quantities and times read below decide the
    // price.
    CatchUp(p_call);
    const int shown = Number(p_call, "refill_duration"); // seconds whose price the player has agreed to
    std::int64_t longest = 0;
    std::vector<Refill> refills;
    for (const Value& item : p_call.m_body["units"].Items())
    {
        const Value troop = FindUnit(p_call.Player()[kTroops], item["unit_name_key"]);
        const Value camp = CampOf(p_call, item["unit_name_key"]);
        if (troop.IsNone() || camp.IsNone())
            throw Refusal(FailureCode::NotFound, "there is no camp for this troop");
        const Value& level = GameData::Level(KindOf(p_call, camp), camp["level"].AsInt());
        const int present = troop["quantity"].AsInt();
        // With room for 20, 15 present and 8 asked for, 5 are missing. A negative request gives 0.
        // The inner maximum keeps the upper bound from falling below 0 when a camp is overfull,
        // which std::clamp doesn't allow.
        int missing = std::clamp(item["quantity"].AsInt(), 0, std::max(0, level["m_maxPopulation"].AsInt() - present));
        // Captures by reference, so that the second test sees the reduced number. If the player
        // agreed to 80 seconds and the grace is below 60, the 140 seconds for three troops are too
        // long, but the 80 for two pass.
        const auto takesLonger = [&] { return TrainingTime(p_call, troop, level, missing) > shown + kGrace; };
        if (takesLonger())
            --missing; // one may have been trained since the player looked
        if (takesLonger())
            throw Refusal(FailureCode::NotPossible, "these troops take longer");
        // The camps train side by side, so the slowest one counts and not the sum.
        longest = std::max(longest, TrainingTime(p_call, troop, level, missing));
        if (missing > 0)
            refills.push_back({troop, present + missing});
    }
    const std::int64_t least = refills.empty() ? 0 : 1; // a refill is never free, as in the game
    // The player pays for the time shown if the real one is longer, or shorter by no more than the
    // grace. If the real time is shorter still, that lower time is charged. For example, with a
    // grace of 5, 140 shown and 138 real cost 140, but 100 real cost 100.
    const int time = PremiumPrice::Clamped(std::max(shown - longest <= kGrace ? shown : longest, least));
    PayTime(p_call, time, time);
    for (Refill& refill : refills)
    {
        refill.m_troop.Set("quantity", refill.m_quantity);
        // The troop that was in training is part of the refill, so its time is cleared. The
        // catch-up below then starts from the new quantities.
        refill.m_troop.Set("new_unit_at", {});
    }
    CatchUp(p_call);
    return Value::NewDictionary();
}

Value BuyFeature(Call& p_call)
{
    const Value account = p_call.Player();
    const std::string& name = p_call.Text("name_key");
    const Value& feature = p_call.m_content.m_game.m_features[name];
    if (feature.IsNone())
        throw Refusal(FailureCode::NotFound, "there is no such feature");
    if (HasFeature(account, name))
        throw Refusal(FailureCode::NotPossible, "the player has this feature");
    Pay(p_call, feature["m_price"]);
    // HasFeature searches this list, so a second training slot bought here counts from the next
    // training on.
    account["user"]["features"].AsList()->push_back(name);
    return Value::NewDictionary();
}
} // namespace

void Server::RefuseUnavailableHero(const Call& p_call, const std::string& p_name)
{
    const Value account = p_call.Player();
    const auto& unlocked = account["user"]["unlocked"]["units"].Items();
    // A name that belongs to no hero gets the same refusal as a hero who is still locked.
    if (!p_call.m_content.m_game.m_units[p_name]["m_isHero"].AsBool() ||
        std::find(unlocked.begin(), unlocked.end(), Value(p_name)) == unlocked.end())
        throw Refusal(FailureCode::NotPossible, "the campaign has not unlocked this hero yet");
    if (FindUnit(account[kHeroes], p_name)["quantity"].AsInt() > 0)
        throw Refusal(FailureCode::NotPossible, "the player has this hero");
}

// An existing entry is used again, with the evolutions it holds. The quantity is set and not
// raised, so giving a hero twice still leaves one.
void Server::GiveHero(const Call& p_call, const std::string& p_name)
{
    Value hero = FindUnit(p_call.Player()[kHeroes], p_name);
    if (hero.IsNone())
        hero = AddUnit(p_call, kHeroes, p_name);
    hero.Set("quantity", 1);
}

// The two rules in OrReload answer each refusal with BadRequest; the others keep the refusal's own
// code.
void Server::AddTrainingRules(Rules& p_rules)
{
    p_rules["heroes_buy"] = OrReload<BuyHero>;
    p_rules["heroes_upgrade"] = Train<kHeroes>;
    p_rules["troops_upgrade"] = Train<kTroops>;
    p_rules["heroes_accelerate"] = FinishTraining<kHeroes>;
    p_rules["troops_accelerate"] = FinishTraining<kTroops>;
    p_rules["army_refill"] = OrReload<RefillArmy>;
    p_rules["features_buy"] = BuyFeature;
}
