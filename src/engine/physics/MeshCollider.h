#pragma once
// The triangles of a mesh, hit from their front: uneven ground, a piece of terrain.
#include "engine/physics/Collider.h"

#include <memory>

class Mesh;

class MeshCollider : public Collider
{
public:
    std::shared_ptr<Mesh> m_mesh; ///< nothing is hit without one

    std::optional<float> Hit(const Ray& p_ray) const override;
    float Reach() const override;

    BOOST_DESCRIBE_CLASS(MeshCollider, (Collider), (m_mesh), (), ())
};
