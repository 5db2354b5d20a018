#pragma once
// Amounts in the four currencies, such as a cost or a reward. As JSON, an object keyed by currency name: {"Freemium1": 1200, "Premium": 5}.
// Content files write prices in the same form (PriceCodec.h).
#include "economy/Money.h"
#include "engine/object/Value.h"

#include <optional>
#include <vector>

class Price
{
public:
    std::vector<::Money> m_values; ///< at most one for each currency

    Price() = default;
    Price(CurrencyType p_currency, int p_value) : m_values{{p_currency, p_value}} {}
    /// Reads a price from JSON, in the order of the currencies. Other members and amounts that aren't whole numbers are ignored. Empty when
    /// the value is no dictionary.
    explicit Price(const ::Value& p_dictionary);

    ::Value JSON() const;
    int Value(CurrencyType p_currency) const; ///< 0 when absent
    std::optional<::Money> Money(CurrencyType p_currency) const;
    bool HasValue() const; ///< whether any amount is above 0

    void AddPrice(const Price& p_price);
    void SubPrice(const Price& p_price);
    /// The sum, in the order of the currencies.
    friend Price operator+(const Price& p_left, const Price& p_right);
};
