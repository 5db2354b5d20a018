#pragma once
// The parts of the screen that a popup can hide while it is on top.
#include "core/util/Flags.h"

#include <boost/describe/enum.hpp>

enum class MenuCategory
{
    All = -1,
    None = 0,
    LeagueBar = 1,
    ResourcesBar = 2,
    MiscButtons = 4,
    ChatButton = 8,
    WorldMapButton = 16,
    FreemiumBars = 32,
    GuildBar = 64,
};
BOOST_DESCRIBE_ENUM(MenuCategory, All, None, LeagueBar, ResourcesBar, MiscButtons, ChatButton, WorldMapButton, FreemiumBars, GuildBar)
template <>
inline constexpr bool kIsFlags<MenuCategory> = true;
