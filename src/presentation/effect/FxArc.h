#pragma once
// The path of missiles and bolts: straight, or bent to one side.
#include <glm/vec3.hpp>

/// The point, turned by p_angle degrees around an axis through p_pivot.
glm::vec3 RotateAround(const glm::vec3& p_point, const glm::vec3& p_pivot, const glm::vec3& p_axis, float p_angle);

/// The point at p_time (0 to 1) of the arc. In the middle, the arc is p_height metres away from the straight line, upwards when p_angle is
/// 0. With p_alignedToWorld it bends vertically, and downwards when it climbs.
glm::vec3 SampleParabola(const glm::vec3& p_start, const glm::vec3& p_end, float p_height, float p_angle, float p_time,
                         bool p_alignedToWorld = false);
