#pragma once
// Random numbers that are the same in every run and on every device: for what a map is made of, never for what happens on it.
#include <glm/vec2.hpp>
#include <vector>

/// A random number from 0 to 1 for a place on the map. Each p_use gives other numbers.
float ChanceAt(const glm::vec2& p_place, int p_use);

/// Places all over a rectangle and a little beyond its edges, about p_spacing metres from each other and without a visible pattern.
std::vector<glm::vec2> ScatterOver(const glm::vec2& p_low, const glm::vec2& p_high, float p_spacing, int p_seed);
