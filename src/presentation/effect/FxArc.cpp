/*
 * Computes points of a parabola between two ends: it takes a point of the straight line, lifts it
 * in a direction that depends on the heights of the ends, and turns it around the line if there is
 * an angle.
 */
#include "presentation/effect/FxArc.h"

#include "core/util/GeometryUtils.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/quaternion.hpp>

using Quorvel::Utils::Direction;

namespace
{
constexpr glm::vec3 kUp(0, 1, 0);
constexpr float kLevel = 0.1f; ///< metres; ends whose heights differ by less count as level

/// The direction in which an arc without an angle bends.
glm::vec3 LiftOf(const glm::vec3& p_start, const glm::vec3& p_end, bool p_alignedToWorld)
{
    if (std::abs(p_start.y - p_end.y) < kLevel)
        return kUp;
    const glm::vec3 travel = p_end - p_start, level = p_end - glm::vec3(p_start.x, p_end.y, p_start.z);
    // The double product is at right angles to the travel, in its vertical plane, but points down
    // on a climb: travel (1, 1, 0) gives (1, -1, 0). The sign in the return turns it upwards.
    const glm::vec3 up = p_alignedToWorld ? kUp : Direction(glm::cross(glm::cross(travel, level), travel));
    return p_end.y > p_start.y ? -up : up;
}
} // namespace

glm::vec3 RotateAround(const glm::vec3& p_point, const glm::vec3& p_pivot, const glm::vec3& p_axis, float p_angle)
{
    return p_pivot + glm::angleAxis(glm::radians(p_angle), Direction(p_axis)) * (p_point - p_pivot);
}

glm::vec3 SampleParabola(const glm::vec3& p_start, const glm::vec3& p_end, float p_height, float p_angle, float p_time,
                         bool p_alignedToWorld)
{
    // Runs from -1 to 1, so the lift is 0 at both ends; at p_time 0.25 it is 0.75 of p_height.
    const float across = 2 * p_time - 1;
    const glm::vec3 travel = p_end - p_start, base = p_start + travel * p_time;
    const glm::vec3 point = base + LiftOf(p_start, p_end, p_alignedToWorld) * ((1 - across * across) * p_height);
    return p_angle == 0 ? point : RotateAround(point, base, travel, p_angle);
}
