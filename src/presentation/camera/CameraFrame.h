#pragma once
// Marks a place of the scene that scripts can show by its name.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class CameraFrame : public Component
{
public:
    static constexpr glm::vec3 kCameraOffset{0, 30, -27.5f}; ///< from what the camera shows to where it stands

    std::string m_id;
    float m_zoomOverride = 0; ///< orthographic size; not above 0: as it is

    BOOST_DESCRIBE_CLASS(CameraFrame, (Component), (m_id, m_zoomOverride), (), ())
};
