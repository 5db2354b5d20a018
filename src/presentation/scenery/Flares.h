#pragma once
// The sun's glare over the upper left of the picture, in the colour that the map gives its sun.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

#include <memory>

class Camera;
class Material;

/// Sets the colour of the sun for all flares.
class LightFlare : public Component
{
public:
    Color m_sunColor; ///< replaced by that of the loaded map, if there is one

    void Start() override;

    BOOST_DESCRIBE_CLASS(LightFlare, (Component), (m_sunColor), (), ())
};

/// Its object must be a child of the main camera, without an offset or a rotation.
class SunFlare : public Component
{
public:
    std::shared_ptr<Material> m_material;

    void Start() override;
    void Update() override;

private:
    Ref<Camera> _camera;
    float _size = 1; ///< the camera's orthographic size at the start

    BOOST_DESCRIBE_CLASS(SunFlare, (Component), (m_material), (), ())
};
