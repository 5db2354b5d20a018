/*
 * Runs the steps of one asset for one owner. Events come in through HandleEvent, which takes the
 * steps that the template lists for the name and runs them one after another within the call. A
 * step asks GetElements what to work on, and may raise further events, which run nested inside the
 * first. The link to the agent is weak, and a sequence without a live agent handles nothing.
 */
#include "sequence/engine/Sequence.h"

#include "core/event/Notification.h"
#include "engine/object/Clock.h"
#include "engine/platform/Log.h"
#include "sequence/engine/ActionData.h"
#include "sequence/engine/Script.h"
#include "sequence/engine/SequenceAgent.h"
#include "sequence/engine/SequenceSystem.h"

#include <algorithm>

Sequence::Sequence(const std::shared_ptr<SequenceAgent>& p_agent, std::shared_ptr<const ActionData> p_template,
                   std::shared_ptr<Dictionary> p_context, std::string p_name)
    : m_name(std::move(p_name)), m_template(std::move(p_template)), m_context(std::move(p_context)),
      m_contextPermanent(std::make_shared<Dictionary>()), _agent(p_agent)
{
}

std::shared_ptr<SequenceAgent> Sequence::Agent() const
{
    // A removed agent can live on in a copied list or in a running call, so its flag counts as
    // well as the pointer.
    auto agent = _agent.lock();
    return agent && !agent->IsRemoved() ? agent : nullptr;
}

std::shared_ptr<Object> Sequence::Owner() const
{
    const auto agent = Agent();
    return agent ? agent->Owner() : nullptr;
}

void Sequence::HandleEvent(std::string_view p_event, const ParameterPtr& p_parameters)
{
    const auto agent = Agent(); // a step may remove the agent and this sequence: both must live until the event is over
    if (m_finished || !agent)
        return;
    const auto kept = Share(*this);
    // Steps get an empty set of parameters instead of null. All calls share it, which works
    // because steps can only read it.
    static const ParameterPtr none = std::make_shared<Quorvel::NotificationParameter>();
    const ParameterPtr parameters = p_parameters ? p_parameters : none;
    // An exception ends only the step that threw it, and the next one still runs. m_finished was
    // checked on entry only: if a step stops the sequence, the remaining steps of this event run
    // too, but the events they raise are ignored.
    for (const auto& step : m_template->StepsOf(p_event))
        try
        {
            step->Run(*this, parameters);
        }
        catch (const std::exception& error)
        {
            Log::Error("{}: {}: {}", m_name, step->Name(), error.what());
        }
}

void Sequence::HandleEventNotification(const Quorvel::Notification& p_notification)
{
    if (p_notification.Sender == this)
        HandleEvent(p_notification.Name, p_notification.Parameters);
}

Value::List Sequence::GetElements(std::string_view p_group, const ParameterPtr& p_parameters, bool p_fallbackToTargets) const
{
    if (!p_group.empty() && p_group != SequenceSystem::kSelf)
    {
        // A key that the context lacks gives an empty list, not the owner, so the step then has
        // nothing to work on.
        const Value* const value = m_context->Find(p_group);
        return value ? Script::ElementsOf(*value) : Value::List();
    }
    if (p_group.empty() && p_parameters)
        if (const Value& hit = (*p_parameters)[SequenceSystem::kHittenObject]; !hit.IsNone())
            return Script::ElementsOf(hit);
    if (p_group.empty() && p_fallbackToTargets)
        if (const Value* const targets = m_context->Find(SequenceSystem::kTargets))
            return Script::ElementsOf(*targets);
    return Script::ElementsOf(Owner());
}

Value Sequence::GetElement(std::string_view p_group, const ParameterPtr& p_parameters) const
{
    const Value::List elements = GetElements(p_group, p_parameters, false);
    return elements.empty() ? Value() : elements.front();
}

void Sequence::Note(const SequenceStep& p_step, std::string_view p_result)
{
    // The count only grows, and its remainder picks the slot: the 17th trace, at count 16,
    // overwrites slot 0.
    Trace& trace = _trace[_traceCount++ % _trace.size()];
    trace.m_step = &p_step;
    trace.m_time = Clock::Current().Time();
    trace.m_result = p_result;
}

std::vector<Sequence::Trace> Sequence::LastSteps() const
{
    std::vector<Trace> steps;
    // After 20 traces i runs from 4 to 19, thus through slots 4 to 15 and then 0 to 3. After 5 it
    // runs from 0 to 4.
    for (std::size_t i = _traceCount - std::min(_traceCount, _trace.size()); i < _traceCount; ++i)
        steps.push_back(_trace[i % _trace.size()]);
    return steps;
}
