#pragma once
// A rectangle of the interface or the screen: lower left corner and size, y up.
#include <glm/common.hpp>
#include <glm/vec2.hpp>

struct Rect
{
    glm::vec2 m_min{0};
    glm::vec2 m_size{0};

    glm::vec2 Max() const { return m_min + m_size; }
    glm::vec2 Center() const { return m_min + m_size * 0.5f; }
    float Width() const { return m_size.x; }
    float Height() const { return m_size.y; }
    bool Contains(const glm::vec2& p_point) const
    {
        return p_point.x >= m_min.x && p_point.y >= m_min.y && p_point.x < m_min.x + m_size.x && p_point.y < m_min.y + m_size.y;
    }
    bool Overlaps(const Rect& p_other) const
    {
        return m_min.x < p_other.Max().x && p_other.m_min.x < Max().x && m_min.y < p_other.Max().y && p_other.m_min.y < Max().y;
    }
    /// The rectangle with p_by more room on each side.
    Rect Grown(float p_by) const { return {m_min - p_by, m_size + 2 * p_by}; }
    /// The smallest rectangle that holds both. Ignores one without size.
    Rect Around(const Rect& p_other) const
    {
        if (m_size == glm::vec2(0) || p_other.m_size == glm::vec2(0))
            return m_size == glm::vec2(0) ? p_other : *this;
        const glm::vec2 min = glm::min(m_min, p_other.m_min);
        return {min, glm::max(Max(), p_other.Max()) - min};
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};
