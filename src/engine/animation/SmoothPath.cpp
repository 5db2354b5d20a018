/*
 * Leads a Catmull-Rom curve through the given points, with mirrored extra points so that the first
 * and last stretch have neighbours too.
 */
#include "engine/animation/SmoothPath.h"

#include <algorithm>
#include <cmath>

SmoothPath::SmoothPath(std::vector<glm::vec3> p_points) : _points(std::move(p_points))
{
    if (_points.size() < 2)
        return;
    // The neighbour mirrored at the end: points 0 and 10 get -10 before them and 20 after.
    const glm::vec3 before = 2.0f * _points[0] - _points[1];
    const glm::vec3 after = 2.0f * _points.back() - _points[_points.size() - 2];
    _points.insert(_points.begin(), before);
    _points.push_back(after);
}

glm::vec3 SmoothPath::At(float p_fraction) const
{
    if (_points.size() < 4)
        return _points.empty() ? glm::vec3(0) : _points[0];
    const std::size_t stretches = _points.size() - 3;
    const float place = std::clamp(p_fraction, 0.0f, 1.0f) * static_cast<float>(stretches);
    // At fraction 1 with three points, place is 2; the limit gives stretch 1 with u = 1 and keeps
    // d in range.
    const std::size_t first = std::min(static_cast<std::size_t>(place), stretches - 1);
    const float u = place - static_cast<float>(first);
    const glm::vec3 &a = _points[first], &b = _points[first + 1], &c = _points[first + 2], &d = _points[first + 3];
    return 0.5f * (2.0f * b + (c - a) * u + (2.0f * a - 5.0f * b + 4.0f * c - d) * (u * u) + (3.0f * b - a - 3.0f * c + d) * (u * u * u));
}
