#pragma once
// One running sequence: the steps of an asset, at work for one owner. Events reach it by name and at once run the steps that wait for
// them. It never ends by itself: it handles events until it is stopped or its agent is removed.
//
// Its context is shared, not copied: the caller that played it, its effects and other sequences may hold the same one. Library functions
// read it through Script.h.
#include "engine/object/Value.h"
#include "sequence/engine/SequenceStep.h"

#include <array>
#include <memory>
#include <string>
#include <string_view>

class ActionData;
class SequenceAgent;
namespace Quorvel
{
struct Notification;
}

class Sequence : public Object
{
public:
    std::string m_name;                             ///< last part of the asset's path
    std::shared_ptr<const ActionData> m_template;   ///< the asset's steps, by which the agent finds this sequence
    std::shared_ptr<Dictionary> m_context;          ///< replaced each time the sequence is played
    std::shared_ptr<Dictionary> m_contextPermanent; ///< kept until the sequence is stopped
    bool m_finished = false;                        ///< stopped: it ignores all events
    float OnUpdateTimer = 0;                        ///< seconds between two "OnUpdate" events

    Sequence(const std::shared_ptr<SequenceAgent>& p_agent, std::shared_ptr<const ActionData> p_template,
             std::shared_ptr<Dictionary> p_context, std::string p_name);

    /// Null as soon as the agent is removed, even if steps of the present event still run.
    std::shared_ptr<SequenceAgent> Agent() const;
    /// The agent's owner; null when either is gone.
    std::shared_ptr<Object> Owner() const;

    void Start() { HandleEvent("OnStart"); }
    void HandleEvent(std::string_view p_event, const ParameterPtr& p_parameters = {});
    /// Handles a notification as an event, if this sequence is its sender.
    void HandleEventNotification(const Quorvel::Notification& p_notification);

    /// The elements that a step works on, as a new list without destroyed objects. p_group is "@self" for the owner, or a key of the
    /// context. When it is empty: what the event has hit, else, with p_fallbackToTargets, the context's "@targets", else the owner.
    Value::List GetElements(std::string_view p_group, const ParameterPtr& p_parameters, bool p_fallbackToTargets) const;
    /// The first of these elements, without the fallback to "@targets"; None when there is none.
    Value GetElement(std::string_view p_group, const ParameterPtr& p_parameters = {}) const;

    /// What a step did, for the debug window.
    struct Trace
    {
        const SequenceStep* m_step = nullptr; ///< one of m_template
        double m_time = 0;
        std::string m_result;
    };
    void Note(const SequenceStep& p_step, std::string_view p_result);
    /// The last traces, at most 16, the oldest first.
    std::vector<Trace> LastSteps() const;

private:
    friend class SequenceAgent;

    std::weak_ptr<SequenceAgent> _agent;
    float _updateTime = 0; ///< seconds counted towards the next "OnUpdate"
    std::array<Trace, 16> _trace;
    std::size_t _traceCount = 0;
};
