/*
 * Steps that play a MaterialAnimation on scene objects, and the two functions that do the
 * painting. Each step works out the objects to paint, packs them with the colour options into a
 * MaterialTarget and calls Start, which swaps the materials and hands the target to the animation
 * component. That component sits on a single object, even when the target lists a whole group.
 * SwapMaterial and AnimMaterial keep no state of their own, and take everything from the target
 * and the animation.
 */
#include "sequence/library/scene/ActionSystemMaterial.h"

#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "engine/render/renderer/MeshRenderer.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "presentation/look/ColorTeam.h"
#include "presentation/look/MaterialAnimation.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/motion/AnimateMaterial.h"

namespace
{
using AnimatedObject = ::AnimateMaterial; // the library's function has the same name

template <class F>
void ForEachRenderer(const SceneObject& p_object, bool p_skinnedMesh, bool p_inactive, F p_act)
{
    if (p_skinnedMesh)
        for (const auto& renderer : p_object.GetComponentsInChildren<ModelRenderer>(p_inactive))
            p_act(*renderer);
    else
        for (const auto& renderer : p_object.GetComponentsInChildren<MeshRenderer>())
            p_act(*renderer);
}

void Swap(Renderer& p_renderer, const MaterialSwap& p_swap)
{
    // The two halves are independent, and an empty swap changes nothing. A sorting order counts
    // only together with a layer name: with an empty name, m_sortingOrder is ignored.
    if (p_swap.m_material)
        p_renderer.SetMaterial(p_swap.m_material);
    if (!p_swap.m_sortingLayerName.empty())
    {
        p_renderer.m_sortingLayer = p_swap.m_sortingLayerName;
        p_renderer.m_sortingOrder = p_swap.m_sortingOrder;
    }
}

std::vector<Ref<SceneObject>> PlacesOf(const Unit& p_unit, bool p_wholeGroup)
{
    // A unit without a group stands for itself, even when the whole group is asked for.
    if (!p_wholeGroup || !p_unit.m_group)
        return {p_unit.m_transform};
    std::vector<Ref<SceneObject>> places;
    for (const auto& each : p_unit.m_group->m_units)
        if (each)
            places.push_back(each->m_transform);
    return places;
}

/// The animation that runs on the object; null when there is none.
AnimatedObject* FindRunning(const SceneObject& p_object)
{
    // The component can be there without an animation, so its presence alone doesn't mean that one
    // runs.
    auto* const running = p_object.GetComponent<AnimatedObject>();
    return running && running->m_animation ? running : nullptr;
}
} // namespace

void ActionSystemMaterial::AnimateMaterial(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation, bool p_onGroup,
                                           bool p_setArmyColor)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    SceneObject* const object = Script::OwnerPlace(p_sequence);
    if (!p_animation || !unit || !object)
        return;
    if (AnimatedObject* const running = FindRunning(*object))
    {
        // An equal priority also keeps the running animation: with 2 running, a new 2 is dropped
        // and a new 3 takes over. The check looks at the owner's object only, not at the other
        // units of the group.
        if (running->m_animation->m_priority >= p_animation->m_priority)
            return;
        // Must come before Start, so that whatever ending the old animation does to the look can't
        // cover the new start materials.
        running->ForceEnd();
    }
    // The fields not named here keep their defaults: ModelRenderers are painted, and
    // m_setArmyColor uses the side's own colour.
    Start(*object, p_animation, {.m_transforms = PlacesOf(*unit, p_onGroup), .m_setArmyColor = p_setArmyColor, .m_newColor = {}});
}

void ActionSystemMaterial::AnimateMaterialGeneric(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation,
                                                  bool p_setArmyColor, bool p_defineArmyColor, const Color& p_newColor, bool p_skinnedMesh)
{
    SceneObject* const object = Script::OwnerPlace(p_sequence);
    if (!p_animation || !object)
        return;
    AnimatedObject* const running = FindRunning(*object);
    // Unlike in AnimateMaterial, the priorities don't decide whether the new animation starts,
    // only whether the running one is ended by ForceEnd first.
    if (running && running->m_animation->m_priority < p_animation->m_priority)
        running->ForceEnd();
    // These values are matched by position with the fields of MaterialTarget. Two of its bools
    // swapped there would still compile, and change the meaning here and in
    // AnimateMaterialVariableGeneric.
    Start(*object, p_animation, {{*object}, p_skinnedMesh, p_setArmyColor, p_defineArmyColor, p_newColor});
}

