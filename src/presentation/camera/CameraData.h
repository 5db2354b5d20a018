#pragma once
// A view of the map for scripts: where the camera stands and how much it sees.
#include "engine/object/Object.h"

#include <glm/vec3.hpp>

class CameraData : public Object
{
public:
    CameraData(const glm::vec3& p_position, float p_zoom) : m_position(p_position), m_zoom(p_zoom) {}

    glm::vec3 m_position;
    float m_zoom; ///< orthographic size
};
