/*
 * Turns a line of points into one band with two vertices per point, set apart at right angles to
 * both the line and the viewing direction.
 */
#include "engine/render/renderer/Ribbon.h"

#include "engine/render/Camera.h"

#include <algorithm>
#include <glm/geometric.hpp>

void Ribbon::AddTo(Mesh& p_mesh, const Camera& p_camera) const
{
    const std::size_t count = m_points.size();
    if (count < 2)
        return;
    std::vector<glm::vec3> points;
    std::vector<glm::vec2> uvs;
    std::vector<Color> colors;
    const glm::vec3 eye = p_camera.Owner().Position(), forward = p_camera.Owner().Forward();
    // Stays zero until a direction is found, so coinciding first points get no width.
    glm::vec3 side(0);
    for (std::size_t i = 0; i < count; ++i)
    {
        const Point& point = m_points[i];
        // Runs from the previous to the next point, which evens out corners; the two ends use
        // their only neighbour.
        const glm::vec3 along = m_points[std::min(i + 1, count - 1)].m_position - m_points[i ? i - 1 : 0].m_position;
        // An orthographic camera looks along the same direction everywhere, so its position
        // doesn't matter.
        const glm::vec3 face = m_flat ? glm::vec3(0, 1, 0) : p_camera.m_orthographic ? -forward : eye - point.m_position;
        // Where points coincide or the line runs towards the camera, the side of the previous point is the best guess.
        if (const glm::vec3 across = glm::cross(along, face); glm::dot(across, across) > 1e-12f)
            side = glm::normalize(across);
        for (const float v : {0.0f, 1.0f})
        {
            points.push_back(point.m_position + side * (point.m_width * (v - 0.5f)));
            uvs.emplace_back(point.m_along, v);
            colors.push_back(point.m_color);
        }
    }
    p_mesh.AddBand(points, uvs, colors);
}
