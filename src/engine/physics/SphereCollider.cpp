#include "engine/physics/SphereCollider.h"

#include "engine/physics/Physics.h"

#include <cmath>
#include <glm/geometric.hpp>

std::optional<float> SphereCollider::Hit(const Ray& p_ray) const
{
    const float radius = m_radius * Physics::LargestScale(Owner().WorldMatrix());
    const glm::vec3 toCenter = Owner().ToWorld(m_center) - p_ray.m_origin;
    const float along = glm::dot(toCenter, p_ray.m_direction);
    const float outside = glm::dot(toCenter, toCenter) - radius * radius;
    // Measured from the ray's point nearest to the centre: the difference of two large squares would miss a small sphere far away.
    const glm::vec3 aside = toCenter - along * p_ray.m_direction;
    const float inside = radius * radius - glm::dot(aside, aside);
    if (along < 0 || outside < 0 || inside < 0)
        return {};
    return along - std::sqrt(inside);
}

float SphereCollider::Reach() const
{
    return glm::length(m_center) + m_radius;
}

glm::vec3 SphereCollider::Middle() const
{
    return Owner().ToWorld(m_center);
}
