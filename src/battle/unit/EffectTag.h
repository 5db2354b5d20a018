#pragma once
// The kind of harm that changes a unit's life. The hurt and death sequences find it in their context.
#include <boost/describe/enum.hpp>

enum class EffectTag
{
    Normal = 0,
    Explosion = 1,
    Estoc = 2,
    Poison = 3,
    Fire = 4
};
BOOST_DESCRIBE_ENUM(EffectTag, Normal, Explosion, Estoc, Poison, Fire)
