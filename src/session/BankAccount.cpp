/*
 * Keeps each balance between 0 and its limit. Add, Sub and the server's balances all end in the
 * Set for a single currency, which clamps, stores and announces the amount; UpdateMax alone writes
 * around it. The limit is not stored but worked out from the current user's storages at each call,
 * so a session user must exist by then.
 */
#include "session/BankAccount.h"

#include "base/Storage.h"
#include "base/collect/FreemiumCollect.h"
#include "core/audio/AudioGlobalEmitter.h"
#include "core/event/NotificationSystem.h"
#include "events/SessionEvents.h"
#include "presentation/popup/PopupSystem.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <algorithm>
#include <limits>

int BankAccount::GetMax(CurrencyType p_currency)
{
    if (p_currency == CurrencyType::Premium)
        return kMaxPremium;
    // Summed in 64 bits and cut to the int range at the end, so that several huge storages can't
    // wrap to a negative limit.
    std::int64_t capacity = 0;
    for (const std::shared_ptr<Storage>& storage : Session::UserCurrent()->m_storages)
        if (const auto evolution = storage->EvolutionCurrent(); evolution && evolution->m_currency == p_currency)
            capacity += evolution->m_storageCapacity;
    return static_cast<int>(std::clamp<std::int64_t>(capacity, 0, std::numeric_limits<int>::max()));
}

Price BankAccount::Storable(const Price& p_price)
{
    Price storable = p_price;
    std::erase_if(storable.m_values, [](const Money& p_money) { return GetMax(p_money.m_currency) == 0; });
    return storable;
}

Price BankAccount::Fitting(const Price& p_price) const
{
    Price fitting = Storable(p_price);
    // With a limit of 1000 and a balance of 900, an amount of 300 is cut to 100. The max with 0
    // matters while a balance is above its limit, as it can be before UpdateMax runs.
    for (Money& money : fitting.m_values)
        money.m_value = std::min(money.m_value, std::max(GetMax(money.m_currency) - Get(money.m_currency), 0));
    return fitting;
}

bool BankAccount::Has(const Price& p_price) const
{
    return std::ranges::all_of(p_price.m_values, [this](const Money& p_money) { return Has(p_money); });
}

bool BankAccount::Bankable(const Money& p_money)
{
    return Session::UserCurrent()->Bank().Has(p_money);
}

bool BankAccount::Bankable(const Price& p_price)
{
    return Session::UserCurrent()->Bank().Has(p_price);
}

void BankAccount::Set(CurrencyType p_currency, std::int64_t p_value, bool p_sendEvent)
{
    int& balance = _balances[static_cast<std::size_t>(p_currency)];
    // The value may lie outside the range: with a limit of 1000, 900 + 300 becomes 1000, and 30 -
    // 50 becomes 0.
    const int value = static_cast<int>(std::clamp<std::int64_t>(p_value, 0, GetMax(p_currency)));
    if (value == balance)
        return;
    // Only the game knows the crystals that a lesson of the hero shop gives: the server's balance must not take them.
    if (p_currency == CurrencyType::Premium && value < balance && Session::UserCurrent()->TutoShop() &&
        PopupSystem::PopupInStack("hero_shop"))
        return;
    balance = value;
    // While coins fly to the bar, the event follows at the end of their flight.
    if (p_sendEvent && !FreemiumCollect::CurrencyAnimated().contains(p_currency))
        NotificationSystem::Publish(BankUpdateEvent{p_currency});
}

void BankAccount::Set(const Value& p_balances)
{
    for (const Money& money : Price(p_balances).m_values)
        Set(money.m_currency, money.m_value, true);
}

void BankAccount::Add(CurrencyType p_currency, int p_value, bool p_sendEvent)
{
    if (p_value > 0)
        Set(p_currency, std::int64_t{Get(p_currency)} + p_value, p_sendEvent);
}

void BankAccount::Add(const Price& p_price, bool p_sendEvent)
{
    for (const Money& money : p_price.m_values)
        Add(money, p_sendEvent);
}

// A payment above the balance isn't refused but stops at 0, so check Has first. Set publishes only
// while no coins fly for the currency, and the end of this method only while they do, so one
// payment isn't announced twice.
void BankAccount::Sub(CurrencyType p_currency, int p_value)
{
    if (p_value < 1)
        return;
    if (p_currency == CurrencyType::Premium)
        AudioGlobalEmitter::PostEvent("UI_Gem");
    Set(p_currency, std::int64_t{Get(p_currency)} - p_value, true);
    // Coins that fly delay only what they bring: the bar shows a payment at once.
    if (FreemiumCollect::CurrencyAnimated().contains(p_currency))
        NotificationSystem::Publish(BankUpdateEvent{p_currency});
}

void BankAccount::Sub(const Price& p_price)
{
    for (const Money& money : p_price.m_values)
        Sub(money);
}

// Writes the balance directly, because Set stays silent when the amount is unchanged, even though
// the limit may have moved.
void BankAccount::UpdateMax(CurrencyType p_currency)
{
    int& balance = _balances[static_cast<std::size_t>(p_currency)];
    balance = std::clamp(balance, 0, GetMax(p_currency));
    NotificationSystem::Publish(BankUpdateEvent{p_currency});
}
