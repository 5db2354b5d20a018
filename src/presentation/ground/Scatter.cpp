/*
 * Hashes coordinates into repeatable random numbers, and uses them to shift the points of a
 * staggered grid over a rectangle. No state is kept between calls, so equal arguments give equal
 * places.
 */
#include "presentation/ground/Scatter.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <glm/common.hpp>

namespace
{
// With a spacing of 0, the loops in ScatterOver would never end.
constexpr float kLeastSpacing = 0.1f;
} // namespace

float ChanceAt(const glm::vec2& p_place, int p_use)
{
    // In centimetres, because whole numbers give the same result on every device.
    auto number = static_cast<std::uint32_t>(std::lround(p_place.x * 100)) * 0x9e3779b1u;
    number ^= static_cast<std::uint32_t>(std::lround(p_place.y * 100)) * 0x85ebca77u + static_cast<std::uint32_t>(p_use) * 0xc2b2ae3du;
    number = (number ^ (number >> 15)) * 0x2c1b3c6du;
    number = (number ^ (number >> 12)) * 0x297a2d39u;
    // Keeps 16 bits, so both 0 and exactly 1 can come out.
    return static_cast<float>((number ^ (number >> 15)) & 0xffff) / 65535.0f;
}

std::vector<glm::vec2> ScatterOver(const glm::vec2& p_low, const glm::vec2& p_high, float p_spacing, int p_seed)
{
    const float spacing = std::max(p_spacing, kLeastSpacing);
    std::vector<glm::vec2> places;
    int row = 0;
    // The first row lies on a multiple of the spacing: from 5 with spacing 3, it starts at 3. Odd
    // rows begin half a spacing further along x.
    for (float z = std::floor(p_low.y / spacing) * spacing; z <= p_high.y; z += spacing, ++row)
        for (float x = std::floor(p_low.x / spacing) * spacing + (row % 2 ? spacing * 0.5f : 0); x <= p_high.x; x += spacing)
        {
            const glm::vec2 place(x, z);
            // Moves the point by up to 0.4 of the spacing on each axis: 1.2 metres for a spacing
            // of 3.
            places.push_back(place + (glm::vec2(ChanceAt(place, p_seed), ChanceAt(place, p_seed + 1)) - 0.5f) * spacing * 0.8f);
        }
    return places;
}
