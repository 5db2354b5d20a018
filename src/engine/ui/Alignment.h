#pragma once
// Where something smaller sits inside a rectangle: a text in its box, the children in a layout.
#include <boost/describe/enum.hpp>
#include <glm/vec2.hpp>

enum class Alignment
{
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};
BOOST_DESCRIBE_ENUM(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter,
                    LowerRight)

/// (0, 0) for the upper left corner, (1, 1) for the lower right one.
inline glm::vec2 AlignmentShare(Alignment p_alignment)
{
    const int index = static_cast<int>(p_alignment);
    return {static_cast<float>(index % 3) * 0.5f, static_cast<float>(index / 3) * 0.5f};
}
