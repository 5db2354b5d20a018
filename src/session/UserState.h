#pragma once
// What the client is doing now: always exactly one value. The settings of a UIManager combine several.
#include "core/util/Flags.h"

#include <boost/describe/enum.hpp>

enum class UserState
{
    Undefined = 1,
    EditingActive = 2,   ///< in the camp
    EditingPassive = 4,  ///< editing a defence plan
    PlayingActive = 8,   ///< attacking, or the game is still starting
    PlayingPassive = 16, ///< a scripted attack on the player's own plan
    WatchingReplay = 32,
};
BOOST_DESCRIBE_ENUM(UserState, Undefined, EditingActive, EditingPassive, PlayingActive, PlayingPassive, WatchingReplay)
template <>
inline constexpr bool kIsFlags<UserState> = true;
