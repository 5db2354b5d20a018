/*
 * Changes the look of units and other scene objects for a running sequence: their direction,
 * effect origins, trails, flash colour, slots, bodies, animators and scale. The functions keep no
 * state between calls. Each finds its subjects through the sequence, as the owner, the targets or
 * entries of a context, and then writes straight to renderers, materials or objects. Missing parts
 * are often skipped silently, while some elements of the wrong kind raise a script error.
 */
#include "sequence/library/scene/VisualMethods.h"

#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitTargeting.h"
#include "engine/animation/Animator.h"
#include "engine/object/World.h"
#include "engine/render/renderer/ModelRenderer.h"
#include "engine/render/renderer/TrailRenderer.h"
#include "presentation/effect/FxSlot.h"
#include "presentation/look/MPC.h"
#include "presentation/look/MeshSwap.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/motion/AnimatorSwap.h"
#include "session/User.h"

namespace
{
// Turns an empty pointer, such as the one for an element that is no unit, into a script error. The
// reference doesn't share ownership, so something else must keep the unit alive while it is used.
Unit& NeedUnit(const std::shared_ptr<Unit>& p_unit)
{
    if (!p_unit)
        throw ScriptError("works on units only");
    return *p_unit;
}

/// Calls p_act for the scene objects of the owner or of "@targets", which must be units.
template <class F>
void ForEachUnitObject(const Sequence& p_sequence, bool p_onSelf, F p_act)
{
    // A unit without m_transform is skipped, but an element that is no unit throws in the middle
    // of the loop, when the objects before it have already been changed.
    for (const Value& element : p_sequence.GetElements(p_onSelf ? SequenceSystem::kSelf : SequenceSystem::kTargets, {}, false))
        if (const auto object = NeedUnit(element.As<Unit>()).m_transform)
            p_act(*object);
}

// --- Origins of effects; (0, 0, 0) when there is none ---

glm::vec3 HeadOf(const Unit* p_unit)
{
    const SceneObject* const head = p_unit ? FxSlot::FindSlot(p_unit->m_transform.Get(), FxSlotName::Head) : nullptr;
    return head ? head->Position() : glm::vec3(0);
}

glm::vec3 CentroidOf(const SquadGroup* p_group)
{
    return p_group && p_group->m_move ? p_group->m_move->Centroid() : glm::vec3(0);
}

glm::vec3 SharedPosition(const std::string& p_sharedContext, const std::string& p_positionName, const Sequence& p_sequence)
{
    return Script::FindPosition(Script::Context(p_sequence, p_sharedContext), p_positionName).value_or(glm::vec3(0));
}

// Yields (0, 0, 0) when the choice leads nowhere, for example without a target; SetEffectOrigin
// then falls back to the group's centre. For a unit without a group, MyHero and MyGroup both give
// its own head.
glm::vec3 OriginFor(const Unit& p_unit, TargetChoice p_choice)
{
    const SquadGroup* const group = p_unit.m_group.Get();
    const std::shared_ptr<Unit> target = p_unit.m_targeting ? p_unit.m_targeting->UnitTargeted() : nullptr;
    switch (p_choice)
    {
    case TargetChoice::Me:
        return HeadOf(&p_unit);
    case TargetChoice::MyHero:
        // A group whose m_hero is empty gives (0, 0, 0), not the unit's own head, which is used
        // only without a group.
        return HeadOf(group ? group->m_hero.Get() : &p_unit);
    case TargetChoice::MyGroup:
        return group ? CentroidOf(group) : HeadOf(&p_unit);
    case TargetChoice::MyTargetedUnit:
        return HeadOf(target.get());
    case TargetChoice::MyTargetedGroup:
        return target ? CentroidOf(target->m_group.Get()) : glm::vec3(0);
    default:
        return glm::vec3(0);
    }
}
} // namespace

void VisualMethods::LookAtObject(Sequence& p_sequence, const std::string& p_object, const std::string& p_target, FxSlotName p_slotName)
{
    const auto object = Script::PlaceOf(p_sequence.GetElement(p_object));
    if (!object)
        return;
    const auto target = Script::PlaceOf(p_sequence.GetElement(p_target));
    if (!target)
        Script::Fail("something that has a place", p_target);
    // Without this slot on the target, the object keeps its rotation.
    if (const SceneObject* const slot = FxSlot::FindSlot(target.get(), p_slotName))
        object->SetRotation(LookRotation(slot->Position() - object->Position()));
}

void VisualMethods::SetEffectOrigin(Sequence& p_sequence, const std::string& propertyName, TargetChoice p_targetChoice,
                                    const std::string& p_sharedContext, const std::string& p_positionName)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    if (!unit || !unit->m_transform)
        return;
    glm::vec3 origin = p_targetChoice == TargetChoice::Custom ? SharedPosition(p_sharedContext, p_positionName, p_sequence)
                                                              : OriginFor(*unit, p_targetChoice);
    // Zero stands for "no origin" here, so a position of exactly (0, 0, 0) is replaced too. If the
    // unit has no group either, zero is what the materials get.
    if (origin == glm::vec3(0))
        origin = CentroidOf(unit->m_group.Get());
    for (const auto& renderer : unit->m_transform->GetComponentsInChildren<ModelRenderer>())
        renderer->OwnMaterial().SetVector(propertyName, glm::vec4(origin, 1));
}

