#pragma once
// The player's world as readable text: account, camp, armies, map, league and guild. For developers (--print-world) and for tests.
#include <string>

/// Describes the current player's world. Leaves out the league and the daily mission until they are known.
std::string DescribeWorld();
