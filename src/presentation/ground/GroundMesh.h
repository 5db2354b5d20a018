#pragma once
// Divides a rectangle into cells, and makes a flat mesh of those whose middle p_isInside accepts. Its edge has steps.
#include "engine/render/mesh/Mesh.h"

#include <functional>

std::shared_ptr<Mesh> MakeGroundMesh(const glm::vec2& p_low, const glm::vec2& p_high, float p_cell,
                                     const std::function<bool(const glm::vec2&)>& p_isInside);
