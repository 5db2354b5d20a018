#pragma once
// A shape that rays hit: it makes an object something that can be tapped, or ground that can be found.
//
// It always has the present place and layer (SceneObject::m_layer) of its object, and is hit only while it is enabled in an active object.
// Settings may change at any time.
#include "engine/object/Component.h"
#include "engine/physics/Ray.h"

#include <optional>

class Collider : public Component
{
public:
    void OnEnable() override;
    void OnDisable() override;

    /// The distance at which the ray enters the shape. None when the ray misses it, starts inside or points away.
    virtual std::optional<float> Hit(const Ray& p_ray) const = 0;
    /// Radius of a sphere around the object's origin that contains the shape. The caller multiplies it by the object's largest scale.
    virtual float Reach() const = 0;
    /// The middle of a sphere or a box, in the world. For other shapes the origin of the object.
    virtual glm::vec3 Middle() const;

protected:
    /// The ray in the object's coordinates. Its direction isn't normalised, so that distances along it stay the world's. None for an object
    /// with a scale of 0.
    std::optional<Ray> ToLocal(const Ray& p_ray) const;

    BOOST_DESCRIBE_CLASS(Collider, (Component), (), (), ())
};
