#pragma once
#include <string>

class Outpost;

/// The reason that OutpostStatus gives when both apply.
enum class StatusOrder
{
    RecentFirst, ///< the outpost was just conquered
    RetryFirst   ///< the player has just lost there
};

/// The text that says which battle or shield prevents an attack on the outpost; empty when there is none.
std::string OutpostStatus(const Outpost& p_outpost, StatusOrder p_order);
