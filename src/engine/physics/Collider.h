#pragma once
// A shape that rays hit: what makes an object something that can be tapped, or the ground that can be felt.
//
// It stands where its object stands at the moment of the question, on the layer of its object (SceneObject::m_layer),
// and answers only while it is enabled in an active object. Settings may change at any time.
#include "engine/object/Component.h"
#include "engine/physics/Ray.h"

#include <optional>

class Collider : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;

    /// How far along the ray its surface is entered. Nothing when the ray passes by, starts inside or comes from behind.
    virtual std::optional<float> Hit(const Ray& p_ray) const = 0;
    /// No point of the shape is farther from the object's origin, in its local units.
    virtual float Reach() const = 0;

protected:
    /// The ray as the object sees it. Its direction has no longer length 1, so that distances along it stay the world's.
    /// Nothing for an object that is scaled flat.
    std::optional<Ray> ToLocal(const Ray& p_ray) const;

    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), ())
};
