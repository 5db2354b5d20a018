/*
 * Places all parts of a model from the object's world matrix and m_pose, then adds them to the
 * list in one call, followed by the shadow. The shadow is the model's own shadow mesh while the
 * material from CastShadowsWith is alive, and a soft spot on a square otherwise. PartPlace repeats
 * the whole placement to answer for one part.
 */
#include "engine/render/renderer/ModelRenderer.h"

#include "engine/content/Assets.h"
#include "engine/render/DrawList.h"
#include "engine/render/SortingLayers.h"

#include <algorithm>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

namespace
{
constexpr float kShadowHeight = 0.03f; ///< metres above the ground, so that shadow and ground don't flicker
constexpr float kPoseReach = 1.5f;     ///< reach of a posed model, as a multiple of that at rest

std::shared_ptr<Mesh> MakeShadowMesh()
{
    auto mesh = std::make_shared<Mesh>();
    mesh->SetPoints({{-0.5f, 0, -0.5f}, {-0.5f, 0, 0.5f}, {0.5f, 0, 0.5f}, {0.5f, 0, -0.5f}});
    mesh->SetUvs({{0, 0}, {0, 1}, {1, 1}, {1, 0}});
    mesh->SetTriangles({0, 1, 2, 0, 2, 3});
    return mesh;
}
} // namespace

int ModelRenderer::FindPart(std::string_view p_name)
{
    const int part = m_model ? m_model->FindPart(p_name) : -1;
    // Never shorter: a component may still write to an index of the previous model.
    m_pose.resize(std::max(m_pose.size(), m_model ? m_model->Parts().size() : 0));
    return part;
}

glm::mat4 ModelRenderer::PartPlace(int p_part) const
{
    if (!m_model || p_part < 0 || p_part >= static_cast<int>(m_model->Parts().size()))
        return Owner().WorldMatrix();
    std::vector<glm::mat4> places;
    m_model->PlaceParts(Owner().WorldMatrix(), m_pose, places);
    return places[static_cast<std::size_t>(p_part)];
}

void ModelRenderer::Draw(DrawList& p_list)
{
    if (!m_model)
        return;
    const glm::mat4& place = Owner().WorldMatrix();
    const float scale = std::max({glm::length(place[0]), glm::length(place[1]), glm::length(place[2])});
    // The model's sphere is measured at rest, so kPoseReach leaves room for limbs that a pose
    // stretches out.
    if (!p_list.Sees(place * glm::vec4(m_model->Center(), 1), m_model->Radius() * scale * kPoseReach))
        return;
    // One buffer serves all model renderers and keeps its memory between draws; its content lasts
    // only until the next Draw.
    static std::vector<glm::mat4> places;
    m_model->PlaceParts(place, m_pose, places);
    p_list.Add(*this, *m_model->GetMesh(), places);
    if (CastsShadow() && !m_isShadowPainted)
        DrawShadow(p_list, places);
}

void ModelRenderer::DrawShadow(DrawList& p_list, std::span<const glm::mat4> p_places) const
{
    static const int layer = SortingLayers::Order("Ground");
    if (const auto cast = _castShadow.lock())
        return p_list.Add(*m_model->ShadowMesh(), 0, *cast, layer, 0, p_places);
    static const auto mesh = MakeShadowMesh();
    static const auto material = Material::Create(Assets::Load<Shader>("Shadow"), Blend::Transparent);
    const glm::vec3 size(m_model->Shadow().x, 1, m_model->Shadow().y);
    // The square has sides of 1, so a Shadow() of (2, 3) becomes 2 by 3 in the object's own units.
    glm::mat4 place = glm::scale(Owner().WorldMatrix(), size);
    // Added after scaling, directly in world height, so that a large or small object has the same
    // gap.
    place[3].y += kShadowHeight;
    p_list.Add(*mesh, 0, *material, layer, 0, {&place, 1});
}
