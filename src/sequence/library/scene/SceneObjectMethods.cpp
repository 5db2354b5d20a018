/*
 * Steps that make, inspect and destroy scene objects. The sequence's context is the exchange
 * between them: positions, rotations, parents and paths are read from it by key, and new objects
 * or measured values are written back for later steps. An empty key usually means that an option
 * isn't used. Some steps end quietly when their input is missing, while a value of the wrong type
 * is mostly reported as a script error.
 */
#include "sequence/library/scene/SceneObjectMethods.h"

#include "engine/animation/Animator.h"
#include "engine/object/FieldCodec.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "engine/ui/RectTransform.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "sequence/motion/NavMeshPathFollower.h"

namespace
{
/// The value's scene object, or for a component the object it is on; null for anything else.
SceneObject* ObjectOf(const Value& p_value)
{
    if (const auto object = p_value.As<SceneObject>())
        return object.get();
    const auto component = p_value.As<Component>();
    return component ? &component->Owner() : nullptr;
}

// Treats an empty key like an absent one, so optional parameters need a single test.
bool HasKey(const Dictionary& p_context, const std::string& p_key)
{
    return !p_key.empty() && p_context.Has(p_key);
}

// Rotations are kept in the context as x, y, z, w. Rotation reads the same order back, so the two
// must change together.
Value RotationValue(const glm::quat& p_rotation)
{
    return glm::vec4(p_rotation.x, p_rotation.y, p_rotation.z, p_rotation.w);
}

glm::quat Rotation(const Dictionary& p_context, const std::string& p_key)
{
    const auto* const numbers = Script::Entry(p_context, p_key).TryGet<glm::vec4>();
    if (!numbers)
        Script::Fail("a rotation", p_key);
    // The constructor of glm::quat takes w first, but the vector holds it last: the stored (0, 0,
    // 0, 1) becomes {1, 0, 0, 0}, which is no rotation.
    return {numbers->w, numbers->x, numbers->y, numbers->z};
}

void DestroyAll(const Dictionary& p_context, const std::string& p_groupName, float p_delay)
{
    if (p_context.Has(p_groupName))
        for (const Value& each : Value::List(*Script::List(p_context, p_groupName)))
            if (const auto object = each.As<Object>(); dynamic_cast<SceneObject*>(object.get()) || dynamic_cast<Component*>(object.get()))
                Destroy(object.get(), p_delay);
}

/// Reads the path under the key, which holds one position or a list.
std::vector<glm::vec3> PathFrom(const Dictionary& p_context, const std::string& p_key)
{
    const Value& path = Script::Entry(p_context, p_key);
    std::vector<glm::vec3> points;
    // A single position is treated as a list of one, so the follower gets a path of one point.
    for (const Value& point : path.IsList() ? path.Items() : Value::List{path})
    {
        const auto* const position = point.TryGet<glm::vec3>();
        if (!position)
            Script::Fail("positions", p_key);
        points.push_back(*position);
    }
    return points;
}
} // namespace

// --- Making ---

void SceneObjectMethods::InstantiateTemplate(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template,
                                             const std::string& p_positionKey, const std::string& p_rotationKey,
                                             const std::string& p_childOf, const std::string& p_saveKey)
{
    const std::shared_ptr<Dictionary> context = p_sequence.m_context;
    if (!p_template)
        throw ScriptError("needs a template");
    const glm::vec3 position = HasKey(*context, p_positionKey) ? Script::Position(*context, p_positionKey) : glm::vec3(0);
    // Stays empty without a key, because a missing rotation means different things with and
    // without a parent. Position and rotation are read before Instantiate, so a rotation of the
    // wrong type fails before an object is made.
    std::optional<glm::quat> rotation;
    if (HasKey(*context, p_rotationKey))
        rotation = Rotation(*context, p_rotationKey);

    SceneObject& instance = Instantiate(*p_template);
    // An entry that is neither a scene object nor a component gives no parent, and the instance is
    // then placed in the world.
    if (SceneObject* const parent = p_childOf.empty() ? nullptr : ObjectOf(Script::Entry(*context, p_childOf)))
    {
        // Under a parent, the position and rotation are local: (0, 2, 0) is two units along the
        // parent's own y axis. Without a rotation the instance is aligned with its parent.
        instance.SetParent(parent, false);
        instance.SetLocalPosition(position);
        instance.SetLocalRotation(rotation.value_or(glm::quat(1, 0, 0, 0)));
    }
    else
    {
        instance.SetPosition(position);
        // Without a parent and a rotation, the instance keeps the one it was made with.
        if (rotation)
            instance.SetRotation(*rotation);
    }
    if (!p_saveKey.empty())
        context->Set(p_saveKey, Share(instance));
}

