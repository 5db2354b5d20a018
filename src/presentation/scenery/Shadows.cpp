/*
 * Places flat shadows: one follows a chest in every LateUpdate, the other is set once in Awake.
 */
#include "presentation/scenery/Shadows.h"

#include "engine/render/renderer/MeshRenderer.h"
#include "presentation/effect/FxSlot.h"

#include <cmath>

namespace
{
constexpr float kRestHeight = 1.65f; ///< metres; with the chest at this height, the shadow has no length
constexpr glm::vec3 kAside(0.9f, 0.05f, -0.3f);
constexpr float kOrderPerMetre = 1.5f;
} // namespace

void CharacterShadow::Start()
{
    _chest = FxSlot::FindSlot(m_unitObject.Get(), FxSlotName::Chest);
    // The x scale is the measure for the length, since LateUpdate never changes it.
    _baseScale = Owner().LocalScale().x;
}

void CharacterShadow::LateUpdate()
{
    if (!_chest)
        return;
    const glm::vec3 chest = _chest->Position(), scale = Owner().LocalScale();
    Owner().SetPosition({chest.x, 0, chest.z});
    // Computed from _baseScale, not from the current y, so it can't build up. A chest at 2.15 or
    // 1.15 gives half of _baseScale.
    Owner().SetLocalScale({scale.x, _baseScale * std::abs(chest.y - kRestHeight), scale.z});
}

void PositionShadow::Awake()
{
    const SceneObject* const parent = Owner().Parent();
    const glm::vec3 place = (parent ? parent->Position() : glm::vec3(0)) + kAside;
    Owner().SetPosition(place);
    if (auto* const renderer = GetComponent<MeshRenderer>())
        renderer->m_sortingOrder = static_cast<int>(place.y * kOrderPerMetre);
}
