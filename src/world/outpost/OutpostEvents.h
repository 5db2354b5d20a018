#pragma once
// Messages of the outposts: their mines, their markers on the world map, their plans.
#include <glm/vec3.hpp>
#include <memory>

class Map;
class Outpost;

/// The mine of an outpost that the player owns has just reached the harvest threshold.
struct MineOutpostGenerateEvent
{
    std::shared_ptr<Outpost> m_outpost;
};

/// League points fly from m_position, in pixels of the screen.
struct LeaguePointCollectEvent
{
    glm::vec3 m_position{0};
};

/// The player has opened the film with tips for the defence of a map.
struct WatchPlanTipsEvent
{
    std::shared_ptr<Map> m_map;
};
