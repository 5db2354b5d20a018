#pragma once
// The player's balances, and the only place where they change: Set clamps each to 0..GetMax and tells the bars. What goes
// beyond the player's storages is lost. The current player's is Session::UserCurrent()->Bank().
#include "economy/Price.h"

#include <array>

class BankAccount
{
public:
    static constexpr int kMaxPremium = 1'000'000'000;

    int Get(CurrencyType p_currency) const { return _balances[static_cast<std::size_t>(p_currency)]; }
    /// What the current player's storages hold of it.
    static int GetMax(CurrencyType p_currency);
    /// Without the currencies for which the current player has no storage: nobody can win them.
    static Price Storable(const Price& p_price);
    /// As much of it as his storages have room for.
    Price Fitting(const Price& p_price) const;
    bool IsFull(CurrencyType p_currency) const { return Get(p_currency) >= GetMax(p_currency); }

    bool Has(CurrencyType p_currency, int p_value) const { return p_value == 0 || Get(p_currency) >= p_value; }
    bool Has(const Money& p_money) const { return Has(p_money.m_currency, p_money.m_value); }
    bool Has(const Price& p_price) const;
    /// Whether the current player has it.
    static bool Bankable(const Money& p_money);
    static bool Bankable(const Price& p_price);

    void Set(CurrencyType p_currency, std::int64_t p_value, bool p_sendEvent);
    /// The server's balances, an object like a price's. Currencies that it lacks keep theirs.
    void Set(const Value& p_balances);
    /// Amounts below 1 are ignored, here and in Sub.
    void Add(CurrencyType p_currency, int p_value, bool p_sendEvent);
    void Add(const Money& p_money, bool p_sendEvent) { Add(p_money.m_currency, p_money.m_value, p_sendEvent); }
    void Add(const Price& p_price, bool p_sendEvent);
    void Sub(CurrencyType p_currency, int p_value);
    void Sub(const Money& p_money) { Sub(p_money.m_currency, p_money.m_value); }
    void Sub(const Price& p_price);

    /// After a storage changed: clamps the balance anew and tells the bars in any case.
    void UpdateMax(CurrencyType p_currency);

private:
    std::array<int, 4> _balances{};
};
