/*
 * Records where the object has been and draws those places as a ribbon that narrows and fades with
 * age. LateUpdate drops old points at the back and adds new ones at the front; Draw works out
 * width and colour from each point's age.
 */
#include "engine/render/renderer/TrailRenderer.h"

#include "engine/object/Clock.h"
#include "engine/render/DrawList.h"

#include <algorithm>
#include <glm/geometric.hpp>

void TrailRenderer::OnEnable()
{
    // A pooled object reappears in another place.
    Clear();
    Renderer::OnEnable();
}

void TrailRenderer::LateUpdate()
{
    const double now = Clock::Current().Time();
    // Ages rise towards the back, so the first point that is young enough ends the search.
    while (!_points.empty() && now - _points.back().m_born > m_time)
        _points.pop_back();
    const glm::vec3 place = Owner().Position();
    // Measured from the last kept point, so slow movement adds up until it is far enough.
    if (m_emitting && (_points.empty() || glm::distance(_points.front().m_position, place) >= m_minimumDistance))
        _points.push_front({place, now});
}

void TrailRenderer::Draw(DrawList& p_list)
{
    if (_points.empty() || m_time <= 0)
        return;
    const double now = Clock::Current().Time();
    Ribbon ribbon;
    const auto add = [&](const glm::vec3& p_position, double p_born)
    {
        // Halfway through m_time, age is 0.5: a width from 0.2 to 0 is then 0.1, at half the
        // alpha.
        const float age = std::clamp(static_cast<float>(now - p_born) / m_time, 0.0f, 1.0f);
        const float width = m_startWidth + (m_endWidth - m_startWidth) * age;
        ribbon.m_points.push_back({p_position, width, m_color.WithAlpha(m_color.a * (1 - age)), age});
    };
    // Joins the band to the object, which may have moved on by less than m_minimumDistance since
    // the newest point.
    if (m_emitting)
        add(Owner().Position(), now);
    for (const Point& point : _points)
        add(point.m_position, point.m_born);
    ribbon.AddTo(p_list.SharedMesh(*this), p_list.GetCamera());
}
