/*
 * Keeps an agent for each bound owner and routes plays, stops and events to it. Bind makes the
 * agent, PlaySequence adds sequences to it, and Update drives the live agents each frame and then
 * drops the dead ones. Agents stand in two containers that must agree: _agents holds their order,
 * and _byOwner finds them by the owner's identity. Delayed events wait in one list that a single
 * routine works off. The loaded assets and the shared values don't belong to the component and
 * outlast it.
 */
#include "sequence/engine/SequenceSystem.h"

#include "battle/unit/Unit.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/platform/Log.h"
#include "sequence/engine/DispatchNotification.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/Sequence.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceData.h"

#include <algorithm>
#include <iterator>
#include <set>

namespace
{
// PreloadSequences fills this once. Reset empties the shared values below, but not this list.
std::vector<SequenceSystem::Data> s_allSequences;
Dictionary s_sharedContext;
} // namespace

// --- The component ---

void SequenceSystem::Awake()
{
    // A second component leaves before it starts a routine, so the delayed events have one routine
    // only.
    if (s_instance && s_instance != this)
    {
        Destroy(this);
        return;
    }
    s_instance = this;
    World::Current().KeepAcrossScenes(Owner());
    StartRoutine(RaiseDelayed());
}

void SequenceSystem::Update()
{
    if (Input::KeyDown(Key::Space))
        LogAgents();
    // Steps may bind or remove agents, hence the copy. IsAlive is asked inside the loop because an
    // earlier agent's steps may have ended a later one.
    for (const auto& agent : std::vector(_agents))
        if (agent->IsAlive())
            agent->TriggerUpdate();
    RemoveDead();
}

void SequenceSystem::OnDestroy()
{
    RemoveAgents([](const auto&) { return true; });
}

void SequenceSystem::LogAgents() const
{
    Log::Info("unit ={} agent ={}", Unit::m_allUnits.size(), _agents.size());
    for (const auto& agent : _agents)
    {
        const auto owner = agent->Owner();
        Log::Info("owner:{} tr:{} count:{}{}", Script::NameOf(owner.get()), Script::NameOf(agent->m_transform.Get()),
                  agent->Sequences().size(), owner ? "" : " IS DEAD");
    }
}

/// Raises the delayed events of all sequences: one routine for all of them.
Routine SequenceSystem::RaiseDelayed()
{
    for (;;)
    {
        co_await NextFrame();
        const Clock& clock = Clock::Current();
        // Due events are first taken out and raised only afterwards: their steps may call
        // RaiseLater, which must not add to _delayed while erase_if walks it.
        std::vector<Delayed> due;
        std::erase_if(_delayed,
                      [&](Delayed& p_each)
                      {
                          // The frame that queued the event doesn't count towards its delay:
                          // queued in frame 10, it first loses time in frame 11.
                          if (p_each.m_sinceFrame == clock.FrameCount())
                              return false;
                          p_each.m_remaining -= clock.DeltaTime();
                          // Strictly below zero: an event with a delay of 0 becomes due in the
                          // first later frame that lasts longer than 0 seconds.
                          const bool isDue = p_each.m_remaining < 0;
                          if (isDue)
                              due.push_back(std::move(p_each));
                          return isDue;
                      });
        // The entry keeps its sequence alive while it waits. If that was stopped meanwhile,
        // HandleEvent ignores the event.
        for (const Delayed& each : due)
            each.m_sequence->HandleEvent(each.m_event, each.m_parameters);
    }
}

template <class P>
void SequenceSystem::RemoveAgents(P p_isGone)
{
    // The stable form keeps the remaining agents in the order in which they were bound, on which
    // AgentForSequenceName depends.
    const auto gone = std::ranges::stable_partition(_agents, std::not_fn(p_isGone));
    // Holds the agents until the function returns, so that none is destroyed before both
    // containers have dropped it.
    const std::vector removed(std::make_move_iterator(gone.begin()), std::make_move_iterator(gone.end()));
    _agents.erase(gone.begin(), gone.end());
    for (const auto& agent : removed)
        agent->MarkRemoved();
    // Goes by each entry's agent, not by the keys of removed owners: Bind may have put a new agent
    // under a dead one's key, and that entry must stay.
    if (!removed.empty())
        std::erase_if(_byOwner, [](const auto& p_each) { return p_each.second->IsRemoved(); });
}

