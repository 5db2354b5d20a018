#pragma once
// The progress of a player's camp and units, and rewards that grow with it.
#include "server/Call.h"

namespace Server
{
/// Seconds by which client and server may disagree about the end of a task: clocks differ, and requests take time.
inline constexpr std::int64_t kGrace = 5;

/// The lists of an account's units.
inline constexpr char kHeroes[] = "heroes", kTroops[] = "troops";

/// Brings the player's camp and units up to date. Upgrades of buildings and units that end within `p_grace` seconds end now.
void CatchUp(const Call& p_call, std::int64_t p_grace = 0);

/// Ends the upgrade of a building at this time, now or in the past.
void EndUpgrade(const Call& p_call, Value p_building, std::int64_t p_at);
/// The game's data for this kind of building; None for an unknown kind.
const Value& KindOf(const Call& p_call, const Value& p_building);

/// The player's camp that trains the troop; none when there is no such camp.
Value CampOf(const Call& p_call, const Value& p_troop);
/// Fills the camp with troops at once.
void FillCamp(const Call& p_call, const Value& p_camp);

/// What a mine produces in `p_minutes`, for rewards. The mine's level depends on the player's next campaign stage, so that rewards grow
/// with the player.
int MineMinutes(const Call& p_call, std::string_view p_currency, int p_minutes);
/// A copy of a battle's rewards, one for each outcome, with amounts of money in place of "mine_minutes".
Value GrownReward(const Call& p_call, const Value& p_rewards);

/// The game's data for a training of the unit; None for an unknown training.
Value TrainingRecord(const Call& p_call, const Value& p_unit, const Value& p_name);

/// Limits a time in a record to `p_latest` before a rule uses it, because the computer's clock may have run ahead when it was stored.
void BringBack(Value p_record, std::string_view p_time, std::int64_t p_latest);

/// The first of these records that has the value under this key; None when there is none.
Value FindRecord(const Value& p_records, std::string_view p_key, const Value& p_value);
/// The record with this "name_key" in a list of units or trainings; None when there is none.
Value FindUnit(const Value& p_units, const Value& p_nameKey);
/// Adds the record of a new unit, with its first trainings and a quantity of 0.
Value AddUnit(const Call& p_call, const char* p_list, const std::string& p_nameKey);

/// Refuses a hero who is locked, unknown, or already the player's.
void RefuseUnavailableHero(const Call& p_call, const std::string& p_name);
void GiveHero(const Call& p_call, const std::string& p_name);
} // namespace Server
