#pragma once
// The sun, which shines along its object's forward axis, and a softer light from above and below. Only the first running Light counts.
// Without one, the shaders keep the last light, at first their defaults.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

class Light : public Component
{
public:
    Color m_color{1, 0.93f, 0.78f, 1};
    float m_intensity = 0.62f;
    Color m_skyLight{0.53f, 0.55f, 0.58f, 1};   ///< on surfaces that look up
    Color m_groundLight{0.5f, 0.47f, 0.49f, 1}; ///< on surfaces that look down
    Color m_zenith{0.42f, 0.67f, 0.86f, 1};     ///< upper colour of the sky's picture
    Color m_horizon{0.93f, 0.93f, 0.84f, 1};

    void OnEnable() override;
    void OnDisable() override;

    /// Passes the running light to the shaders.
    static void Apply();

    BOOST_DESCRIBE_CLASS(Light, (Component), (m_color, m_intensity, m_skyLight, m_groundLight, m_zenith, m_horizon), (), ())
};