void ActionSystemMaterial::AnimateMaterialVariableGeneric(Sequence& p_sequence, const std::shared_ptr<MaterialAnimation>& p_animation,
                                                          const std::string& p_variableName, bool p_setArmyColor, bool p_defineArmyColor,
                                                          const Color& p_newColor, bool p_skinnedMesh)
{
    if (!p_animation || p_variableName.empty())
        return;
    const Value& shown = Script::Entry(*p_sequence.m_context, p_variableName);
    // An object with an agent is shown through the agent's transform; without an agent, the value
    // must itself be a SceneObject. If the agent's transform is gone, nothing is played.
    // Priorities are not compared on this path.
    const auto agent = SequenceSystem::Agent(shown.As<Object>());
    if (const auto object = agent ? agent->m_transform.Lock() : shown.As<SceneObject>())
        Start(*object, p_animation, {{object}, p_skinnedMesh, p_setArmyColor, p_defineArmyColor, p_newColor});
}

void ActionSystemMaterial::SwapMaterial(const MaterialTarget& p_target, const MaterialSwap& p_material)
{
    for (const auto& transform : p_target.m_transforms)
    {
        if (!transform)
            continue;
        // Inactive ModelRenderers are included, so that parts switched on later already have the
        // new material.
        ForEachRenderer(*transform, p_target.m_skinnedMesh, true, [&](Renderer& p_renderer) { Swap(p_renderer, p_material); });
        if (!p_target.m_setArmyColor)
            continue;
        // Painted after the swap, since a new material doesn't carry the side's colour yet.
        for (const auto& painter : transform->GetComponentsInChildren<ColorTeam>())
        {
            // The colour has to be stored before UpdateDisplay is called to show it.
            if (p_target.m_defineArmyColor)
                painter->m_customColor = p_target.m_newColor;
            painter->UpdateDisplay(false, p_target.m_defineArmyColor);
        }
    }
}

void ActionSystemMaterial::AnimMaterial(const MaterialTarget& p_target, MaterialAnimation& p_animation, float p_time)
{
    // Share of the animation that has passed: 0.5 seconds of 2 give 0.25. An animation without
    // length shows its end state, which also avoids a division by zero. The result isn't limited
    // to 1: 3 seconds of 2 give 1.5.
    const float progress = p_animation.m_time > 0 ? p_time / p_animation.m_time : 1;
    const auto show = [&](Renderer& p_renderer)
    {
        Material& material = p_renderer.OwnMaterial();
        for (auto& color : p_animation.m_animatedColors)
            material.SetColor(color.m_name, color.AnimatedColor(progress));
        for (const auto& number : p_animation.m_animatedFloats)
            material.SetFloat(number.m_name, number.m_value.Evaluate(progress));
    };
    // References that have become null since the target was built are skipped, so the rest of a
    // group is still painted.
    for (const auto& transform : p_target.m_transforms)
        if (transform)
            ForEachRenderer(*transform, p_target.m_skinnedMesh, false, show);
}

void ActionSystemMaterial::Start(SceneObject& p_object, const std::shared_ptr<MaterialAnimation>& p_animation, MaterialTarget p_target)
{
    // Swaps first, while p_target is still whole; it is moved into the component afterwards. The
    // callers have made sure that p_animation isn't null.
    SwapMaterial(p_target, p_animation->m_swapAtStart);
    // An existing component is reused, so repeated animations don't pile up components on the
    // object.
    auto* const component = p_object.GetComponent<AnimatedObject>();
    (component ? *component : p_object.AddComponent<AnimatedObject>()).StartWith(p_animation, std::move(p_target));
}
