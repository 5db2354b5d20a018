/*
 * Gives all LoftLayers of the object the same path and flags the Loft for a rebuild. The new mesh
 * exists only after the Loft's LateUpdate, so the collider's update waits for the end of the
 * frame.
 */
#include "presentation/prop/ShapeUpdateMesh.h"

#include "engine/physics/MeshCollider.h"
#include "presentation/prop/Loft.h"
#include "presentation/prop/SplineShape.h"

void ShapeUpdateMesh::UpdateMesh(SplineShape* p_path)
{
    auto* const loft = GetComponent<Loft>();
    if (!loft || !p_path || !GetComponent<LoftLayer>())
        return;
    for (const auto& component : Owner().Components())
        if (auto* const layer = dynamic_cast<LoftLayer*>(component.get()))
            layer->m_path = p_path;
    loft->FlagRebuild();
    if (updateCollider)
        StartRoutine(UpdateCollider());
}

Routine ShapeUpdateMesh::UpdateCollider()
{
    co_await EndOfFrame();
    // Looked up after the wait, because components may have changed meanwhile.
    auto* const collider = GetComponent<MeshCollider>();
    const auto* const loft = GetComponent<Loft>();
    if (collider && loft)
        collider->m_mesh = loft->m_mesh;
}