void SceneObjectMethods::InstantiateTemplateVariable(Sequence& p_sequence, const std::string& p_templateVariable,
                                                     const std::string& p_positionKey, const std::string& p_rotationKey,
                                                     const std::string& p_childOf, const std::string& p_saveKey)
{
    const Value* const original = p_sequence.m_context->Find(p_templateVariable);
    // A missing entry or one of another type makes nothing, whereas InstantiateTemplate throws
    // when it is given no template.
    if (const auto object = original ? original->As<SceneObject>() : nullptr)
        InstantiateTemplate(p_sequence, object, p_positionKey, p_rotationKey, p_childOf, p_saveKey);
}

void SceneObjectMethods::InstantiateUI(Sequence& p_sequence, const std::shared_ptr<SceneObject>& p_template, const std::string& p_pos,
                                       const std::shared_ptr<SequenceData>& p_sequenceData)
{
    const std::shared_ptr<Dictionary> context = p_sequence.m_context;
    if (!p_template || !context->Has(p_pos))
        return;
    SceneObject& instance = Instantiate(*p_template);
    const auto* const position = Script::Entry(*context, p_pos).TryGet<glm::vec2>();
    if (!position)
        Script::Fail("a point of the screen", p_pos);
    auto* const rect = instance.GetComponent<RectTransform>();
    if (!rect)
        throw ScriptError("needs a template for the screen");
    rect->SetAnchoredPosition(*position);
    // Started only once the instance is in place. It shares this sequence's context, so both see
    // each other's values.
    if (p_sequenceData)
        SequenceSystem::PlaySequence(p_sequenceData, context, instance, instance, nullptr);
}

void SceneObjectMethods::CreateNavMeshPathFollower(Sequence& p_sequence, const std::string& p_pathKey, float p_speed,
                                                   bool p_agentUpdateRotation, const std::string& p_saveObjectKey,
                                                   float p_notifyDistanceProgress, const std::string& p_notifyProgress,
                                                   const std::string& p_notifyAtEnd, const std::string& p_notifyObject,
                                                   const std::shared_ptr<SequenceData>& p_sequenceFollower,
                                                   const std::string& p_copyContextValue)
{
    const std::shared_ptr<Dictionary> context = p_sequence.m_context;
    // Tested first, so that no follower is made without a path.
    if (!context->Has(p_pathKey))
        return;
    SceneObject& object = SceneObject::Create("NavMeshPathFollower");
    auto& follower = object.AddComponent<NavMeshPathFollower>();
    // Bound before the follower's own sequence is played on it below.
    SequenceSystem::Bind(follower, object, nullptr);
    // Saved before the copy below, so p_copyContextValue may name this same key and hand the
    // follower to its own sequence.
    context->Set(p_saveObjectKey, Share(follower));
    // Without a name, the notifications go to the entry under kSelf.
    follower.m_notifySequenceObject = p_sequence.GetElement(p_notifyObject.empty() ? SequenceSystem::kSelf : p_notifyObject).As<Object>();
    SequenceSystem::Bind(follower.m_notifySequenceObject, object, nullptr); // no effect when it already has an agent
    if (p_sequenceFollower)
    {
        // The follower's sequence gets a fresh context with at most one value copied in. Keys that
        // it sets there don't appear in this sequence's context.
        const auto own = std::make_shared<Dictionary>();
        if (HasKey(*context, p_copyContextValue))
            own->Set(p_copyContextValue, (*context)[p_copyContextValue]);
        SequenceSystem::PlaySequence(p_sequenceFollower, follower, own);
    }

    follower.m_waypoints = PathFrom(*context, p_pathKey);
    follower.m_speed = p_speed;
    follower.m_agentUpdateRotation = p_agentUpdateRotation;
    follower.m_notifyProgressDistance = p_notifyDistanceProgress;
    follower.m_notifyProgress = p_notifyProgress;
    follower.m_notifyAtEnd = p_notifyAtEnd;
    // Not left to the caller: each follower made here is set to be destroyed at the end of its
    // path.
    follower.m_destroyAtEnd = true;
    // Comes last, when the path, the speed and the notifications are in place.
    follower.Load();
}

