#pragma once
// The player's world as readable text: everything that the server sent and the player changed since. For developers (--print-world) and for
// tests that compare the whole state.
#include <string>

/// Describes the current player. Sections that are empty or not known yet say so.
std::string DescribeWorld();
