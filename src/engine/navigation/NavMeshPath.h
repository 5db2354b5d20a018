#pragma once
// A path between two points of the navigation mesh. Reuse one object for many searches: its lists keep their memory.
#include <glm/vec3.hpp>
#include <vector>

enum class PathStatus
{
    Complete, ///< leads to the destination
    Partial,  ///< ends at the nearest point that can be reached
    Invalid   ///< no corners; usually there is no mesh near one of its ends
};

class NavMeshPath
{
public:
    PathStatus m_status = PathStatus::Invalid;
    std::vector<glm::vec3> m_corners; ///< from the start to the end, both included

private:
    friend class NavMeshTiles;
    friend class NavMeshAgent;
    std::vector<unsigned> _polygons;
};
