#pragma once
// What the player's money pays for. Each operation refuses with code 402 before it changes anything.
#include "server/Call.h"

namespace Server
{
/// The most of a currency that the storages hold.
int MostOf(const Call& p_call, std::string_view p_currency);

/// Takes a price. Where the request says so, premium currency pays for what is missing.
void Pay(const Call& p_call, const Value& p_price);
/// Takes what skipping the rest of a task costs.
void PayTime(const Call& p_call, std::int64_t p_left, int p_whole);
} // namespace Server
