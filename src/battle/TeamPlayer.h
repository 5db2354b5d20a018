#pragma once
// The two sides of every battle.
#include <boost/describe/enum.hpp>

enum class TeamPlayer
{
    Passive = 0, ///< the defender
    Active = 1,  ///< the attacker
};
BOOST_DESCRIBE_ENUM(TeamPlayer, Passive, Active)
