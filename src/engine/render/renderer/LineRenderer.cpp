/*
 * Turns the points into a Ribbon in the world and adds it to the shared mesh. It takes two passes,
 * as width and colour follow each point's share of the total length.
 */
#include "engine/render/renderer/LineRenderer.h"

#include "engine/render/DrawList.h"

#include <glm/geometric.hpp>

void LineRenderer::Draw(DrawList& p_list)
{
    const std::size_t count = m_points.size() + (m_closed && !m_points.empty());
    if (count < 2)
        return;
    Ribbon ribbon{.m_points = std::vector<Ribbon::Point>(count), .m_flat = m_flat};
    float length = 0;
    for (std::size_t i = 0; i < count; ++i)
    {
        // The remainder leads a closed line back to its first point.
        const glm::vec3& point = m_points[i % m_points.size()];
        ribbon.m_points[i].m_position = m_inWorld ? point : Owner().ToWorld(point);
        length += i ? glm::distance(ribbon.m_points[i].m_position, ribbon.m_points[i - 1].m_position) : 0;
        ribbon.m_points[i].m_along = length;
    }
    for (Ribbon::Point& point : ribbon.m_points)
    {
        const float progress = length > 0 ? point.m_along / length : 0;
        point.m_width = m_startWidth + (m_endWidth - m_startWidth) * progress;
        point.m_color = Mix(m_startColor, m_endColor, progress);
        // Replaces the metres with the texture's u, so it has to come after progress is taken from
        // them.
        point.m_along = m_textureLength > 0 ? point.m_along / m_textureLength : progress;
    }
    ribbon.AddTo(p_list.SharedMesh(*this), p_list.GetCamera());
}
