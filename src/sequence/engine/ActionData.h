#pragma once
// The steps of a sequence's asset, ready to run: grouped by the event they wait for.
//
// In content an event leads to a list of steps. A step is a call, or a dictionary whose key, such as "if", names its class:
//
//     "OnStart": [["TriggerUnitAnimation", "AttackClose"], ["Delay", 0.35, "Hit"]],
//     "Hit":     [{ "if": ["HasTarget"], "then": "Strike", "else": "End" }]
//
// ConditionStep.h, TargettingStep.h and CustomStep.h have examples; "effect" and "fx" take the fields of their steps. Steps of one event
// run by kind (if, target, calls, effect, fx) and must stand in this order. A wrong call does nothing, but its step runs; in an "if" it
// counts as false.
#include "engine/object/Value.h"
#include "sequence/engine/SequenceStep.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class CopyMap;
class Resolver;
template <class T, class Enabled>
struct FieldCodec;

class ActionData
{
public:
    using Steps = std::vector<std::shared_ptr<SequenceStep>>;

    bool m_onUpdateEnabled = false; ///< whether any steps wait for "OnUpdate"

    /// The steps that wait for p_event; empty when there are none.
    const Steps& StepsOf(std::string_view p_event) const;
    /// All events in the order of the file, with their steps.
    const std::vector<std::pair<std::string, Steps>>& Events() const { return _events; }

    /// Reads the steps and returns what is wrong, for instance an endless chain of events; empty when nothing is.
    std::string Read(const Value& p_events, Resolver* p_resolver);
    const Value& Authored() const { return _authored; }

private:
    std::vector<std::pair<std::string, Steps>> _events;
    Value _authored = Value::NewDictionary();
};

template <>
struct FieldCodec<ActionData, void>
{
    static std::string_view Kind() { return "events with their steps"; }
    static Value Get(const ActionData& p_field) { return p_field.Authored(); }
    static std::string Set(ActionData& p_field, const Value& p_value, Resolver* p_resolver) { return p_field.Read(p_value, p_resolver); }
    static void Copy(const ActionData& p_from, ActionData& p_to, const CopyMap&) { p_to = p_from; }
};
