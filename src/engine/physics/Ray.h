#pragma once
// A half-line in the world: what a camera gives for a point of the screen and what Physics::Raycast takes.
#include <glm/vec3.hpp>

struct Ray
{
    glm::vec3 m_origin{0};
    glm::vec3 m_direction{0, 0, 1}; ///< of length 1, except after Collider::ToLocal

    glm::vec3 At(float p_distance) const { return m_origin + m_direction * p_distance; }
};
