/*
 * Flattens the tree of a canvas into a list of graphics in drawing order, and hashes such a tree
 * to detect changes. Visit goes down from the root and hands each child a copy of what surrounds
 * it: alpha, touch blocking, innermost mask and sorting order. The masks form chains through their
 * parent indices, so a graphic needs to store only one number. TreeFingerprint follows the same
 * rule for children: inactive and destroyed ones are skipped with all below them.
 */
#include "engine/ui/canvas/CanvasWalk.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/canvas/Mask.h"

#include <algorithm>
#include <unordered_map>

namespace
{
/// Casts only once for each class: casts of every component in every frame would cost more than the rest of the walk.
const UiComponent* AsUiComponent(const Component& p_component)
{
    static std::unordered_map<const Type*, bool> known;
    // A new entry starts as false, and the cast decides it once. This works because all objects of
    // one Type share the same C++ class.
    const auto [found, isNew] = known.try_emplace(&p_component.GetType());
    if (isNew)
        found->second = dynamic_cast<const UiComponent*>(&p_component) != nullptr;
    return found->second ? static_cast<const UiComponent*>(&p_component) : nullptr;
}
} // namespace

CanvasWalk::CanvasWalk(const Canvas& p_canvas)
{
    Visit(p_canvas.Owner(), {}, true);
    // The sort is stable, so graphics of equal order stay in tree order: orders 0, 5, 0, -1 become
    // -1, 0, 0, 5.
    if (std::ranges::any_of(m_graphics, [](const VisibleGraphic& p_each) { return p_each.m_order != 0; }))
        std::ranges::stable_sort(m_graphics, {}, &VisibleGraphic::m_order);
}

void CanvasWalk::Visit(const SceneObject& p_object, VisibleGraphic p_around, bool p_isRoot)
{
    // Stored only after all components are read, so a group or mask later in the list still counts
    // for it. With several graphics on one object, the last one wins.
    Graphic* graphic = nullptr;
    for (const auto& component : p_object.Components())
    {
        if (!component->IsRunning() || !AsUiComponent(*component))
            continue;
        if (auto* const found = dynamic_cast<Graphic*>(component.get()))
            graphic = found;
        else if (const auto* const group = dynamic_cast<const CanvasGroup*>(component.get()))
        {
            // Nested groups multiply: 0.5 inside 0.5 gives 0.25. Once a group lets touches
            // through, no inner group can block them again.
            p_around.m_alpha *= group->m_alpha;
            p_around.m_blocksTouches = p_around.m_blocksTouches && group->m_blocksTouches;
        }
        else if (const auto* const mask = dynamic_cast<const Mask*>(component.get()))
        {
            Rect rect = mask->GetRect().LocalRect();
            rect.m_min += glm::vec2(mask->m_padding.m_left, mask->m_padding.m_bottom);
            rect.m_size -= glm::vec2(mask->m_padding.Horizontal(), mask->m_padding.Vertical());
            // The link must take the old mask as its parent before m_mask changes. A first mask
            // gets index 0 and parent -1, one inside it index 1 and parent 0.
            m_masks.push_back({rect, &p_object, p_around.m_mask});
            p_around.m_mask = static_cast<int>(m_masks.size()) - 1;
        }
        else if (const auto* const canvas = dynamic_cast<const Canvas*>(component.get());
                 canvas && !p_isRoot && canvas->m_sortingOrder != 0)
            p_around.m_order = canvas->m_sortingOrder;
    }
    if (graphic)
    {
        p_around.m_graphic = graphic;
        // Added before the children, so that they are drawn over it.
        m_graphics.push_back(p_around);
    }
    for (std::size_t i = 0; i < p_object.ChildCount(); ++i)
        if (const SceneObject& child = p_object.ChildAt(i); child.IsActiveSelf() && !child.IsDestroyed())
            Visit(child, p_around, false);
}

std::uint64_t TreeFingerprint(const SceneObject& p_object)
{
    std::uint64_t hash = 0;
    // The address of the Type tells apart classes whose own hashes are equal. It makes the result
    // valid only within one run of the program.
    for (const auto& component : p_object.Components())
        if (const UiComponent* const part = AsUiComponent(*component); part && part->IsEnabled() && !part->IsDestroyed())
            Fingerprints::Mix(hash, part->Fingerprint() ^ reinterpret_cast<std::uintptr_t>(&part->GetType()));
    for (std::size_t i = 0; i < p_object.ChildCount(); ++i)
        if (const SceneObject& child = p_object.ChildAt(i); child.IsActiveSelf() && !child.IsDestroyed())
        {
            Fingerprints::Mix(hash, HashAll(child.LocalPosition(), child.LocalRotation(), child.LocalScale()));
            Fingerprints::Mix(hash, TreeFingerprint(child));
        }
    return hash;
}
