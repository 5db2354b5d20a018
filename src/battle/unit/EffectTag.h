#pragma once
// What kind of harm a change of life comes from: the hurt and death sequences choose by it.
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
