#pragma once
// A box that closes its part of the navigation mesh while it is active, and moves with its object. Agents with m_autoRepath search new
// paths after each change of the mesh.
#include "engine/object/Component.h"

class NavMeshObstacle : public Component
{
public:
    glm::vec3 m_center{0}; ///< local
    glm::vec3 m_size{1};   ///< local, from side to side

    void OnEnable() override;
    void OnDisable() override;

    BOOST_DESCRIBE_CLASS(NavMeshObstacle, (Component), (m_center, m_size), (), ())
};
