#pragma once
// Makes the surface for the map's navigation mesh: a rectangle without the places where the topmost GroundPatch below its object is closed.
// So a road over a river is a bridge.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

class WalkableGround : public Component
{
public:
    glm::vec2 m_size{50, 50}; ///< metres, around its object
    float m_cell = 0.5f;      ///< metres; smaller cells follow the borders more exactly

    void Awake() override;

    BOOST_DESCRIBE_CLASS(WalkableGround, (Component), (m_size, m_cell), (), ())
};