void SceneObjectMethods::GetObjectTransformInfo(Sequence& p_sequence, const std::string& p_objectKey, const std::string& p_savePositionKey,
                                                const std::string& p_saveRotationKey, const std::string& p_saveScaleKey)
{
    Dictionary& context = *p_sequence.m_context;
    // A copy, since a save key may equal p_objectKey. Writing the position would then replace the
    // entry while the object is still needed for the rotation and scale.
    const Value value = Script::Entry(context, p_objectKey);
    const SceneObject* const object = ObjectOf(value);
    if (!object)
    {
        const auto other = value.As<Object>();
        // Only logged, so the sequence goes on, but none of the save keys is written.
        Log::Error("\"{}\" is no scene object or component but {}", p_objectKey, other ? Script::NameOf(other.get()) : value.ToText());
        return;
    }
    if (!p_savePositionKey.empty())
        context.Set(p_savePositionKey, object->Position());
    // Saved in the form that Rotation reads, so this key can serve as p_rotationKey of
    // InstantiateTemplate.
    if (!p_saveRotationKey.empty())
        context.Set(p_saveRotationKey, RotationValue(object->Rotation()));
    if (!p_saveScaleKey.empty())
        context.Set(p_saveScaleKey, object->WorldScale());
}

// --- Destroying ---

void SceneObjectMethods::DestroyAgent(Sequence& p_sequence, float p_delay)
{
    if (const auto agent = p_sequence.Agent())
        Destroy(agent->m_transform.Get(), p_delay);
}

void SceneObjectMethods::DestroySceneObject(const std::string& p_sceneObjectName, float p_delay)
{
    // Searches the current world by name, so it needs neither a sequence nor a context entry.
    Destroy(World::Current().Find(p_sceneObjectName), p_delay);
}

void SceneObjectMethods::DestroyGroupSceneObject(Sequence& p_sequence, const std::string& p_groupName, float p_delay)
{
    DestroyAll(*p_sequence.m_context, p_groupName, p_delay);
}

void SceneObjectMethods::DestroyGroupSceneObjectFromAgentContext(Sequence& p_sequence, const std::string& p_groupName, float p_delay)
{
    // Looks the group up in the agent's context, not the sequence's own, which may be a different
    // dictionary.
    if (const auto agent = p_sequence.Agent())
        DestroyAll(*agent->m_context, p_groupName, p_delay);
}

void SceneObjectMethods::DestroyContextSceneObject(Sequence& p_sequence, const std::string& p_sceneObjectKey, float p_delay)
{
    // An empty or unknown key ends the step before any elements are looked up. Elements are taken
    // as SceneObject only; unlike in DestroyAll, components are not handled.
    if (HasKey(*p_sequence.m_context, p_sceneObjectKey))
        for (const Value& element : p_sequence.GetElements(p_sceneObjectKey, {}, false))
            Destroy(element.As<SceneObject>().get(), p_delay);
}
