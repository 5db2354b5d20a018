#pragma once
#include <string>

class Outpost;

/// The reason to show first when both apply.
enum class StatusOrder
{
    RecentFirst, ///< its owner has just conquered it
    RetryFirst   ///< the player has just lost an attack on it
};

/// The text that says why the player can't attack the outpost now; empty when they can.
std::string OutpostStatus(const Outpost& p_outpost, StatusOrder p_order);
