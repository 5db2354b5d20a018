#pragma once
// Simpler copies of a model's mesh for its shadow, which shows only the outline.
#include "engine/render/mesh/Mesh.h"

#include <memory>

/// The same shape without normals and colours: equal points of a part become one.
std::shared_ptr<Mesh> ShareCorners(const Mesh& p_mesh);
/// One box for each part, about as large as the part: details that stick out hardly widen it.
std::shared_ptr<Mesh> MakePartBoxes(const Mesh& p_mesh);
