#pragma once
// The state of a battle. ActiveWin and ActiveLose refer to the attacker, whichever side the player is on.
#include <boost/describe/enum.hpp>

enum class BattleStatus
{
    NoBattle = 0,       ///< for instance in the camp
    WaitingLanding = 1, ///< the battle hasn't begun
    InBattle = 2,
    ActiveWin = 3,
    ActiveLose = 4
};
BOOST_DESCRIBE_ENUM(BattleStatus, NoBattle, WaitingLanding, InBattle, ActiveWin, ActiveLose)
