#pragma once
// The way to the plan editor. It has no button yet.
#include <memory>

class Map;

class OpenPlan
{
public:
    /// Whether the player holds the outpost that lies on this map.
    static bool OwnOutpost(const std::shared_ptr<Map>& p_map);
};
