#pragma once
// Branches: raises its follow-up event when its predicates hold, another event when they don't.
//     { "if": ["CompareNumber", "hits", "GreaterOrEqual", 3, false], "then": "Angry", "else": "Calm" }
#include "sequence/engine/SequenceStep.h"
#include "sequence/engine/SerializedMethod.h"

#include <boost/describe/enum.hpp>

enum class ConditionMode
{
    All, ///< stops at the first predicate that is false
    Any  ///< stops at the first predicate that is true
};
BOOST_DESCRIBE_ENUM(ConditionMode, All, Any)

class ConditionStep : public SequenceStep
{
public:
    std::vector<Method<Sequence>> m_conditions; ///< none: the step succeeds
    ConditionMode m_mode = ConditionMode::All;
    std::string m_eventOnFail; ///< empty for none

    const char* ActionStepType() const override { return "Condition"; }
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;
    std::vector<Raised> Raises() const override { return {{m_eventTriggered}, {m_eventOnFail}}; }

private:
    bool Holds(Sequence& p_sequence) const;

    BOOST_DESCRIBE_CLASS(ConditionStep, (SequenceStep), (m_conditions, m_mode, m_eventOnFail), (), ())
};
