/*
 * Builds a flat mesh of the cells of the ground's picture that lie in the patch, once in Awake. It
 * needs a GroundPatch beside it and a PaintedGround on its object or above; otherwise it does
 * nothing.
 */
#include "presentation/ground/PatchOverlay.h"

#include "presentation/ground/GroundMesh.h"
#include "presentation/ground/GroundPatch.h"
#include "presentation/ground/PaintedGround.h"

namespace
{
constexpr float kHeight = 0.02f; ///< metres above the ground, below what stands on it
constexpr float kCell = 1;
} // namespace

void PatchOverlay::Awake()
{
    const auto* const patch = GetComponent<GroundPatch>();
    const auto* const ground = Owner().GetComponentInParent<PaintedGround>();
    if (!patch || !ground)
        return;
    const glm::vec3 place = Owner().Position(), middle = ground->Owner().Position() - place;
    const glm::vec2 center(middle.x, middle.z), half = ground->m_size * 0.5f;
    // The mesh is relative to this object but the patch expects world coordinates, so the position
    // is added back.
    m_mesh = MakeGroundMesh(center - half, center + half, kCell,
                            [&](const glm::vec2& p_place) { return patch->Contains(p_place + glm::vec2(place.x, place.z), m_margin); });
    Owner().SetLocalPosition(Owner().LocalPosition() + glm::vec3(0, kHeight, 0));
}
