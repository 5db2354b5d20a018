#pragma once
// Runs the scripted sequences. Each owner of sequences has an agent here, through which events reach them.
//
//     SequenceSystem::PlaySequence(blow, context, unit, object, animator);   // binds the agent when there is none
//     SequenceSystem::TriggerEvent(unit, "BattleStart");
//     SequenceSystem::Remove(unit);                                          // when the owner ends
//
// One component for the whole run, in the first scene; without it nothing plays. Steps of a sequence may
// call everything here: sequences that they stop or remove ignore events at once, and new ones receive the next event.
#include "engine/object/Component.h"
#include "sequence/engine/SequenceStep.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Animator;
class SequenceAgent;
class SequenceData;

class SequenceSystem : public Component
{
public:
    // Names that steps use. All but the first and the last are keys of contexts.
    static constexpr std::string_view kSelf = "@self";       ///< the owner
    static constexpr std::string_view kSelfPos = "@selfPos"; ///< the owner's position at the start, unless the context already had one
    static constexpr std::string_view kSource = "@source";   ///< owner of the sequence that played this one on a target group
    static constexpr std::string_view kSourcePos = "@sourcePos";
    static constexpr std::string_view kTargets = "@targets";
    static constexpr std::string_view kTargetPos = "@targetPos";
    static constexpr std::string_view kHittenObject = "@hittenObject"; ///< event parameter of an FxStep: what its effect has hit

    static constexpr std::string_view EventOnUpdate = "OnUpdate";

    using Context = std::shared_ptr<Dictionary>;
    using Data = std::shared_ptr<SequenceData>;

    // --- Playing ---
    /// Binds the owner first. p_context may be null; it is shared, not copied, and gets "@selfPos" when it has none.
    static void PlaySequence(const Data& p_sequence, const Context& p_context, const Ref<Object>& p_owner,
                             const Ref<SceneObject>& p_transform, const Ref<Animator>& p_animator);
    /// Does nothing when the owner has no agent.
    static void PlaySequence(const Data& p_sequence, const Ref<Object>& p_owner, const Context& p_context);
    static void StopSequence(const Data& p_sequence, const Ref<Object>& p_owner);

    // --- Agents ---
    /// Gives the owner an agent, and the animator a DispatchNotification. Does nothing when the owner already has an agent.
    static void Bind(const Ref<Object>& p_owner, const Ref<SceneObject>& p_transform, const Ref<Animator>& p_animator);
    /// Null when the owner has none.
    static std::shared_ptr<SequenceAgent> Agent(const Ref<Object>& p_owner);
    /// The first agent that runs a sequence of this name; null when there is none.
    static std::shared_ptr<SequenceAgent> AgentForSequenceName(std::string_view p_name);
    /// All agents, in the order of their creation.
    static std::vector<std::shared_ptr<SequenceAgent>> Agents();
    /// Removes the owner's agent, also while the owner is being destroyed.
    static void Remove(const Ref<Object>& p_owner);
    /// Removes the agents whose owner or scene object is gone.
    static void Clear();
    /// Removes all agents and the shared values.
    static void Reset();

    // --- Events ---
    static void TriggerEvent(const Ref<Object>& p_owner, std::string_view p_event);
    static void TriggerEventOnAgent(const std::shared_ptr<SequenceAgent>& p_agent, std::string_view p_event);
    /// Raises the event on all sequences of the first agent that runs the named one.
    static void TriggerEventOnSequence(std::string_view p_name, std::string_view p_event);
    static void EventAnimation(const Ref<Animator>& p_animator, std::string_view p_event);
    /// Raises the event in the first frame after these seconds of scaled time: 0 is the next frame, less than 0 is now.
    static void RaiseLater(Sequence& p_sequence, std::string_view p_event, float p_seconds, const ParameterPtr& p_parameters);
    /// Runs the routine of a library function, even after the sequence has ended.
    static RoutineHandle ActionRoutine(Routine p_routine);

    // --- Assets: all below data/Sequences ---
    static void PreloadSequences();
    static const std::vector<Data>& AllSequences();
    /// The sequence with this id; null when there is none.
    static Data GetSequence(std::string_view p_id);

    // --- Values that all sequences share until Reset ---
    static Value SharedValue(std::string_view p_key); ///< None when the key is missing
    static void SetSharedValue(std::string_view p_key, Value p_value);

    static SequenceSystem* Instance() { return s_instance.Get(); }

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    struct Delayed
    {
        std::shared_ptr<Sequence> m_sequence;
        std::string m_event;
        ParameterPtr m_parameters;
        float m_remaining = 0;         ///< seconds
        std::int64_t m_sinceFrame = 0; ///< frame of the request; the time runs from the next one on
    };

    template <class P>
    void RemoveAgents(P p_isGone);
    void RemoveDead();
    void LogAgents() const;
    Routine RaiseDelayed();

    static inline Ref<SequenceSystem> s_instance;

    std::vector<std::shared_ptr<SequenceAgent>> _agents;
    std::unordered_map<const void*, std::shared_ptr<SequenceAgent>> _byOwner; ///< by the owner's identity
    std::vector<Delayed> _delayed;

    BOOST_DESCRIBE_CLASS(SequenceSystem, (Component), (), (), ())
};
