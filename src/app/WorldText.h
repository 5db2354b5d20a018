#pragma once
// The player's world as text for people: what the server told and the player changed since. For developers (--print-world)
// and for tests that look at everything at once.
#include <string>

/// Of the current player. A part that is empty or not known yet says so.
std::string DescribeWorld();
