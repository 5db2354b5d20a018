#pragma once
// The fading band that a moving object leaves behind it, such as an arrow's.
#include "engine/render/renderer/Renderer.h"
#include "engine/render/renderer/Ribbon.h"

#include <deque>

class TrailRenderer final : public Renderer
{
public:
    bool m_emitting = true; ///< false: the trail doesn't grow, and fades
    float m_time = 0.5f;    ///< seconds until a point is gone
    float m_minimumDistance = 0.1f;
    float m_startWidth = 0.2f, m_endWidth = 0; ///< at the object and after m_time
    Color m_color;                             ///< fades to nothing in m_time

    void OnEnable() override;
    void LateUpdate() override;
    void Clear() { _points.clear(); }
    void Draw(DrawList& p_list) override;

private:
    struct Point
    {
        glm::vec3 m_position;
        double m_born;
    };
    std::deque<Point> _points; ///< the newest first

    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (m_emitting, m_time, m_minimumDistance, m_startWidth, m_endWidth, m_color, Clear), (),
                         ())
};
