/*
 * Cuts the ray, brought into the object's own coordinates, against the box's three pairs of
 * parallel faces. Each pair narrows the stretch from enter to leave, and what remains after all
 * three lies inside the box. A turned or stretched object therefore needs no extra work here.
 */
#include "engine/physics/BoxCollider.h"

#include <algorithm>
#include <cmath>
#include <glm/glm.hpp>
#include <limits>

std::optional<float> BoxCollider::Hit(const Ray& p_ray) const
{
    const auto ray = ToLocal(p_ray);
    if (!ray)
        return {};
    const glm::vec3 half = glm::abs(m_size) * 0.5f;
    float enter = -std::numeric_limits<float>::infinity(), leave = std::numeric_limits<float>::infinity();
    for (int axis = 0; axis < 3; ++axis)
    {
        const float start = ray->m_origin[axis] - m_center[axis];
        const float step = ray->m_direction[axis];
        // Parallel to these two faces: dividing by 0 is avoided, and the ray either runs between
        // them all the way or misses the box.
        if (step == 0)
        {
            if (std::abs(start) > half[axis])
                return {};
            continue;
        }
        // With half 1, start -5 and step 1 the faces are met at 4 and 6. A negative step swaps the
        // two, hence min and max below.
        const float one = (-half[axis] - start) / step, other = (half[axis] - start) / step;
        enter = std::max(enter, std::min(one, other));
        leave = std::min(leave, std::max(one, other));
    }
    // A negative enter means that the ray starts inside the box or has it behind.
    if (enter < 0 || enter > leave)
        return {};
    return enter;
}

float BoxCollider::Reach() const
{
    return glm::length(m_center) + glm::length(m_size) * 0.5f;
}

glm::vec3 BoxCollider::Middle() const
{
    return Owner().ToWorld(m_center);
}
