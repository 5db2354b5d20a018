/*
 * Keeps a list of amounts with at most one entry for each currency, and does the arithmetic and
 * JSON conversion on it. Additions and subtractions go through AddTo, which merges equal
 * currencies and limits results to the range of int. Entries stay in order of arrival, except that
 * reading JSON and operator+ give the order of the enumerators.
 */
#include "economy/Price.h"

#include "core/util/Reading.h"
#include "economy/PremiumPrice.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>

using PremiumPrice::Clamped;

namespace
{
/// Calls p_call with the value and name of each currency, in the order of the enumerators.
void ForEachCurrency(auto p_call)
{
    // Walks the described enumerators at compile time, so a currency added to BOOST_DESCRIBE_ENUM
    // is read from JSON without a change here.
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<CurrencyType>>([&](auto p_currency)
                                                                                  { p_call(p_currency.value, p_currency.name); });
}

// Takes 64 bits so that neither the sum nor a negated amount can overflow before it is limited:
// 2000000000 plus 500000000 gives 2147483647. A result of 0 stays in the list as an entry.
void AddTo(std::vector<Money>& p_values, CurrencyType p_currency, std::int64_t p_amount)
{
    const auto present = std::ranges::find(p_values, p_currency, &Money::m_currency);
    if (present == p_values.end())
        p_values.push_back({p_currency, Clamped(p_amount)});
    else
        present->m_value = Clamped(present->m_value + p_amount);
}
} // namespace

Price::Price(const ::Value& p_dictionary)
{
    ForEachCurrency(
        [&](CurrencyType p_currency, const char* p_name)
        {
            if (const std::optional<int> amount = Reading::TryInteger(p_dictionary, p_name))
                m_values.push_back({p_currency, *amount});
        });
}

Value Price::JSON() const
{
    ::Value amounts = ::Value::NewDictionary();
    // The leading :: is needed because Price has member functions named Value and Money, which
    // hide the types.
    for (const ::Money& money : m_values)
        amounts.Set(boost::describe::enum_to_string(money.m_currency, ""), money.m_value);
    return amounts;
}

int Price::Value(CurrencyType p_currency) const
{
    const std::optional<::Money> money = Money(p_currency);
    // An absent currency and an amount of 0 look the same here. Money tells them apart.
    return money ? money->m_value : 0;
}

std::optional<Money> Price::Money(CurrencyType p_currency) const
{
    const auto found = std::ranges::find(m_values, p_currency, &::Money::m_currency);
    return found == m_values.end() ? std::nullopt : std::optional(*found);
}

bool Price::HasValue() const
{
    return std::ranges::any_of(m_values, [](const ::Money& p_money) { return p_money.m_value > 0; });
}

void Price::AddPrice(const Price& p_price)
{
    for (const ::Money& money : std::vector(p_price.m_values)) // copied, because p_price may be this object
        AddTo(m_values, money.m_currency, money.m_value);
}

void Price::SubPrice(const Price& p_price)
{
    // Subtracting a currency that this price doesn't have adds a negative entry. The amount is
    // widened before the minus sign, because the lowest int has no positive counterpart.
    for (const ::Money& money : std::vector(p_price.m_values))
        AddTo(m_values, money.m_currency, -std::int64_t{money.m_value});
}

Price operator+(const Price& p_left, const Price& p_right)
{
    Price sum = p_left;
    sum.AddPrice(p_right);
    // AddPrice appends new currencies at the end, so the order has to be restored here.
    std::ranges::sort(sum.m_values, {}, &Money::m_currency);
    return sum;
}
