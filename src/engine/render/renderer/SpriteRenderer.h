#pragma once
// A flat picture in the scene, in the x-y plane of its object: rings, glows, signs.
#include "engine/render/Texture.h"
#include "engine/render/mesh/Mesh.h"
#include "engine/render/renderer/Renderer.h"

class SpriteRenderer final : public Renderer
{
public:
    std::shared_ptr<Texture> m_texture;
    Color m_color;
    float m_height = 1; ///< metres; the width follows the picture's shape

    void Draw(DrawList& p_list) override;

private:
    BOOST_DESCRIBE_CLASS(SpriteRenderer, (Renderer), (m_texture, m_color, m_height), (), ())
};
