#pragma once
// Marks a place of the scene that the camera can show, found by m_id. The one on MapBounds::m_cameraPos also sets the plan editor's
// first zoom.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class CameraFrame : public Component
{
public:
    static constexpr glm::vec3 kCameraOffset{0, 30, -27.5f}; ///< from the place that the camera shows to the camera

    std::string m_id;
    float m_zoomOverride = 0; ///< orthographic size; for scripts, 0 or less keeps the present one

    BOOST_DESCRIBE_CLASS(CameraFrame, (Component), (m_id, m_zoomOverride), (), ())
};
