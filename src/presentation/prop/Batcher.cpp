/*
 * Start schedules up to two passes over the mesh renderers below the object. Combine copies the
 * meshes drawn with one shared material into a single mesh on the owner and hides their sources;
 * Batch hands objects to StaticBatch. Both add to _mrsgos, so Batch also passes on what Combine
 * collected before it.
 */
#include "presentation/prop/Batcher.h"

#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/StaticBatch.h"

#include <glm/matrix.hpp>

namespace
{
constexpr std::string_view kSharedMaterial = "PropsShared_CullBack (Instance)";
constexpr float kCombineEarlier = 0.1f; ///< seconds before the batching
} // namespace

void Batcher::Start()
{
    // Combine has to come first for Batch to see its result: with m_delay 2 it runs at 1.9 s.
    if (m_combine)
        CallLater("Combine", m_delay - kCombineEarlier);
    if (m_forceBatching)
        CallLater("Batch", m_delay);
}

void Batcher::Combine()
{
    auto mesh = std::make_shared<Mesh>();
    // Points go from the prop's space to the world and from there into the owner's, whose renderer
    // draws them. Below an unrotated, unscaled owner at x 10, a prop at x 12 is shifted by 2.
    const glm::mat4 toOwner = glm::inverse(Owner().WorldMatrix());
    std::vector<SceneObject*> combined;
    for (const auto& renderer : Owner().GetComponentsInChildren<MeshRenderer>())
    {
        if (renderer->SharedMaterial()->Name() != kSharedMaterial || !renderer->m_mesh)
            continue;
        for (std::size_t section = 0; section < renderer->m_mesh->SectionCount(); ++section)
            mesh->Add(*renderer->m_mesh, section, toOwner * renderer->Owner().WorldMatrix());
        combined.push_back(&renderer->Owner());
    }
    for (SceneObject* const object : combined)
    {
        _mrsgos.emplace_back(object);
        // The owner stays active, because it shows the result.
        if (object != &Owner())
            object->SetActive(false);
        else
            object->GetComponent<MeshRenderer>()->SetEnabled(false);
    }
    auto& renderer = Owner().AddComponent<MeshRenderer>();
    renderer.m_mesh = std::move(mesh);
    renderer.SetMaterial(m_combineMat);
}

void Batcher::Batch()
{
    for (const auto& renderer : Owner().GetComponentsInChildren<MeshRenderer>())
        if (renderer->Owner().m_tag != "IgnoreBatch")
            _mrsgos.emplace_back(renderer->Owner());
    std::vector<SceneObject*> objects;
    for (const auto& object : _mrsgos)
        objects.push_back(object.Get());
    StaticBatch::Combine(Owner(), objects);
}
