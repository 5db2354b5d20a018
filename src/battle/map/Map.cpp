/*
 * Moves a position onto the navigation mesh within 50 units, or returns it unchanged if none is
 * found.
 */
#include "battle/map/Map.h"

#include "engine/navigation/NavMesh.h"

glm::vec3 Map::NavMeshPositionFromMapPosition(const glm::vec3& p_position, std::string_view p_areaName)
{
    const unsigned areas = p_areaName.empty() ? NavMesh::kAllAreas : NavMesh::AreaMask(p_areaName);
    return NavMesh::SamplePosition(p_position, 50, areas).value_or(p_position);
}
