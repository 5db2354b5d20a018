#pragma once
// What time does to a camp: upgrades and trainings end, camps train troops.
#include "server/Call.h"

namespace Server
{
/// Clocks and lines take their time: what ends this soon (in seconds) has ended for a client that asks to go on.
inline constexpr std::int64_t kGrace = 5;

/// The lists of an account's units.
inline constexpr char kHeroes[] = "heroes", kTroops[] = "troops";

/// Brings the player's camp up to date. Every rule that reads or changes it begins with this.
/// p_grace: what ends within that many seconds has ended.
void CatchUp(const Call& p_call, std::int64_t p_grace = 0);

/// Ends the upgrade of a building at this time, now or in the past.
void EndUpgrade(const Call& p_call, Value p_building, std::int64_t p_at);
/// What is known of its kind; none for an unknown one.
const Value& KindOf(const Call& p_call, const Value& p_building);

/// The player's camp that trains the troop; none when there is no such camp.
Value CampOf(const Call& p_call, const Value& p_troop);
/// As many troops as the camp holds, at once.
void FillCamp(const Call& p_call, const Value& p_camp);

/// What a mine of the level written beside the player's next stage of the campaign makes in so many minutes. Rewards grow by it;
/// whoever has won the whole campaign is paid as for its last stage.
int MineMinutes(const Call& p_call, std::string_view p_currency, int p_minutes);
/// What a battle pays by its outcome, with the money in place of its "mine_minutes".
Value GrownReward(const Call& p_call, const Value& p_rewards);

/// What is known of a training that the unit can get; none for an unknown one.
Value TrainingRecord(const Call& p_call, const Value& p_unit, const Value& p_name);

/// For a time in a record that a rule is about to go by. This computer's clock may have run ahead when it was written down: it is no
/// later than if it began now.
void BringBack(Value p_record, std::string_view p_time, std::int64_t p_latest);

/// The first of these records that has the value under this key; none when none has.
Value FindRecord(const Value& p_records, std::string_view p_key, const Value& p_value);
/// A unit as the player has it ("heroes" or "troops"); none when it never was there.
Value FindUnit(const Value& p_units, const Value& p_nameKey);
/// Adds a new unit with what it can do from the beginning.
Value AddUnit(const Call& p_call, const char* p_list, const std::string& p_nameKey);

/// When the hero is locked, unknown or there already.
void RefuseUnavailableHero(const Call& p_call, const std::string& p_name);
void GiveHero(const Call& p_call, const std::string& p_name);
} // namespace Server
