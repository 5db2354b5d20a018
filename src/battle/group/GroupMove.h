#pragma once
// Moves a squad group as one body over the navigation mesh.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

/// Who gave a movement order.
enum class MoveType
{
    Player = 0,
    AI = 1
};

class GroupMove : public Component
{
public:
    /// What moves a point away from the borders of the mesh.
    glm::vec3 OffsetFromNavMesh(const glm::vec3&, int /*p_count*/) const { return glm::vec3(0); }
};
