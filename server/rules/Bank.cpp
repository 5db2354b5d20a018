/*
 * Moves money between the player's balance, prices, rewards and mines. Balances live in the
 * account's "money" dictionary, and MostOf derives their limits from the storages at each call.
 * Pay carries out the payments, while PayTime and PayToFinish turn seconds into a premium price
 * for it. Earn and Harvest fill the storages up to their capacity. Owe gathers debts apart from
 * the balance until SettleDebts books them.
 */
#include "server/rules/Bank.h"

#include "economy/PremiumPrice.h"
#include "engine/object/NumberText.h"
#include "server/Content.h"
#include "server/rules/AccountRecord.h"
#include "server/rules/Progress.h"

#include <algorithm>
#include <boost/algorithm/string/case_conv.hpp>
#include <limits>

namespace
{
constexpr const char* kPremium = "Premium";

/// A table of the premium prices that clients have too.
std::vector<EconomyPair> Table(const Server::Call& p_call, std::string_view p_name)
{
    std::vector<EconomyPair> table;
    for (const auto& [value, premium] : p_call.m_content.m_revisions["content_revision_exchange_rate"][p_name].Members())
        table.push_back({ReadNumber<int>(value).value_or(0), premium.AsInt()});
    return table;
}

int PriceOfTime(const Server::Call& p_call, std::int64_t p_left, int p_whole)
{
    return PremiumPrice::OfTime(Table(p_call, "seconds"), PremiumPrice::Clamped(p_left), p_whole);
}
} // namespace

int Server::MostOf(const Call& p_call, std::string_view p_currency)
{
    // Capacities add up over the storages of a currency. Without a storage the result is 0, which
    // makes Earn skip the currency.
    int most = 0;
    for (const Value& storage : p_call.Player()["storages"].Items())
        if (storage["resource_type"].AsText() == p_currency)
        {
            const std::int64_t next = storage["next_level_at"].AsLong();
            const bool hasGrown = next != 0 && next <= p_call.m_now; // CatchUp may not have stored the new level yet
            const int level = storage["level"].AsInt() + (hasGrown ? 1 : 0);
            most += GameData::Level(p_call.m_content.m_game.m_storages[p_currency], level)["m_storageCapacity"].AsInt();
        }
    return most;
}

void Server::Pay(const Call& p_call, const Value& p_price)
{
    constexpr int kFewCoins = 50; // game and server calculate a harvest at slightly different times
    // Works on a copy, because a refusal in the middle of the loop must leave the account's
    // balances as they were.
    Value money = p_call.Player()["money"].Copy();
    int missing = 0, least = 0; // premium currency for what is missing; `least` ignores kFewCoins of each currency
    for (const auto& [currency, amount] : p_price.Members())
    {
        const int rest = money[currency].AsInt() - amount.AsInt();
        money.Set(currency, std::max(rest, 0));
        if (rest >= 0)
            continue;
        if (currency == kPremium || !p_call.m_body["complete_with_premium"].AsBool())
            throw Refusal(FailureCode::NotEnoughMoney, "there is not enough " + currency);
        const auto table = Table(p_call, boost::algorithm::to_lower_copy(currency));
        // With 120 coins missing, `missing` grows by the price of 120 and `least` by that of 70.
        // With 30 missing, `least` doesn't grow.
        missing += PremiumPrice::Of(table, -rest);
        least += -rest > kFewCoins ? PremiumPrice::Of(table, -rest - kFewCoins) : 0;
    }
    if (const auto agreed = p_call.m_agreedPremium; agreed && missing > 0)
    {
        // With missing 12 and least 8, an agreed 10 pays 10, an agreed 15 pays 12, and an agreed 7
        // is refused. The lower bound of 1 keeps an agreement to 0 from covering a shortage.
        if (*agreed < std::max(least, 1))
            throw Refusal(FailureCode::NotEnoughMoney, "more is missing than the player has agreed to pay for");
        missing = std::min(missing, *agreed);
    }
    // The price's own premium part has already been taken from `money`, so both parts must fit
    // into one balance.
    if (missing > money[kPremium].AsInt())
        throw Refusal(FailureCode::NotEnoughMoney, "there is not enough premium currency for what is missing");
    money.Set(kPremium, money[kPremium].AsInt() - missing);
    p_call.Player().Set("money", money);
}

