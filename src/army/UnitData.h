#pragma once
// The definition of a kind of unit or hero, an asset. Compared by identity; its name key is its name on the wire.
#include "engine/object/Asset.h"

#include <boost/describe/enum.hpp>
#include <string>

class UnitData : public DataAsset
{
public:
    enum class Availability
    {
        Yes = 0,
        ComingSoon = 1,
        No = 2
    };

    std::string m_nameKey; ///< "unit.archer.name", also the key of its localised name
    std::string m_pluralNameKey;
    int m_ordering = 0; ///< of the unit lists
    bool m_isHero = false;
    Availability m_availability = Availability::Yes;

    BOOST_DESCRIBE_NESTED_ENUM(Availability, Yes, ComingSoon, No)
    BOOST_DESCRIBE_CLASS(UnitData, (DataAsset), (m_nameKey, m_pluralNameKey, m_ordering, m_isHero, m_availability), (), ())
};
