/*
 * At Awake, takes scattered places from the object's patch, drops some by chance, by the ground's
 * picture and by the patches above, and creates a child object with a ModelRenderer for each place
 * left. The random choices come from ChanceAt with the place and the seed plus a different number
 * for each use, so they repeat in every run and don't depend on the order of the places.
 */
#include "presentation/ground/PropScatter.h"

#include "engine/object/World.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "presentation/ground/GroundPatch.h"
#include "presentation/ground/PaintedGround.h"
#include "presentation/ground/Scatter.h"

#include <algorithm>
#include <glm/common.hpp>

namespace
{
constexpr float kShadowReach = 3; ///< metres

/// The patches of the same ground that may lie on this one.
std::vector<std::shared_ptr<GroundPatch>> PatchesAbove(const GroundPatch& p_patch, const PaintedGround* p_ground)
{
    // Erases the patch itself and those before it, which leaves the later ones. If it isn't in the
    // list, or there is no ground, the result is empty and nothing covers the props.
    auto patches = p_ground ? p_ground->Owner().GetComponentsInChildren<GroundPatch>() : std::vector<std::shared_ptr<GroundPatch>>();
    const auto own = std::ranges::find(patches, &p_patch, &std::shared_ptr<GroundPatch>::get);
    patches.erase(patches.begin(), own == patches.end() ? own : own + 1);
    return patches;
}
} // namespace

void PropScatter::Awake()
{
    const auto* const patch = GetComponent<GroundPatch>();
    if (!patch || m_models.empty())
        return;
    const auto* const ground = Owner().GetComponentInParent<PaintedGround>();
    const auto above = PatchesAbove(*patch, ground);
    for (const glm::vec2& place : patch->Scatter(m_spacing, m_margin, m_seed))
        if (ChanceAt(place, m_seed + 2) <= m_share && (!ground || ground->Shows(place)) &&
            std::ranges::none_of(above, [&](const auto& p_each) { return p_each->Covers(place); }))
            Put(place);
}

void PropScatter::Put(const glm::vec2& p_place)
{
    const auto count = static_cast<float>(m_models.size());
    // ChanceAt can return exactly 1, which would point past the end, so the index is capped. With
    // 4 models, 0.6 gives 2.4 and so model 2, while 1 gives 4, cut to 3.
    const auto& model = m_models[static_cast<std::size_t>(std::min(ChanceAt(p_place, m_seed + 3) * count, count - 1))];
    SceneObject& prop = SceneObject::Create(model->m_assetName, &Owner());
    prop.m_layer = Layers::Index("Props");
    prop.SetPosition({p_place.x, Owner().Position().y, p_place.y});
    prop.SetLocalEuler({0, 360 * ChanceAt(p_place, m_seed + 4), 0});
    prop.SetLocalScale(glm::vec3(glm::mix(m_scale.x, m_scale.y, ChanceAt(p_place, m_seed + 5))));
    auto& renderer = prop.AddComponent<ModelRenderer>();
    renderer.m_model = model;
    // Leaves out the shadows deep in a wood, where nobody sees the ground.
    const auto* const patch = GetComponent<GroundPatch>();
    renderer.m_shadow = !patch->m_isClosed || !patch->Contains(p_place, kShadowReach);
}
