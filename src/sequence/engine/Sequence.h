#pragma once
// One running sequence: the steps of an asset, at work for one owner. Events reach it by name and run the steps that wait
// for them, inside the call. It never ends by itself: it hears events until it is stopped or its agent is removed.
//
// Dictionaries are shared, never copied: the caller that played it, its effects and other sequences may hold the same one.
// Library functions read them through Script.h.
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
    std::string m_name;                             ///< of the asset: the last part of its path
    std::shared_ptr<const ActionData> m_template;   ///< tells it from the agent's other sequences
    std::shared_ptr<Dictionary> m_context;          ///< given with each play, the latest counts
    std::shared_ptr<Dictionary> m_contextPermanent; ///< its own, kept when it is played again
    bool m_finished = false;                        ///< stopped: it ignores all events
    float OnUpdateTimer = 0;                        ///< seconds between two "OnUpdate" events

    Sequence(const std::shared_ptr<SequenceAgent>& p_agent, std::shared_ptr<const ActionData> p_template,
             std::shared_ptr<Dictionary> p_context, std::string p_name);

    /// Null from the moment it is removed: steps of the present event still run then.
    std::shared_ptr<SequenceAgent> Agent() const;
    /// The agent's owner; null when either is gone.
    std::shared_ptr<Object> Owner() const;

    void Start() { HandleEvent("OnStart"); }
    void HandleEvent(std::string_view p_event, const ParameterPtr& p_parameters = {});
    /// The same for notifications that this very sequence has sent.
    void HandleEventNotification(const Quorvel::Notification& p_notification);

    /// Whom a step works on, as a new list without those that are gone: "@self" is the owner, any other name an entry of the
    /// context, one element or many. No name means those whom the event has hit, else the context's "@targets" if the
    /// caller falls back on them, else the owner.
    Value::List GetElements(std::string_view p_group, const ParameterPtr& p_parameters, bool p_fallbackToTargets) const;
    /// The first of them, or None.
    Value GetElement(std::string_view p_group, const ParameterPtr& p_parameters = {}) const;

    /// What a step did, for the debug window.
    struct Trace
    {
        const SequenceStep* m_step = nullptr; ///< of the template
        double m_time = 0;
        std::string m_result;
    };
    void Note(const SequenceStep& p_step, std::string_view p_result);
    /// The last ones, the oldest first.
    std::vector<Trace> LastSteps() const;

private:
    friend class SequenceAgent;

    std::weak_ptr<SequenceAgent> _agent;
    float _updateTime = 0; ///< seconds since the last "OnUpdate"
    std::array<Trace, 16> _trace;
    std::size_t _traceCount = 0;
};
