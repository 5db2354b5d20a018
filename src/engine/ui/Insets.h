#pragma once
// Distances from the four sides of a rectangle: paddings, borders.
#include <boost/describe/class.hpp>
#include <functional>

struct Insets
{
    float m_left = 0, m_right = 0, m_top = 0, m_bottom = 0;

    float Horizontal() const { return m_left + m_right; }
    float Vertical() const { return m_top + m_bottom; }
    friend bool operator==(const Insets&, const Insets&) = default;
};
BOOST_DESCRIBE_STRUCT(Insets, (), (m_left, m_right, m_top, m_bottom))
