#include "server/rules/Bank.h"

#include "economy/PremiumPrice.h"
#include "engine/object/NumberText.h"
#include "server/Content.h"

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

std::string LowerCase(std::string p_text)
{
    std::transform(p_text.begin(), p_text.end(), p_text.begin(), [](char p_letter) { return static_cast<char>(std::tolower(p_letter)); });
    return p_text;
}
} // namespace

int Server::MostOf(const Call& p_call, std::string_view p_currency)
{
    int most = 0;
    for (const Value& storage : p_call.Player()["storages"].Items())
        if (storage["resource_type"].AsText() == p_currency)
            most += GameData::Level(p_call.m_content.m_game.m_storages[p_currency], storage["level"].AsInt())["m_storageCapacity"].AsInt();
    return most;
}

void Server::Pay(const Call& p_call, const Value& p_price)
{
    Value money = p_call.Player()["money"].Copy();
    int missing = 0;
    for (const auto& [currency, amount] : p_price.Members())
    {
        const int rest = money[currency].AsInt() - amount.AsInt();
        money.Set(currency, std::max(rest, 0));
        if (rest >= 0)
            continue;
        if (currency == kPremium || !p_call.m_body["complete_with_premium"].AsBool())
            throw Refusal(402, "there is not enough " + currency);
        missing += PremiumPrice::Of(Table(p_call, LowerCase(currency)), -rest);
    }
    if (missing > money[kPremium].AsInt())
        throw Refusal(402, "there is not enough premium currency for what is missing");
    money.Set(kPremium, money[kPremium].AsInt() - missing);
    p_call.Player().Set("money", money);
}

void Server::PayTime(const Call& p_call, std::int64_t p_left, int p_whole)
{
    const int premium = PremiumPrice::OfTime(Table(p_call, "seconds"), PremiumPrice::Clamped(p_left), p_whole);
    Pay(p_call, Value::Of({{kPremium, premium}}));
}
