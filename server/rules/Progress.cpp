/*
 * Moves a player's buildings, troops and trainings forward to the time of the request, and works
 * out rewards that depend on the campaign. Nothing runs between requests: records store the time
 * at which a task ends, and CatchUp compares it with the clock. It ends building upgrades first,
 * then trains troops in the camps, then ends trainings of units. A Value taken from the account
 * shares its record, so a Set on it changes the account itself. A time of 0 or None means that no
 * task is running.
 */
#include "server/rules/Progress.h"

#include "server/Content.h"

#include <algorithm>

using namespace Server;

namespace
{
const Value& CurrentLevel(const Call& p_call, const Value& p_building)
{
    return GameData::Level(KindOf(p_call, p_building), p_building["level"].AsInt());
}

/// Adds the troops that the camp has trained until `p_until`. If it has room and no training was running, one begins at `p_from`.
void Train(const Call& p_call, const Value& p_camp, std::int64_t p_from, std::int64_t p_until)
{
    Value troop = FindUnit(p_call.Player()["troops"], KindOf(p_call, p_camp)["m_unit"]);
    const Value& level = CurrentLevel(p_call, p_camp);
    if (troop.IsNone() || level.IsNone())
        return;
    // Seconds for one troop. The minimum of 1 gives each troop a later time than the one before.
    const int rate = std::max(1, level["m_productionRate"].AsInt());
    const int most = level["m_maxPopulation"].AsInt();
    int quantity = troop["quantity"].AsInt();
    BringBack(troop, "new_unit_at", p_call.m_now + rate);
    std::int64_t next = troop["new_unit_at"].AsLong();
    if (next == 0 && quantity < most)
        next = p_from + rate;
    // With 8 of 10 troops, a rate of 60, the next due at 1000 and `p_until` 1100, troops come at
    // 1000 and 1060. The camp is then full, so the time becomes 0 and the loop ends.
    for (; next != 0 && next <= p_until; next = quantity < most ? next + rate : 0)
        ++quantity;
    troop.Set("quantity", quantity);
    troop.Set("new_unit_at", next == 0 ? Value() : Value(next));
}

/// Trainings that end within `p_grace` seconds get the time 0, so that no change of the clock can start them again.
void EndTrainings(const Call& p_call, const Value& p_units, std::int64_t p_grace)
{
    for (const Value& unit : p_units.Items())
        for (Value evolution : unit["evolutions"].Items())
        {
            // A time of 0 passes this test on later calls too, so an ended training stays ended.
            // One that still runs may last no longer than its full duration from now.
            if (evolution["completed_at"].AsLong() <= p_call.m_now + p_grace)
                evolution.Set("completed_at", 0);
            else
                BringBack(evolution, "completed_at",
                          p_call.m_now + TrainingRecord(p_call, unit, evolution["name_key"])["m_upgrade"]["m_duration"].AsInt());
        }
}

void EndUpgrades(const Call& p_call, std::int64_t p_grace)
{
    for (const char* list : {"camps", "mines", "storages"})
        for (const Value& building : p_call.Player()[list].Items())
        {
            // The duration is stored with the level that the upgrade leads to: a building at level
            // 3 uses the data of level 4.
            const Value& next = GameData::Level(KindOf(p_call, building), building["level"].AsInt() + 1);
            BringBack(building, "next_level_at", p_call.m_now + next["m_upgrade"]["m_duration"].AsInt());
            BringBack(building, "last_harvest_at", p_call.m_now);
            // The times must be limited before this test. An upgrade that ends within the grace
            // counts as ended now, not in the future: at 1000, one due at 1003 ends at 1000, and
            // one due at 990 ends at 990.
            if (const std::int64_t at = building["next_level_at"].AsLong(); at != 0 && at <= p_call.m_now + p_grace)
                EndUpgrade(p_call, building, std::min(at, p_call.m_now));
        }
}
} // namespace

void Server::CatchUp(const Call& p_call, std::int64_t p_grace)
{
    const Value account = p_call.Player();
    // Must come before Train below, or troops trained since the end of an upgrade would be counted
    // at the old level's rate and limit.
    EndUpgrades(p_call, p_grace);
    for (const Value& camp : account["camps"].Items())
        Train(p_call, camp, p_call.m_now, p_call.m_now);
    for (const char* list : {kHeroes, kTroops})
        EndTrainings(p_call, account[list], p_grace);
}

void Server::EndUpgrade(const Call& p_call, Value p_building, std::int64_t p_at)
{
    const bool isCamp = p_building.Has("name_key");
    // Counts the troops due up to `p_at` while the old level still holds. The second call, after
    // the level has changed, adds none, but starts a training at `p_at` if the higher limit gives
    // a full camp room.
    if (isCamp)
        Train(p_call, p_building, p_at, p_at);
    const double before = CurrentLevel(p_call, p_building)["m_productionRate"].AsDouble();
    p_building.Set("level", p_building["level"].AsInt() + 1);
    p_building.Set("next_level_at", {});
    if (isCamp)
        return Train(p_call, p_building, p_at, p_at);

    // The mine keeps what it has produced, and goes on at its new rate.
    const double after = CurrentLevel(p_call, p_building)["m_productionRate"].AsDouble();
    // Storages have no harvest time and skip this. A new rate of 0 would divide by zero.
    if (p_building["last_harvest_at"].IsNumber() && after > 0)
    {
        const auto since = static_cast<double>(p_at - p_building["last_harvest_at"].AsLong());
        // With 1000 seconds since the harvest and a rate that goes from 60 to 120, the harvest
        // time moves to 500 seconds before `p_at`. 500 at 120 yields as much as 1000 at 60.
        p_building.Set("last_harvest_at", static_cast<std::int64_t>(static_cast<double>(p_at) - since * before / after));
    }
}