void SequenceSystem::RemoveDead()
{
    if (!std::ranges::all_of(_agents, &SequenceAgent::IsAlive))
        RemoveAgents([](const auto& p_agent) { return !p_agent->IsAlive(); });
}

// --- Playing ---

void SequenceSystem::PlaySequence(const Data& p_sequence, const Context& p_context, const Ref<Object>& p_owner,
                                  const Ref<SceneObject>& p_transform, const Ref<Animator>& p_animator)
{
    // The other overload plays only for an owner that has an agent, so Bind must come first.
    Bind(p_owner, p_transform, p_animator);
    PlaySequence(p_sequence, p_owner, p_context);
}

void SequenceSystem::PlaySequence(const Data& p_sequence, const Ref<Object>& p_owner, const Context& p_context)
{
    const auto agent = Agent(p_owner);
    if (!p_sequence || !agent || !agent->m_transform)
        return;
    // The caller's own dictionary is used, so the position is written into it. When it is played
    // again it still has that entry, and the old position stays.
    const Context context = p_context ? p_context : std::make_shared<Dictionary>();
    if (!context->Has(kSelfPos))
        context->Set(kSelfPos, agent->m_transform->Position());
    agent->AddSequence(p_sequence, context);
}

void SequenceSystem::StopSequence(const Data& p_sequence, const Ref<Object>& p_owner)
{
    const auto agent = Agent(p_owner);
    if (p_sequence && agent)
        agent->RemoveSequence(*p_sequence);
}

// --- Agents ---

void SequenceSystem::Bind(const Ref<Object>& p_owner, const Ref<SceneObject>& p_transform, const Ref<Animator>& p_animator)
{
    SequenceSystem* const system = Instance();
    // An owner that has an agent keeps it, along with the scene object and animator of the first
    // call: other ones passed later have no effect.
    if (!system || !p_owner || Agent(p_owner))
        return;
    if (p_animator && !p_animator->GetComponent<DispatchNotification>())
        p_animator->Owner().AddComponent<DispatchNotification>();
    const auto agent = std::make_shared<SequenceAgent>();
    agent->SetOwner(p_owner);
    agent->m_transform = p_transform;
    agent->m_animator = p_animator;
    system->_agents.push_back(agent);
    // Assigning replaces an entry that a destroyed object with the same identity may have left; an
    // insertion would keep the old agent.
    system->_byOwner[p_owner.Identity()] = agent;
    // This can drop the new agent too: without a scene object it doesn't count as alive, and a
    // PlaySequence that follows finds none.
    system->RemoveDead();
}

std::shared_ptr<SequenceAgent> SequenceSystem::Agent(const Ref<Object>& p_owner)
{
    SequenceSystem* const system = Instance();
    if (!system || !p_owner)
        return nullptr;
    const auto found = system->_byOwner.find(p_owner.Identity());
    // A new object can have the address of a destroyed one whose agent isn't removed yet.
    return found != system->_byOwner.end() && found->second->Owner().get() == p_owner.Get() ? found->second : nullptr;
}

std::shared_ptr<SequenceAgent> SequenceSystem::AgentForSequenceName(std::string_view p_name)
{
    // The agent bound first wins when several run a sequence of this name.
    if (!p_name.empty())
        for (const auto& agent : Agents())
            if (std::ranges::count(agent->Sequences(), p_name, [](const auto& p_each) { return std::string_view(p_each->m_name); }) > 0)
                return agent;
    return nullptr;
}

std::vector<std::shared_ptr<SequenceAgent>> SequenceSystem::Agents()
{
    // A copy, so that callers can raise events in a loop while agents come and go.
    return Instance() ? Instance()->_agents : std::vector<std::shared_ptr<SequenceAgent>>();
}