void Server::PayTime(const Call& p_call, std::int64_t p_left, int p_whole)
{
    Pay(p_call, Value::Of({{kPremium, PriceOfTime(p_call, p_left, p_whole)}}));
}

void Server::PayToFinish(const Call& p_call, std::int64_t p_end, int p_whole)
{
    const int most = PriceOfTime(p_call, p_end - p_call.m_now, p_whole);
    // This is the price kGrace seconds from now. With most 10 and least 8, an agreed 9 costs 9, an
    // agreed 12 costs 10, and no agreement costs 8. std::clamp needs least <= most, so a price
    // must not rise as the time left shrinks.
    const int least = PriceOfTime(p_call, p_end - p_call.m_now - kGrace, p_whole);
    Pay(p_call, Value::Of({{kPremium, std::clamp(p_call.m_agreedPremium.value_or(least), least, most)}}));
}

Server::Payment Server::Earn(const Call& p_call, const Value& p_reward)
{
    Payment payment;
    Value money = p_call.Player()["money"];
    for (const auto& [currency, amount] : p_reward.Members())
    {
        const int most = currency == kPremium ? std::numeric_limits<int>::max() : MostOf(p_call, currency);
        if (!money.Has(currency) || most == 0)
            continue;
        const int balance = money[currency].AsInt();
        // With capacity 1000, balance 900 and a reward of 300, 100 are given and 200 lost. A
        // balance above the capacity gets nothing, but isn't cut either.
        const int given = std::min(amount.AsInt(), std::max(most - balance, 0));
        money.Set(currency, balance + given);
        if (given > 0)
            payment.m_given.Set(currency, given);
        if (given < amount.AsInt())
            payment.m_lost.Set(currency, amount.AsInt() - given);
    }
    return payment;
}

int Server::Produced(const Call& p_call, const Value& p_mine, const Value& p_level)
{
    // A mine without "last_harvest_at" counts 0 seconds and so holds nothing.
    const auto seconds = static_cast<double>(p_call.m_now - p_mine["last_harvest_at"].AsLong(p_call.m_now));
    const double produced = seconds * p_level["m_productionRate"].AsDouble() / 3600;
    return static_cast<int>(std::clamp(produced, 0.0, p_level["m_storageLocal"].AsDouble()));
}

void Server::Harvest(const Call& p_call, Value p_mine, const Value& p_level, const std::string& p_currency)
{
    const int held = Produced(p_call, p_mine, p_level);
    Value money = p_call.Player()["money"];
    const int balance = money[p_currency].AsInt();
    const int taken = std::clamp(MostOf(p_call, p_currency) - balance, 0, held);
    money.Set(p_currency, balance + taken);
    // What stays behind is kept as time: with 100 held, 40 taken and a rate of 360 per hour, the
    // harvest is dated back 600 seconds, and Produced finds 60 again. A rate of 0 would divide by
    // zero.
    if (const double rate = p_level["m_productionRate"].AsDouble(); rate > 0)
        p_mine.Set("last_harvest_at", p_call.m_now - static_cast<std::int64_t>((held - taken) * 3600 / rate));
}

void Server::Owe(Value p_account, const std::string& p_currency, int p_amount)
{
    if (!p_account[kOwed].IsDictionary())
        p_account.Set(kOwed, Value::NewDictionary());
    Value owed = p_account[kOwed];
    owed.Set(p_currency, owed[p_currency].AsInt() + p_amount);
}

void Server::SettleDebts(const Call& p_call)
{
    Value account = p_call.Player(), money = account["money"];
    for (const auto& [currency, amount] : account[kOwed].Members())
    {
        const int balance = money[currency].AsInt();
        // A balance that is already above the capacity is kept: at 1200 of 1000, owed 100 leaves
        // 1200, and owed -300 leaves 900.
        const int most = std::max(MostOf(p_call, currency), balance);
        money.Set(currency, std::clamp(balance + amount.AsInt(), 0, most));
    }
    // Debts are dropped even where the limits cut them short, so they are never booked twice.
    account.AsDictionary()->Remove(kOwed);
}

int Server::SettledBalance(const Value& p_account, const std::string& p_currency)
{
    return std::max(p_account["money"][p_currency].AsInt() + p_account[kOwed][p_currency].AsInt(), 0);
}
