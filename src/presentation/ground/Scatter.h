#pragma once
// Chance that is the same in every run and on every device: for what a map is made of, never for what happens on it.
#include <glm/vec2.hpp>
#include <vector>

/// From 0 to 1, for a place in the plan of the map and a number that tells uses apart.
float ChanceAt(const glm::vec2& p_place, int p_use);

/// Places all over a rectangle: about so far from each other, in no pattern that the eye finds.
std::vector<glm::vec2> ScatterOver(const glm::vec2& p_low, const glm::vec2& p_high, float p_spacing, int p_seed);
