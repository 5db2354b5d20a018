#pragma once
// Amounts in the four currencies: every cost and reward of the game. As JSON, an object keyed by currency name:
// {"Freemium1": 1200, "Premium": 5}. Content files write prices in the same form (PriceCodec.h).
#include "engine/object/Value.h"

#include <boost/describe/enum.hpp>
#include <vector>

/// Mines produce the first three, storages hold them; Premium is the bought one.
enum class CurrencyType
{
    Freemium1 = 0,
    Freemium2 = 1,
    Freemium3 = 2,
    Premium = 3
};
BOOST_DESCRIBE_ENUM(CurrencyType, Freemium1, Freemium2, Freemium3, Premium)

struct Money
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    int m_value = 0; ///< below 0 in the difference of two prices
};

class Price
{
public:
    std::vector<::Money> m_values; ///< at most one for each currency

    Price() = default;
    Price(CurrencyType p_currency, int p_value) : m_values{{p_currency, p_value}} {}
    /// From JSON, in the order of the currencies; other members are ignored. Empty for a value that is no dictionary.
    explicit Price(const ::Value& p_dictionary);

    ::Value JSON() const;
    int Value(CurrencyType p_currency) const; ///< 0 when absent
};
