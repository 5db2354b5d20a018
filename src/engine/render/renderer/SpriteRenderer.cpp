/*
 * Draws a texture on a square of side 1 that all sprites share, stretched by the matrix to the
 * picture's shape. Texture and colour go into the renderer's own material at each draw, so changes
 * to the fields show at once.
 */
#include "engine/render/renderer/SpriteRenderer.h"

#include "engine/content/Assets.h"
#include "engine/render/DrawList.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace
{
std::shared_ptr<Mesh> MakeSquare()
{
    auto mesh = std::make_shared<Mesh>();
    mesh->SetPoints({{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}});
    // v is 0 along the upper edge and 1 along the lower.
    mesh->SetUvs({{0, 1}, {0, 0}, {1, 0}, {1, 1}});
    mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    return mesh;
}

const std::shared_ptr<Material>& SpriteMaterial()
{
    static const std::shared_ptr<Material> material = []
    {
        auto sprite = Material::Create(Assets::Load<Shader>("Unlit"), Blend::Transparent);
        sprite->m_doubleSided = true;
        return sprite;
    }();
    return material;
}
} // namespace

void SpriteRenderer::Draw(DrawList& p_list)
{
    // A height of 0 would also divide by zero in the width below.
    if (!m_texture || m_texture->Height() == 0)
        return;
    if (m_materials.empty())
        SetMaterial(SpriteMaterial());
    // Copies the shared material the first time only; writing to the shared one would change the
    // other sprites too.
    Material& material = OwnMaterial();
    material.SetTexture("_MainTex", m_texture);
    material.SetColor("_Color", m_color);
    static const std::shared_ptr<Mesh> square = MakeSquare();
    // A texture of 200 by 100 with m_height 1 becomes 2 wide.
    const float width = m_height * static_cast<float>(m_texture->Width()) / static_cast<float>(m_texture->Height());
    p_list.Add(*this, *square, glm::scale(Owner().WorldMatrix(), {width, m_height, 1}));
}
