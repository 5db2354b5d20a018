/*
 * Follows the camera's ray through a screen point down to height 0, and can then move the result
 * onto the navigation mesh.
 */
#include "world/Map.h"

#include "engine/navigation/NavMesh.h"
#include "engine/render/Camera.h"

glm::vec3 Map::MapPositionFromInput(const glm::vec2& p_screenPoint)
{
    const Camera* const camera = Camera::Main();
    if (!camera)
        return glm::vec3(0);
    // The ground is met where origin.y + t * direction.y is 0. From height 10 with a direction.y
    // of -0.5, t is 20.
    const Ray ray = camera->ScreenPointToRay(p_screenPoint);
    // A ray parallel to the ground never meets it.
    return ray.m_direction.y == 0 ? ray.m_origin : ray.At(-ray.m_origin.y / ray.m_direction.y);
}

glm::vec3 Map::NavMeshPositionFromInput(const glm::vec2& p_screenPoint)
{
    return NavMeshPositionFromMapPosition(MapPositionFromInput(p_screenPoint));
}

glm::vec3 Map::NavMeshPositionFromMapPosition(const glm::vec3& p_position, std::string_view p_areaName)
{
    const unsigned areas = p_areaName.empty() ? NavMesh::kAllAreas : NavMesh::AreaMask(p_areaName);
    return NavMesh::SamplePosition(p_position, 50, areas).value_or(p_position);
}
