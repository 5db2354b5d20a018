#pragma once
// The kinds of orders, each with its own look of the cursor or the path.
#include <boost/describe/enum.hpp>

enum class ActiveOrderType
{
    Normal = 0,
    Wrong = 1,
    Teleport = 2,
    Fireball = 3,
    Spike = 4,
    SpikeCharge = 5,
    TeleportCharge = 6,
    BirdMove = 7,
    SummonStag = 8,
    TroopShield = 9,
    HolyShield = 10,
    TrapFlask = 11,
};
BOOST_DESCRIBE_ENUM(ActiveOrderType, Normal, Wrong, Teleport, Fireball, Spike, SpikeCharge, TeleportCharge, BirdMove, SummonStag,
                    TroopShield, HolyShield, TrapFlask)
