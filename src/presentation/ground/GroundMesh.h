#pragma once
// A flat mesh of everything in a rectangle that a test says yes to, in strips: for borders that nobody sees exactly.
#include "engine/render/mesh/Mesh.h"

#include <functional>

std::shared_ptr<Mesh> MakeGroundMesh(const glm::vec2& p_low, const glm::vec2& p_high, float p_cell,
                                     const std::function<bool(const glm::vec2&)>& p_isInside);
