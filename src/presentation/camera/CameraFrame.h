#pragma once
// Marks a place of the scene that scripts can show by its name.
#include "engine/object/Component.h"

class CameraFrame : public Component
{
public:
    std::string m_id;
    float m_zoomOverride = 0; ///< orthographic size; not above 0: as it is

    BOOST_DESCRIBE_CLASS(CameraFrame, (Component), (m_id, m_zoomOverride), (), ())
};
