#pragma once
// A smooth path through points.
#include <glm/vec3.hpp>
#include <vector>

class SmoothPath
{
public:
    explicit SmoothPath(std::vector<glm::vec3> p_points);

    /// 0 is the first point, 1 the last; every section between two points takes the same share. Clamped outside that range.
    glm::vec3 At(float p_fraction) const;

private:
    std::vector<glm::vec3> _points; ///< with an additional point at each end, unless there are fewer than two
};
