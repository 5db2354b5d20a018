#pragma once
// A model's triangles with less work in them, for what shows its outline alone.
#include "engine/render/mesh/Mesh.h"

#include <memory>

/// The same shape; corners are shared that only normals and colours keep apart.
std::shared_ptr<Mesh> ShareCorners(const Mesh& p_mesh);
/// One box for each part, as large as its surface is on the average: what sticks out of a body hardly widens it.
std::shared_ptr<Mesh> MakePartBoxes(const Mesh& p_mesh);
