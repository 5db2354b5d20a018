/*
 * Turns a step into a live effect. AddFx goes straight to InstantiateFX or, with a delay, first
 * through a routine on one object that is kept across scenes. InstantiateFX finds the origin,
 * takes an object from the pool, places and adjusts it, and starts its own sequence. It then
 * finishes the step at once for effects that stay where they are, or works out destinations for
 * FxBehaviour, which finishes it on arrival. Both the sequence and the finished step may end the
 * effect, so it is tested again after each.
 */
#include "presentation/effect/FxSystem.h"

#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "core/event/Notification.h"
#include "core/event/NotificationSystem.h"
#include "core/pool/PoolSystem.h"
#include "engine/object/World.h"
#include "presentation/effect/FXAutoDestroy.h"
#include "presentation/effect/FxBehaviour.h"
#include "presentation/effect/FxSlot.h"
#include "presentation/effect/FxStep.h"
#include "presentation/effect/InstantiateFxEvent.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"

namespace Quorvel
{
namespace
{
Value First(const Value::List& p_list)
{
    return p_list.empty() ? Value() : p_list.front();
}

// Takes the first hero in the group of the owner's unit. When the owner is no unit, or has no
// group or no hero, the empty Value lets the effect appear unplaced.
Value HeroOf(const Value& p_owner)
{
    const auto unit = p_owner.As<Unit>();
    if (unit && unit->m_group)
        for (const Ref<Unit>& each : unit->m_group->m_units)
            if (each && each->m_unitData && each->m_unitData->m_isHero)
                return each.Lock();
    return {};
}

/// The object or place where the effect appears. An empty Value leaves it unplaced; std::nullopt cancels it.
std::optional<Value> OriginOf(const FxStep& p_step, const Sequence& p_sequence, const Value& p_source, const Value::List& p_targets)
{
    switch (p_step.m_origin)
    {
    case FxOrigin::None:
        break;
    case FxOrigin::Source:
        return p_source;
    case FxOrigin::Target:
        return First(p_targets);
    case FxOrigin::Position:
        if (!p_sequence.m_context->Has(p_step.m_positionOrigin))
            return std::nullopt;
        return (*p_sequence.m_context)[p_step.m_positionOrigin];
    case FxOrigin::Hero:
        // Only a missing agent cancels the effect; an agent without a hero doesn't.
        if (!p_sequence.Agent())
            return std::nullopt;
        return HeroOf(p_sequence.Owner());
    }
    return Value();
}

Value::List DestinationsOf(const FxStep& p_step, const Sequence& p_sequence, const Value& p_source, const Value::List& p_targets)
{
    switch (p_step.m_destination)
    {
    case FxDestination::Source:
        return {p_source};
    case FxDestination::Target:
        return p_targets;
    case FxDestination::Position:
        break;
    }
    // Without the key the effect gets no destination, so FxBehaviour has no arrival to wait for.
    if (!p_sequence.m_context->Has(p_step.m_positionDestination))
        return {};
    const Value& place = (*p_sequence.m_context)[p_step.m_positionDestination];
    // With Move and Thunder, FxStep::Run creates an effect for each element of a list, with the element as its target.
    return place.IsList() ? p_targets : Value::List{place};
}

/// Takes the effect from its pool, without the sequences, rotation and scale of an earlier use.
SceneObject& TakeFromPool(const FxStep& p_step)
{
    SceneObject& effect = PoolSystem::Spawn(*p_step.m_prefab);
    SequenceSystem::Remove(effect);
    // An earlier use may have turned the object in PlaceAt or in flight, and scaled it in Adjust,
    // so both values come from the template again.
    effect.SetLocalRotation(p_step.m_prefab->LocalRotation());
    effect.SetLocalScale(p_step.m_prefab->LocalScale());
    return effect;
}

void PlaceAt(SceneObject& p_effect, SceneObject& p_anchor, const FxStep& p_step)
{
    SceneObject* const slot = FxSlot::FindSlot(&p_anchor, p_step.m_slotOrigin);
    SceneObject& place = slot ? *slot : p_anchor;
    p_effect.SetPosition(place.Position());
    // This is the quaternion without rotation. It replaces the template's rotation from
    // TakeFromPool, which therefore lasts only for effects without an anchor.
    p_effect.SetRotation({1, 0, 0, 0});
    if (p_step.m_parentMode != FxParentMode::Parented)
        return;
    p_effect.SetParent(&place);
    p_effect.SetLocalPosition(glm::vec3(0));
    if (!p_step.m_resetRotation)
        return;
    p_effect.SetLocalRotation({1, 0, 0, 0});
    if (p_step.m_unparentAfterReset)
        p_effect.SetParent(nullptr);
}

void Adjust(SceneObject& p_effect, const FxStep& p_step)
{
    if (p_step.m_overwritePosition)
    {
        // Each axis is replaced on its own: an effect at (3, 1, 5) with only m_overwriteYPos set
        // and m_newYPos 0 goes to (3, 0, 5). Adjust runs after PlaceAt, so these values win over
        // the slot's position.
        const glm::vec3 place = p_effect.Position();
        p_effect.SetPosition({p_step.m_overwriteXPos ? p_step.m_newXPos : place.x, p_step.m_overwriteYPos ? p_step.m_newYPos : place.y,
                              p_step.m_overwriteZPos ? p_step.m_newZPos : place.z});
    }
    if (p_step.m_dynamicSize)
        p_effect.SetLocalScale(glm::vec3(p_step.m_size));
}

/// Adds the effect to the list by which sequences find it later, to move or end it.
void Collect(SceneObject& p_effect, const FxStep& p_step, const Sequence& p_sequence)
{
    if (p_step.m_createdGroup.empty())
        return;
    // Without an agent, or when the agent has no context, the list goes into the sequence's own
    // context.
    const auto agent = p_step.m_agentContext ? p_sequence.Agent() : nullptr;
    Dictionary& context = agent && agent->m_context ? *agent->m_context : *p_sequence.m_context;
    if (!context[p_step.m_createdGroup].IsList())
        context.Set(p_step.m_createdGroup, Value::NewListOf<SceneObject>());
    Value(context[p_step.m_createdGroup]).Add(Share(p_effect));
}
} // namespace

FxSystem& FxSystem::Instance()
{
    if (!m_instance)
    {
        SceneObject& object = SceneObject::Create("");
        World::Current().KeepAcrossScenes(object);
        m_instance = object.AddComponent<FxSystem>();
    }
    return *m_instance;
}

SceneObject* FxSystem::AnchorOf(const Value& p_element)
{
    const auto object = p_element.As<Object>();
    if (!object)
        return nullptr;
    // The agent's m_transform comes before the object itself. An object that has no such agent and
    // is no SceneObject gives null.
    const auto agent = SequenceSystem::Agent(object);
    return agent && agent->m_transform ? agent->m_transform.Get() : dynamic_cast<SceneObject*>(object.get());
}

void FxSystem::AddFx(const FxStep& p_fxData, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets, float p_delay)
{
    // The routine outlives this call, so it gets shared pointers to step and sequence, and takes
    // source and targets by value; references would dangle after its first wait.
    if (p_delay > 0)
        Instance().StartRoutine(Instance().DelayedInstantiateFx(Share(p_fxData), Share(p_sequence), p_source, p_targets, p_delay));
    else
        InstantiateFX(p_fxData, p_sequence, p_source, p_targets);
}

Routine FxSystem::DelayedInstantiateFx(std::shared_ptr<const FxStep> p_fxData, std::shared_ptr<Sequence> p_sequence, Value p_source,
                                       Value::List p_targets, float p_delay)
{
    const auto isThere = [&] { return !(p_fxData->m_origin == FxOrigin::Target ? First(p_targets) : p_source).IsNone(); };
    const bool wasThere = isThere();
    // A delay of 0.05 seconds with frames of 0.02 ends after the third frame, when the rest is
    // -0.01.
    while (p_delay >= 0)
    {
        co_await NextFrame();
        p_delay -= Clock::Current().DeltaTime();
    }
    // An effect at a source or target that vanished during the wait is dropped. If there was none
    // from the beginning, it goes ahead, as it would without a delay.
    const bool needsBody = p_fxData->m_origin == FxOrigin::Source || p_fxData->m_origin == FxOrigin::Target;
    if (!needsBody || !wasThere || isThere())
        InstantiateFX(*p_fxData, *p_sequence, p_source, p_targets);
}

void FxSystem::InstantiateFX(const FxStep& p_step, Sequence& p_sequence, const Value& p_source, const Value::List& p_targets)
{
    const std::optional<Value> origin = OriginOf(p_step, p_sequence, p_source, p_targets);
    // Returns before anything is taken from the pool.
    if (!origin || !p_step.m_prefab)
        return;

    // The sequence that is started below may end the effect at once.
    const Ref<SceneObject> effect = TakeFromPool(p_step);
    // Keeps the object in memory for the event at the end, even if the effect is ended before
    // that.
    const std::shared_ptr<SceneObject> held = effect.Lock();
    if (SceneObject* const anchor = p_step.m_origin == FxOrigin::Position ? nullptr : AnchorOf(*origin))
        PlaceAt(*effect, *anchor, p_step);
    else if (const auto* const place = origin->TryGet<glm::vec3>(); place && p_step.m_origin == FxOrigin::Position)
        effect->SetPosition(*place);
    Adjust(*effect, p_step);
    // Started after placing and scaling, so that the sequence finds the effect where it belongs
    // and can change it from there.
    if (p_step.m_playSequenceOnFx)
        SequenceSystem::PlaySequence(p_step.m_playSequenceOnFx, p_step.m_shareContext ? p_sequence.m_context : nullptr, effect, effect, {});

    if (!effect)
        return;
    // A pooled object has kept the component from its earlier use, so it is added only once.
    FxBehaviour* const present = effect->GetComponent<FxBehaviour>();
    const Ref<FxBehaviour> behaviour = present ? *present : effect->AddComponent<FxBehaviour>();
    // Decided anew for each use, and before Finish and Init, because the code that schedules the
    // end looks for this component.
    FXAutoDestroy::Set(*effect, p_step.m_autoDestroy || p_step.m_prefab->GetComponent<FXAutoDestroy>());
    Collect(*effect, p_step, p_sequence);

    Value::List destinations;
    if (p_step.m_parentMode == FxParentMode::World || p_step.m_parentMode == FxParentMode::Parented)
    {
        const bool hasHit = p_step.m_origin == FxOrigin::Target;
        // Only an effect that appeared on a target has something to report as hit.
        p_step.Finish(p_sequence, hasHit ? FxBehaviour::Hit(First(p_targets)) : nullptr);
        if (auto* const end = effect ? effect->GetComponent<FXAutoDestroy>() : nullptr; end && p_step.m_autoDestroy)
            end->ScheduleDestroy(p_step.m_delayDestroy);
    }
    else
        destinations = DestinationsOf(p_step, p_sequence, p_source, p_targets);
    // An effect that was ended or switched off meanwhile gets neither Init nor the event.
    if (!behaviour || !effect->IsActiveSelf())
        return;
    // The origin is passed as the source, so the path begins where the effect appeared, even if
    // that isn't the sequence's owner. For effects that stay in place, destinations is still
    // empty.
    behaviour->Init(Share(p_step), Share(p_sequence), *origin, destinations, p_step.m_parentMode);
    NotificationSystem::Publish(InstantiateFxEvent(*held, p_step, p_source));
}
} // namespace Quorvel
