#pragma once
// Makes a flat mesh of the cells in a rectangle for which p_isInside returns true. For borders that nobody sees exactly.
#include "engine/render/mesh/Mesh.h"

#include <functional>

std::shared_ptr<Mesh> MakeGroundMesh(const glm::vec2& p_low, const glm::vec2& p_high, float p_cell,
                                     const std::function<bool(const glm::vec2&)>& p_isInside);
