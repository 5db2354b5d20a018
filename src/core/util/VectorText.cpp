/*
 * Writes vectors as bracketed text, rounding each number before it is formatted.
 */
#include "core/util/VectorText.h"

#include <cmath>
#include <fmt/format.h>

namespace
{
/// Rounds to one decimal. Adding 0 turns -0 into 0.
double Rounded(float p_value)
{
    // 0.25 becomes 2.5, 3 and then 0.3; formatting alone would round this tie to 0.2.
    return std::round(static_cast<double>(p_value) * 10) / 10 + 0.0;
}
} // namespace

std::string VectorText(const glm::vec3& p_vector)
{
    return fmt::format("({:.1f}, {:.1f}, {:.1f})", Rounded(p_vector.x), Rounded(p_vector.y), Rounded(p_vector.z));
}

std::string VectorText(const glm::vec2& p_vector)
{
    return fmt::format("({:.1f}, {:.1f})", Rounded(p_vector.x), Rounded(p_vector.y));
}