// Tells the kinds apart by the keys of the record: a mine without the key "last_harvest_at" would
// be taken for a storage.
const Value& Server::KindOf(const Call& p_call, const Value& p_building)
{
    const GameData& game = p_call.m_content.m_game;
    if (p_building.Has("name_key"))
        return game.m_camps[p_building["name_key"].AsText()];
    return (p_building.Has("last_harvest_at") ? game.m_mines : game.m_storages)[p_building["resource_type"].AsText()];
}

Value Server::CampOf(const Call& p_call, const Value& p_troop)
{
    for (const Value& camp : p_call.Player()["camps"].Items())
        if (KindOf(p_call, camp)["m_unit"] == p_troop)
            return camp;
    return {};
}

void Server::FillCamp(const Call& p_call, const Value& p_camp)
{
    const Value& name = KindOf(p_call, p_camp)["m_unit"];
    Value troop = FindUnit(p_call.Player()["troops"], name);
    if (troop.IsNone())
        troop = AddUnit(p_call, "troops", name.AsText());
    troop.Set("quantity", CurrentLevel(p_call, p_camp)["m_maxPopulation"]);
    // A time left here could add a troop above the limit, because Train counts a troop that is due
    // before it checks for room.
    troop.Set("new_unit_at", {});
}

int Server::MineMinutes(const Call& p_call, std::string_view p_currency, int p_minutes)
{
    const GameData& game = p_call.m_content.m_game;
    const int next = p_call.Player()["world_map"]["current_campaign_stage_index"].AsInt();
    const auto& stages = game.m_campaign.Items();
    // An index past the last stage, as well as a negative one, is moved to the nearest stage.
    const Value& stage = stages.at(std::min(static_cast<std::size_t>(std::max(next, 0)), stages.size() - 1));
    // The rate is per hour. Multiplying first keeps the fraction of an hour: 100 * 45 / 60 is 75,
    // while 45 / 60 alone would be 0.
    return GameData::Level(game.m_mines[p_currency], stage["m_mineLevel"].AsInt())["m_productionRate"].AsInt() * p_minutes / 60;
}

Value Server::GrownReward(const Call& p_call, const Value& p_rewards)
{
    // The copy keeps the minutes in the game's data, so that a later call can work out new amounts
    // for a later stage.
    Value rewards = p_rewards.Copy();
    for (const auto& [outcome, reward] : rewards.Members())
    {
        for (const auto& [currency, minutes] : reward["mine_minutes"].Members())
            reward.AsDictionary()->Set(currency, MineMinutes(p_call, currency, minutes.AsInt()));
        reward.AsDictionary()->Remove("mine_minutes");
    }
    return rewards;
}

// A time that isn't set reads as 0 and stays as it is.
void Server::BringBack(Value p_record, std::string_view p_time, std::int64_t p_latest)
{
    if (p_record[p_time].AsLong() > p_latest)
        p_record.Set(p_time, p_latest);
}

Value Server::TrainingRecord(const Call& p_call, const Value& p_unit, const Value& p_name)
{
    return FindRecord(p_call.m_content.m_game.m_units[p_unit["name_key"].AsText()]["m_evolutions"], "m_name", p_name);
}

Value Server::FindRecord(const Value& p_records, std::string_view p_key, const Value& p_value)
{
    for (const Value& record : p_records.Items())
        if (record[p_key] == p_value)
            return record;
    return {};
}

Value Server::FindUnit(const Value& p_units, const Value& p_nameKey)
{
    return FindRecord(p_units, "name_key", p_nameKey);
}

// Doesn't look for an existing record, so callers check first, as FillCamp does. The returned unit
// shares the record in the account's list, so later changes to it are kept.
Value Server::AddUnit(const Call& p_call, const char* p_list, const std::string& p_nameKey)
{
    Value evolutions = Value::NewList();
    for (const Value& record : p_call.m_content.m_game.m_units[p_nameKey]["m_evolutions"].Items())
        if (record["m_isStarter"].AsBool() || record["m_name"].AsText() == "leadership_peasant_1")
            evolutions.Add(Value::Of({{"name_key", record["m_name"]}, {"completed_at", 0}}));
    const Value unit = Value::Of({{"name_key", p_nameKey}, {"quantity", 0}, {"new_unit_at", {}}, {"evolutions", evolutions}});
    p_call.Player()[p_list].AsList()->push_back(unit);
    return unit;
}
