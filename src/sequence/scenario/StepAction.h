#pragma once
// One action of a scenario's step: a library function with its values, and when it is called.
//     { "m_trigger": "OnEvent", "m_eventListened": "Exit", "m_targetedReflectionClass": "ComputeStepActions",
//       "m_actionFunction": "RemoveStep", "m_actionValues": ["welcome"] }
// Kept for content: nothing plays scenarios yet.
#include "core/event/Notification.h"
#include "engine/object/Value.h"

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>
#include <vector>

class CopyMap;
class Resolver;
template <class T, class Enabled>
struct FieldCodec;

namespace Quorvel
{
class StepData;

enum class StepActionTrigger
{
    OnEnter = 0,
    OnUpdate = 1, ///< in every frame
    OnExit = 2,
    OnEvent = 3, ///< each time the notification is sent, until RemoveStep
    OnTime = 4   ///< once per run of the game, when the step has lasted m_time
};
BOOST_DESCRIBE_ENUM(StepActionTrigger, OnEnter, OnUpdate, OnExit, OnEvent, OnTime)

class StepAction : public Object
{
public:
    StepActionTrigger m_trigger = StepActionTrigger::OnEnter;
    std::string m_targetedReflectionClass = "ComputeStepActions"; ///< the class of m_actionFunction
    float m_time = 0;                                             ///< scaled seconds, for OnTime
    std::string m_eventListened;                                  ///< for OnEvent
    Ref<StepData> m_stepOrigin;
    std::string m_actionFunction;      ///< code changes it with SetActionFunction
    std::vector<Value> m_actionValues; ///< the arguments; a StepAction parameter gets this action

    const std::string& ActionFunction() const { return m_actionFunction; }
    /// A new name also adapts the number of values: an empty one removes them all, an unknown one leaves them as they are.
    void SetActionFunction(const std::string& p_function);
    const std::vector<Value>& ActionValues() const { return m_actionValues; }
    void SetActionValues(const std::vector<Value>& p_values) { m_actionValues = p_values; }

    /// Calls the function. Errors are logged, and the scenario goes on.
    void Execute();
    void HandleNotification(const Notification&) { Execute(); }

private:
    BOOST_DESCRIBE_CLASS(StepAction, (), (m_trigger, m_targetedReflectionClass, m_time, m_eventListened, m_actionFunction, m_actionValues),
                         (), ())
};

/// All actions of a step, as a field that content can set.
class StepActions : public std::vector<std::shared_ptr<StepAction>>
{
public:
    std::string Read(const Value& p_actions, Resolver* p_resolver);
    const Value& Authored() const { return _authored; }

private:
    Value _authored = Value::NewList();
};
} // namespace Quorvel

template <>
struct FieldCodec<Quorvel::StepActions, void>
{
    static std::string_view Kind() { return "actions with their triggers"; }
    static Value Get(const Quorvel::StepActions& p_field) { return p_field.Authored(); }
    static std::string Set(Quorvel::StepActions& p_field, const Value& p_value, Resolver* p_resolver)
    {
        return p_field.Read(p_value, p_resolver);
    }
    static void Copy(const Quorvel::StepActions& p_from, Quorvel::StepActions& p_to, const CopyMap&) { p_to = p_from; }
};
