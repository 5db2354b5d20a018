#pragma once
// Makes a flat mesh of those cells in a rectangle for whose middle p_isInside returns true. So its edge has steps.
#include "engine/render/mesh/Mesh.h"

#include <functional>

std::shared_ptr<Mesh> MakeGroundMesh(const glm::vec2& p_low, const glm::vec2& p_high, float p_cell,
                                     const std::function<bool(const glm::vec2&)>& p_isInside);
