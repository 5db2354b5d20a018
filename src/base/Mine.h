#pragma once
// A mine of the camp or of an outpost.
#include "engine/object/Object.h"
#include "session/Money.h"

#include <boost/describe/enum_to_string.hpp>

class Mine : public Object
{
public:
    CurrencyType m_type;

    Mine(CurrencyType p_currency, int /*p_index*/, int /*p_level*/, int /*p_nextLevelAt*/, int /*p_lastHarvest*/,
         const std::string& /*p_outpostName*/)
        : m_type(p_currency)
    {
    }

    /// "mine.freemium1"
    std::string GetNameKey() const
    {
        std::string key = boost::describe::enum_to_string(m_type, "");
        key[0] = static_cast<char>(key[0] - 'A' + 'a');
        return "mine." + key;
    }
};
