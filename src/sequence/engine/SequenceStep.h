#pragma once
// One step of a scripted sequence: it waits for an event of its sequence and does one thing. When that is done it may raise a follow-up
// event, whose steps run before Finish returns.
//
// Steps belong to their asset and are shared by all sequences that run it: they remember nothing.
#include "engine/object/Object.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Sequence;
namespace Quorvel
{
class NotificationParameter;
}

/// The parameters of an event. All steps that handle the event share them, and none changes them. Null: no parameters.
using ParameterPtr = std::shared_ptr<const Quorvel::NotificationParameter>;

class SequenceStep : public Object
{
public:
    std::string m_event;          ///< the step runs when this event reaches its sequence
    std::string m_eventTriggered; ///< the follow-up event; empty for none

    /// The kind's name: "Condition", "Fx"...
    virtual const char* ActionStepType() const = 0;
    /// Does the step's work for one sequence. Calls Finish, at once or later, when the follow-up event is due.
    virtual void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const = 0;

    /// Raises the follow-up event on the sequence.
    void Finish(Sequence& p_sequence, const ParameterPtr& p_parameters = {}) const;
    /// The kind and the event, for logs and the debug window.
    std::string Name() const;

    /// An event that the step may raise on its own sequence.
    struct Raised
    {
        std::string_view m_event;
        bool m_isAtOnce = true; ///< raised inside Run, not some frames later
    };
    /// Events that the step may raise, for the check of assets. Their names may be empty.
    virtual std::vector<Raised> Raises() const { return {{m_eventTriggered}}; }

    BOOST_DESCRIBE_CLASS(SequenceStep, (), (m_eventTriggered), (), ())
};
