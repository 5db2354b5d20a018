#pragma once
// What the player's money pays for, and what fills his storages. Whoever takes money refuses with NotEnoughMoney before he changes
// anything.
#include "server/Call.h"

namespace Server
{
/// The most of a currency that the storages hold.
int MostOf(const Call& p_call, std::string_view p_currency);

/// Takes a price. Where the request says so, premium currency pays for what is missing: never more than the player has agreed to.
void Pay(const Call& p_call, const Value& p_price);
/// Takes what skipping the rest of a task costs.
void PayTime(const Call& p_call, std::int64_t p_left, int p_whole);

struct Payment
{
    Value m_given = Value::NewDictionary(); ///< what the player is to be told, by currency
    Value m_lost = Value::NewDictionary();  ///< what his storages had no room for
};

/// Gives money as far as the storages hold it. What is none in p_reward doesn't matter, nor what he has no storage for.
Payment Earn(const Call& p_call, const Value& p_reward);

/// What a mine holds. Its record has "last_harvest_at", and p_level is what is known of its level.
int Produced(const Call& p_call, const Value& p_mine, const Value& p_level);
/// Moves that into the storages. What they can't take stays in the mine.
void Harvest(const Call& p_call, Value p_mine, const Value& p_level, const std::string& p_currency);

/// Other players give and take while somebody plays (p_amount below 0: take). His game goes on with the money that it knows,
/// until it asks for it the next time; only then his purse changes.
void Owe(Value p_account, const std::string& p_currency, int p_amount);
void SettleDebts(const Call& p_call);
/// What he will have then.
int SettledBalance(const Value& p_account, const std::string& p_currency);
} // namespace Server
