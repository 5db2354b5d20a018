#pragma once
// Draws the path that a squad is going to take: all its lines run along the same points.
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <vector>

class LineRenderer;

class SplineTrailRenderer : public Component
{
public:
    void SetLines(std::vector<Ref<LineRenderer>> p_lines);
    /// Lines whose m_inWorld is false take the points relative to their own objects.
    void SetPath(const std::vector<glm::vec3>& p_path);

private:
    std::vector<Ref<LineRenderer>> _lines;

    BOOST_DESCRIBE_CLASS(SplineTrailRenderer, (Component), (), (), ())
};
