#pragma once
// The player's money: payments, earnings and harvests. Pay, PayTime and PayToFinish refuse with NotEnoughMoney before they change
// anything.
#include "server/Call.h"

namespace Server
{
/// The capacity of the player's storages for a currency.
int MostOf(const Call& p_call, std::string_view p_currency);

/// Takes a price. If the request allows it, premium currency pays for what is missing, up to the amount that the player has agreed to.
void Pay(const Call& p_call, const Value& p_price);
/// Takes the price for skipping the last `p_left` seconds of a task that takes `p_whole`.
void PayTime(const Call& p_call, std::int64_t p_left, int p_whole);
/// Takes the price for ending a task now that takes `p_whole` seconds and would end at `p_end`. Game and server may see slightly different
/// times, so the player pays the agreed price if it holds at any moment of the next kGrace seconds; without one, the lowest of these.
void PayToFinish(const Call& p_call, std::int64_t p_end, int p_whole);

struct Payment
{
    Value m_given = Value::NewDictionary(); ///< what the player got, by currency
    Value m_lost = Value::NewDictionary();  ///< what the storages had no room for
};

/// Gives money as far as the storages have room; premium currency needs none. Ignores what isn't money, and money without a storage.
Payment Earn(const Call& p_call, const Value& p_reward);

/// What a mine holds now. `p_mine` has "last_harvest_at"; `p_level` is the game's data for the mine's level.
int Produced(const Call& p_call, const Value& p_mine, const Value& p_level);
/// Moves what the mine holds into the storages. What they have no room for stays in the mine.
void Harvest(const Call& p_call, Value p_mine, const Value& p_level, const std::string& p_currency);

/// Notes money that others give the player, or take when `p_amount` is below 0. SettleDebts changes the balance later, because the game
/// goes on with the old one until it asks again.
void Owe(Value p_account, const std::string& p_currency, int p_amount);
void SettleDebts(const Call& p_call);
/// The balance with all that is owed, even if the storages have no room for it.
int SettledBalance(const Value& p_account, const std::string& p_currency);
} // namespace Server
