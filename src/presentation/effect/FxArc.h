#pragma once
// The way that missiles fly and bolts follow: straight, or bent to one side.
#include <glm/vec3.hpp>

/// A point turned around an axis through another one, by degrees.
glm::vec3 RotateAround(const glm::vec3& p_point, const glm::vec3& p_pivot, const glm::vec3& p_axis, float p_angle);

/// The point at p_time (0 to 1) of the arc. It is p_height metres away from the straight line in the middle, upwards when
/// p_angle is 0. Aligned to the world, an arc that climbs hangs down instead: it is what the content is made for.
glm::vec3 SampleParabola(const glm::vec3& p_start, const glm::vec3& p_end, float p_height, float p_angle, float p_time,
                         bool p_alignedToWorld = false);
