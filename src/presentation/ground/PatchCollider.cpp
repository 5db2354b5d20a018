/*
 * Intersects a ray with the horizontal plane at the object's height and asks the GroundPatch
 * whether the place lies inside. Without a patch nothing is hit.
 */
#include "presentation/ground/PatchCollider.h"

#include "presentation/ground/GroundPatch.h"

#include <algorithm>
#include <glm/geometric.hpp>

std::optional<float> PatchCollider::Hit(const Ray& p_ray) const
{
    const auto* const patch = GetComponent<GroundPatch>();
    const float height = p_ray.m_origin.y - Owner().Position().y;
    if (!patch || height < 0 || p_ray.m_direction.y >= 0)
        return {};
    // Level rays are already excluded, so this never divides by zero. From 10 m up, a direction
    // with y = -0.5 gives 20.
    const float distance = height / -p_ray.m_direction.y;
    const glm::vec3 place = p_ray.At(distance);
    return patch->Contains({place.x, place.z}) ? std::optional(distance) : std::nullopt;
}

float PatchCollider::Reach() const
{
    const auto* const patch = GetComponent<GroundPatch>();
    if (!patch)
        return 0;
    float reach = 0;
    // Smooth lines swing out a little beyond their corners.
    for (const glm::vec2& point : patch->m_points)
        reach = std::max(reach, glm::length(point) * 1.3f + patch->m_width + patch->m_uneven);
    return reach;
}
