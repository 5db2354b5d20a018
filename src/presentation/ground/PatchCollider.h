#pragma once
// Lets rays from above find the GroundPatch on its object: which terrain is under a soldier, or under the finger.
#include "engine/physics/Collider.h"

class PatchCollider : public Collider
{
public:
    std::optional<float> Hit(const Ray& p_ray) const override;
    float Reach() const override;

    BOOST_DESCRIBE_CLASS(PatchCollider, (Collider), (), (), ())
};
