#pragma once
// A sphere, for instance around a soldier or a place for defenders, so that it can be tapped.
#include "engine/physics/Collider.h"

class SphereCollider : public Collider
{
public:
    glm::vec3 m_center{0}; ///< local
    float m_radius = 0.5f; ///< local; multiplied by the object's largest scale

    std::optional<float> Hit(const Ray& p_ray) const override;
    float Reach() const override;
    glm::vec3 Middle() const override;

    BOOST_DESCRIBE_CLASS(SphereCollider, (Collider), (m_center, m_radius), (), ())
};