void VisualMethods::EnableTrail(Sequence& p_sequence, bool p_onSelf, bool p_enable)
{
    ForEachUnitObject(p_sequence, p_onSelf,
                      [&](const SceneObject& p_object)
                      {
                          if (auto* const trail = p_object.GetComponentInChildren<TrailRenderer>())
                              trail->m_emitting = p_enable;
                      });
}

void VisualMethods::ChangeColor(Sequence& p_sequence, float p_newColor, bool p_onSelf)
{
    ForEachUnitObject(p_sequence, p_onSelf,
                      [&](const SceneObject& p_object)
                      {
                          // The one number fills all four components: 0.5 writes (0.5, 0.5, 0.5,
                          // 0.5). Only one body per unit is coloured, while SetEffectOrigin writes
                          // to each one it finds.
                          if (auto* const body = p_object.GetComponentInChildren<ModelRenderer>())
                              body->OwnMaterial().SetVector(MPC::Instance().COLOR_FLASH_COLOR, glm::vec4(p_newColor));
                      });
}

void VisualMethods::EnableSlot(Sequence& p_sequence, const std::string& p_slotOwner, FxSlotName p_slotName, bool p_enable)
{
    for (const Value& element : p_sequence.GetElements(p_slotOwner, {}, false))
        if (const auto agent = SequenceSystem::Agent(element.As<Object>()))
            if (SceneObject* const slot = FxSlot::FindSlot(agent->m_transform.Get(), p_slotName))
                slot->SetActive(p_enable);
}

void VisualMethods::DestroySceneObjectInSlot(Sequence& p_sequence, const std::string& p_unitName, FxSlotName p_slotName,
                                             const std::string& p_sceneObjectName, float p_delay)
{
    if (!p_sequence.Agent() || !p_sequence.m_context->Has(p_unitName))
        return;
    // A missing entry has ended the call quietly above, but an entry that is there and is no unit
    // throws.
    const Unit& unit = NeedUnit(Script::Entry(*p_sequence.m_context, p_unitName).As<Unit>());
    SceneObject* const slot = FxSlot::FindSlot(unit.m_transform.Get(), p_slotName);
    SceneObject* const held = slot ? slot->Find(p_sceneObjectName) : nullptr;
    if (!held)
        throw ScriptError("finds no \"" + p_sceneObjectName + "\" there");
    Destroy(held, p_delay);
}

void VisualMethods::SwapMeshData(Sequence& p_sequence, const std::shared_ptr<MeshSwap>& p_mesh)
{
    // Runs before the other checks, so an owner that is no unit throws even when p_mesh is empty.
    const Unit& unit = NeedUnit(Script::OwnerUnit(p_sequence));
    const SceneObject* const object = Script::OwnerPlace(p_sequence);
    if (auto* const body = object && p_mesh ? object->GetComponentInChildren<ModelRenderer>() : nullptr)
        body->m_model = unit.m_team == User::Team() ? p_mesh->m_mesh : p_mesh->m_mesh_opp;
}

void VisualMethods::SwapAnimatorController(Sequence& p_sequence, const std::shared_ptr<AnimatorSwap>& p_newController)
{
    const auto unit = Script::OwnerUnit(p_sequence);
    const auto agent = p_sequence.Agent();
    // The flag is read once, now: a unit that mounts later keeps this controller until something
    // sets another.
    if (unit && agent && agent->m_animator && p_newController)
        agent->m_animator->SetController(unit->HasFlag(UnitFlag::Mounted) ? p_newController->m_mountedController
                                                                          : p_newController->m_onFootController);
}

void VisualMethods::ToggleSkinnedMeshRenderer(Sequence& p_sequence, int p_index, int p_exclude)
{
    const SceneObject* const object = Script::OwnerPlace(p_sequence);
    if (!object)
        return;
    int index = 0;
    for (const auto& body : object->GetComponentsInChildren<ModelRenderer>(true))
    {
        // The index counts the excluded body too, so the numbers don't shift. With three bodies,
        // p_index 1 and p_exclude 2, body 0 is hidden, 1 is shown and 2 is left alone. A p_index
        // out of range hides all but the excluded one. If both numbers are equal, that body keeps
        // its state.
        if (p_exclude < 0 || index != p_exclude)
            body->SetEnabled(index == p_index);
        ++index;
    }
}

void VisualMethods::ResizeObject(Sequence& p_sequence, const std::string& p_targetGroup, float p_newScale)
{
    for (const Value& element : Script::AgentGroup(p_sequence, p_targetGroup))
    {
        const auto object = element.As<SceneObject>();
        // Fail must not return, as object is used right after it. Objects earlier in the group
        // have been resized by then.
        if (!object)
            Script::Fail("scene objects", p_targetGroup);
        // Replaces the scale on all three axes instead of multiplying it: two calls with 2 leave
        // 2, not 4.
        object->SetLocalScale(glm::vec3(p_newScale));
    }
}
