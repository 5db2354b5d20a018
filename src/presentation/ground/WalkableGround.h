#pragma once
// Makes the surface for the map's navigation mesh from the GroundPatches below its object: units can walk everywhere in the frame, except
// where the topmost patch is closed. So a road over a river is a bridge.
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

class WalkableGround : public Component
{
public:
    glm::vec2 m_size{50, 50}; ///< metres, size of the frame around its object
    float m_cell = 0.5f;      ///< metres; smaller cells follow the borders more exactly

    void Awake() override;

    BOOST_DESCRIBE_CLASS(WalkableGround, (Component), (m_size, m_cell), (), ())
};
