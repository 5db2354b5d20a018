/*
 * Ties membership in the list of Physics to being enabled, and brings rays into the object's
 * coordinates for the shapes that ask for it.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Physics.h"

#include <glm/glm.hpp>

void Collider::OnEnable()
{
    Physics::Add(*this);
}

void Collider::OnDisable()
{
    Physics::Remove(*this);
}

glm::vec3 Collider::Middle() const
{
    return Owner().Position();
}

std::optional<Ray> Collider::ToLocal(const Ray& p_ray) const
{
    const glm::mat4& world = Owner().WorldMatrix();
    // A flattened object has no inverse matrix.
    if (glm::determinant(glm::mat3(world)) == 0)
        return {};
    const glm::mat4 toLocal = glm::inverse(world);
    // The 1 lets the object's translation act on the origin; the 0 keeps it out of the direction.
    return Ray{glm::vec3(toLocal * glm::vec4(p_ray.m_origin, 1)), glm::vec3(toLocal * glm::vec4(p_ray.m_direction, 0))};
}
