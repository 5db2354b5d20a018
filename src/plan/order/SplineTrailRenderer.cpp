/*
 * Hands one path to a set of line renderers; SetPath reaches the lines that SetLines has stored
 * before.
 */
#include "plan/order/SplineTrailRenderer.h"

#include "engine/render/renderer/LineRenderer.h"

void SplineTrailRenderer::SetLines(std::vector<Ref<LineRenderer>> p_lines)
{
    _lines = std::move(p_lines);
}

void SplineTrailRenderer::SetPath(const std::vector<glm::vec3>& p_path)
{
    for (const Ref<LineRenderer>& line : _lines)
        if (line)
            line->m_points = p_path;
}
