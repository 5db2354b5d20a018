#include "core/util/VectorText.h"

#include <cmath>
#include <fmt/format.h>

std::string VectorText(const glm::vec3& p_vector)
{
    // Adding 0 turns a negative zero into the plain one.
    const auto rounded = [](float p_value) { return std::round(static_cast<double>(p_value) * 10) / 10 + 0.0; };
    return fmt::format("({:.1f}, {:.1f}, {:.1f})", rounded(p_vector.x), rounded(p_vector.y), rounded(p_vector.z));
}
