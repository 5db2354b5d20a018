#pragma once
// The text form of stored positions: "(12.5, 0.0, -4.2)". Read it with the functions for vector texts in core/util/Utils.h.
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string>

/// One decimal for each number, halves rounded away from zero, never "-0.0".
std::string VectorText(const glm::vec3& p_vector);
std::string VectorText(const glm::vec2& p_vector);