void SequenceSystem::Remove(const Ref<Object>& p_owner)
{
    SequenceSystem* const system = Instance();
    if (!system)
        return;
    // Agent would return null for an owner that no longer exists. This lookup needs only the
    // identity, so it can still find the agent then.
    if (const auto found = system->_byOwner.find(p_owner.Identity()); found != system->_byOwner.end())
        found->second->MarkRemoved();
    system->RemoveDead();
}

void SequenceSystem::Clear()
{
    if (Instance())
        Instance()->RemoveDead();
}

void SequenceSystem::Reset()
{
    s_sharedContext.Clear();
    if (Instance())
        Instance()->RemoveAgents([](const auto&) { return true; });
}

// --- Events ---

void SequenceSystem::TriggerEvent(const Ref<Object>& p_owner, std::string_view p_event)
{
    TriggerEventOnAgent(Agent(p_owner), p_event);
}

void SequenceSystem::TriggerEventOnAgent(const std::shared_ptr<SequenceAgent>& p_agent, std::string_view p_event)
{
    if (p_agent)
        p_agent->TriggerEvent(p_event);
}

void SequenceSystem::TriggerEventOnSequence(std::string_view p_name, std::string_view p_event)
{
    // The name only selects the agent: the event reaches all of its sequences, not just the named
    // one.
    TriggerEventOnAgent(AgentForSequenceName(p_name), p_event);
}

void SequenceSystem::EventAnimation(const Ref<Animator>& p_animator, std::string_view p_event)
{
    // Without this check, a null animator would match all agents that have none.
    if (p_animator)
        for (const auto& agent : Agents())
            if (agent->m_animator == p_animator)
                agent->TriggerEvent(p_event);
}

void SequenceSystem::RaiseLater(Sequence& p_sequence, std::string_view p_event, float p_seconds, const ParameterPtr& p_parameters)
{
    // A negative delay is handled before this call returns, while 0 is queued and waits for a
    // later frame. Without an instance, an event to be queued is dropped.
    if (!(p_seconds >= 0)) // also true for NaN
        p_sequence.HandleEvent(p_event, p_parameters);
    else if (Instance())
        Instance()->_delayed.push_back({Share(p_sequence), std::string(p_event), p_parameters, p_seconds, Clock::Current().FrameCount()});
}

RoutineHandle SequenceSystem::ActionRoutine(Routine p_routine)
{
    return Instance() ? Instance()->StartRoutine(std::move(p_routine)) : RoutineHandle();
}

// --- Assets and shared values ---

void SequenceSystem::PreloadSequences()
{
    if (!s_allSequences.empty())
        return;
    s_allSequences = Assets::LoadAll<SequenceData>("Sequences");
    std::set<std::string_view> ids;
    // A repeated id is only logged. Both assets stay in the list, and GetSequence returns the
    // first. The views in the set point into the assets' own ids, which outlive it.
    for (const Data& sequence : s_allSequences)
        if (!ids.insert(sequence->m_id).second)
            Log::Error("{}: there is another sequence with the id \"{}\"", sequence->m_assetName, sequence->m_id);
}

const std::vector<SequenceSystem::Data>& SequenceSystem::AllSequences()
{
    PreloadSequences();
    return s_allSequences;
}

SequenceSystem::Data SequenceSystem::GetSequence(std::string_view p_id)
{
    const auto& all = AllSequences();
    const auto found = std::ranges::find(all, p_id, [](const Data& p_each) { return std::string_view(p_each->m_id); });
    return found == all.end() ? nullptr : *found;
}

Value SequenceSystem::SharedValue(std::string_view p_key)
{
    const Value* const value = s_sharedContext.Find(p_key);
    // A missing key and a stored None look the same to the caller.
    return value ? *value : Value();
}

void SequenceSystem::SetSharedValue(std::string_view p_key, Value p_value)
{
    s_sharedContext.Set(p_key, std::move(p_value));
}
