#pragma once
// A point of an effect where its CristalGenerator drops crystals, and their settings. Kept for content: no scene, template or code uses it
// yet.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class CristalParameters : public Component
{
public:
    glm::vec3 m_positionOffsetMin{0}, m_positionOffsetMax{0}; ///< metres along the world's axes
    float m_scaleOffsetMin = 1, m_scaleOffsetMax = 1;
    float m_rotationOffsetMin = 0, m_rotationOffsetMax = 0; ///< degrees
    float m_delay = 0.1f;                                   ///< seconds between two crystals
    float m_delayBeforeRemove = 1.25f;                      ///< seconds that a crystal stays

private:
    friend class CristalGenerator;
    float m_currentTime = 0; ///< seconds since the last crystal

    BOOST_DESCRIBE_CLASS(CristalParameters, (Component),
                         (m_positionOffsetMin, m_positionOffsetMax, m_scaleOffsetMin, m_scaleOffsetMax, m_rotationOffsetMin,
                          m_rotationOffsetMax, m_delay, m_delayBeforeRemove),
                         (), ())
};
