#pragma once
// Makes the map's navigation mesh from the GroundPatches below its object: everything inside the frame can be walked on
// but where the topmost patch is closed. A road over a river is a bridge.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

class WalkableGround : public Component
{
public:
    glm::vec2 m_size{50, 50}; ///< metres, around its object
    float m_cell = 0.5f;      ///< metres; how exactly borders are followed

    void Awake() override;

    BOOST_DESCRIBE_CLASS(WalkableGround, (Component), (m_size, m_cell), (), ())
};
