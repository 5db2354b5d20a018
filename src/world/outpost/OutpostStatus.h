#pragma once
#include <string>

class Outpost;

/// Which of two reasons is told when both hold.
enum class StatusOrder
{
    RecentFirst, ///< somebody has just taken it
    RetryFirst   ///< the player has just been beaten off
};

/// Why nobody can attack an outpost now, for the player's eyes. Empty when he can.
std::string OutpostStatus(const Outpost& p_outpost, StatusOrder p_order);
