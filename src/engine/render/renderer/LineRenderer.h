#pragma once
// A coloured line through points, with a width in metres.
#include "engine/render/renderer/Renderer.h"
#include "engine/render/renderer/Ribbon.h"

class LineRenderer final : public Renderer
{
public:
    std::vector<glm::vec3> m_points;
    bool m_inWorld = true; ///< whether the points are places in the world, else relative to this object
    bool m_closed = false; ///< leads back to the first point
    bool m_flat = false;   ///< lies flat, else it turns to the camera
    float m_startWidth = 0.1f, m_endWidth = 0.1f;
    Color m_startColor, m_endColor;
    float m_textureLength = 0; ///< metres in which the texture's u grows by 1; 0: the whole line

    void Draw(DrawList& p_list) override;

private:
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer),
                         (m_points, m_inWorld, m_closed, m_flat, m_startWidth, m_endWidth, m_startColor, m_endColor, m_textureLength), (),
                         ())
};
