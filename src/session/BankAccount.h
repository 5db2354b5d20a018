#pragma once
// The player's balances, which change only here. Set clamps a balance to 0..GetMax; the rest is lost. The current player's account is
// Session::UserCurrent()->Bank().
#include "economy/Price.h"

#include <array>

class BankAccount
{
public:
    static constexpr int kMaxPremium = 1'000'000'000;

    int Get(CurrencyType p_currency) const { return _balances[static_cast<std::size_t>(p_currency)]; }
    /// The capacity of the current player's storages for this currency, or kMaxPremium for premium currency.
    static int GetMax(CurrencyType p_currency);
    /// Leaves out currencies for which the current player has no storage, because they can't be won.
    static Price Storable(const Price& p_price);
    /// The part of `p_price` for which the storages have room.
    Price Fitting(const Price& p_price) const;
    bool IsFull(CurrencyType p_currency) const { return Get(p_currency) >= GetMax(p_currency); }

    bool Has(CurrencyType p_currency, int p_value) const { return p_value == 0 || Get(p_currency) >= p_value; }
    bool Has(const Money& p_money) const { return Has(p_money.m_currency, p_money.m_value); }
    bool Has(const Price& p_price) const;
    /// Whether the current player can pay this.
    static bool Bankable(const Money& p_money);
    static bool Bankable(const Price& p_price);

    /// Doesn't lower the premium balance in the hero shop during its lessons: only the game knows the crystals that they give.
    void Set(CurrencyType p_currency, std::int64_t p_value, bool p_sendEvent);
    /// Takes over the server's balances, which are written like a price. Missing currencies keep their balance.
    void Set(const Value& p_balances);
    /// Amounts below 1 are ignored, here and in Sub.
    void Add(CurrencyType p_currency, int p_value, bool p_sendEvent);
    void Add(const Money& p_money, bool p_sendEvent) { Add(p_money.m_currency, p_money.m_value, p_sendEvent); }
    void Add(const Price& p_price, bool p_sendEvent);
    void Sub(CurrencyType p_currency, int p_value);
    void Sub(const Money& p_money) { Sub(p_money.m_currency, p_money.m_value); }
    void Sub(const Price& p_price);

    /// Call this after a storage changed: clamps the balance again, and always publishes it.
    void UpdateMax(CurrencyType p_currency);

private:
    std::array<int, 4> _balances{};
};
