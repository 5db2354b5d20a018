#pragma once
// One level of a building or of a unit's evolution: what reaching it costs and how long it takes.
#include "core/util/Reading.h"
#include "economy/Price.h"

#include <boost/describe/class.hpp>

struct Upgrade
{
    int m_level = 0;
    Price m_price;
    int m_duration = 0; ///< seconds

    Upgrade() = default;
    explicit Upgrade(const Value& p_dictionary)
        : m_level(Reading::Integer(p_dictionary, "level")), m_price(p_dictionary["build_cost"]),
          m_duration(Reading::Integer(p_dictionary, "build_time", 0))
    {
    }

    BOOST_DESCRIBE_CLASS(Upgrade, (), (m_level, m_price, m_duration), (), ())
};
