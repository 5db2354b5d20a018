/*
 * Merges the meshes of many MeshRenderers into one mesh for each look, in the root's space.
 * Combine records the renderers and their places; Draw lets TakeChanges compare them with what was
 * last built, and calls Build only after a difference. While the batch is enabled, m_isBatched
 * stops the members from drawing themselves.
 */
#include "engine/render/renderer/StaticBatch.h"

#include "engine/render/DrawList.h"
#include "engine/render/SortingLayers.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

StaticBatch& StaticBatch::Combine(SceneObject& p_root, std::span<SceneObject* const> p_objects)
{
    auto& batch = p_root.AddComponent<StaticBatch>();
    // Places are fixed relative to the root here, and Draw applies the root's current matrix, so
    // moving the root needs no rebuild.
    const glm::mat4 toRoot = glm::inverse(p_root.WorldMatrix());
    for (SceneObject* const object : p_objects)
        if (auto* const renderer = object ? object->GetComponent<MeshRenderer>() : nullptr; renderer && !renderer->m_isBatched)
        {
            batch._members.push_back({.m_renderer = renderer, .m_place = toRoot * object->WorldMatrix(), .m_mesh = {}, .m_materials = {}});
            // A batch that already runs had its OnEnable before it had members, so the flag is set
            // here; otherwise OnEnable sets it later.
            renderer->m_isBatched = batch.IsRunning();
        }
    return batch;
}

void StaticBatch::SetTaken(bool p_taken) const
{
    // A member's object may be gone by now, hence the check.
    for (const Member& member : _members)
        if (member.m_renderer)
            member.m_renderer->m_isBatched = p_taken;
}

void StaticBatch::OnEnable()
{
    Renderer::OnEnable();
    SetTaken(true);
}

void StaticBatch::OnDisable()
{
    // Each renderer draws itself again.
    SetTaken(false);
    Renderer::OnDisable();
}

bool StaticBatch::TakeChanges()
{
    bool changed = false;
    for (Member& member : _members)
    {
        const MeshRenderer* const renderer = member.m_renderer.Get();
        const bool isShown = renderer && renderer->IsRunning();
        // Members hidden before and now count as unchanged, whatever else they hold. A new member
        // starts as not shown, so the first Draw finds every visible one changed and builds.
        // Meshes and materials are compared as pointers: editing one in place, or changing only
        // the sorting layer or order, starts no rebuild.
        if (isShown == member.m_isShown && (!isShown || (renderer->m_mesh == member.m_mesh && renderer->m_materials == member.m_materials)))
            continue;
        changed = true;
        member.m_isShown = isShown;
        member.m_mesh = isShown ? renderer->m_mesh : nullptr;
        member.m_materials = isShown ? renderer->m_materials : std::vector<std::shared_ptr<Material>>();
    }
    return changed;
}

void StaticBatch::Build()
{
    _groups.clear();
    for (const Member& member : _members)
    {
        if (!member.m_isShown || !member.m_mesh)
            continue;
        // Needs no check, because TakeChanges has just found this renderer alive; Build must
        // directly follow it.
        const MeshRenderer& renderer = *member.m_renderer;
        const int layer = SortingLayers::Order(renderer.m_sortingLayer);
        for (std::size_t section = 0; section < member.m_mesh->SectionCount(); ++section)
        {
            const auto& material = renderer.SharedMaterial(section);
            // Different material objects that look alike share a group, which keeps the first
            // one's material.
            auto group = std::ranges::find_if(_groups,
                                              [&](const Group& p_each) {
                                                  return p_each.m_material->LooksLike(*material) && p_each.m_layer == layer &&
                                                         p_each.m_order == renderer.m_sortingOrder;
                                              });
            if (group == _groups.end())
                group = _groups.insert(group, {material, layer, renderer.m_sortingOrder, std::make_shared<Mesh>()});
            // Adds only this section, moved to its place in the root's space.
            group->m_mesh->Add(*member.m_mesh, section, member.m_place);
        }
    }
}

void StaticBatch::Draw(DrawList& p_list)
{
    if (TakeChanges())
        Build();
    const glm::mat4& place = Owner().WorldMatrix();
    // One matrix serves all groups, since their vertices are already relative to the root.
    for (const Group& group : _groups)
        p_list.Add(*group.m_mesh, 0, *group.m_material, group.m_layer, group.m_order, {&place, 1});
}
