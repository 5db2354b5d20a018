/*
 * Builds a mesh over the rectangle around the object, without the closed places, and gives it to a
 * NavMeshSource that it adds there. The patches are read once in Awake.
 */
#include "presentation/ground/WalkableGround.h"

#include "engine/navigation/NavMeshSource.h"
#include "presentation/ground/GroundMesh.h"
#include "presentation/ground/GroundPatch.h"

#include <algorithm>
#include <ranges>

void WalkableGround::Awake()
{
    const auto patches = Owner().GetComponentsInChildren<GroundPatch>();
    const glm::vec2 middle(Owner().Position().x, Owner().Position().z);
    const auto isOpen = [&](const glm::vec2& p_place)
    {
        // Searches from the last patch to the first, so a later road wins over an earlier river. A
        // place without a patch is open.
        const auto top =
            std::ranges::find_if(patches | std::views::reverse, [&](const auto& p_each) { return p_each->Contains(middle + p_place); });
        return top == patches.rend() || !(*top)->m_isClosed;
    };
    auto& source = Owner().AddComponent<NavMeshSource>();
    source.m_shape = NavMeshShape::Mesh;
    source.m_mesh = MakeGroundMesh(m_size * -0.5f, m_size * 0.5f, m_cell, isOpen);
}
