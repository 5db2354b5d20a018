#pragma once
// A box that turns with its object.
#include "engine/physics/Collider.h"

class BoxCollider : public Collider
{
public:
    glm::vec3 m_center{0}; ///< local
    glm::vec3 m_size{1};   ///< local, from side to side

    std::optional<float> Hit(const Ray& p_ray) const override;
    float Reach() const override;
    glm::vec3 Middle() const override;

    BOOST_DESCRIBE_CLASS(BoxCollider, (Collider), (m_center, m_size), (), ())
};
