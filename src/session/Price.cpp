/*
 * Converts prices between JSON objects and lists of amounts, with the described enumerator names
 * of CurrencyType as keys in both directions.
 */
#include "session/Price.h"

#include "core/Reading.h"

#include <boost/describe/enum_to_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/mp11/algorithm.hpp>

Price::Price(const ::Value& p_dictionary)
{
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<CurrencyType>>(
        [&](auto p_currency)
        {
            // A missing currency gets no entry: {"Premium": 5} gives a list of one, and
            // Value(Freemium1) then returns 0.
            if (p_dictionary.Has(p_currency.name))
                m_values.push_back({p_currency.value, Reading::Integer(p_dictionary, p_currency.name)});
        });
}

Value Price::JSON() const
{
    ::Value amounts = ::Value::NewDictionary();
    for (const ::Money& money : m_values)
        amounts.Set(boost::describe::enum_to_string(money.m_currency, ""), money.m_value);
    return amounts;
}

int Price::Value(CurrencyType p_currency) const
{
    for (const ::Money& money : m_values)
        if (money.m_currency == p_currency)
            return money.m_value;
    return 0;
}
