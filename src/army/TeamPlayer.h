#pragma once
#include <boost/describe/enum.hpp>

/// The side of an army, squad or unit: the defender's or the attacker's.
enum class TeamPlayer
{
    Passive = 0,
    Active = 1
};
BOOST_DESCRIBE_ENUM(TeamPlayer, Passive, Active)
