/*
 * Evaluates the predicates, notes the answer and raises the matching event.
 */
#include "sequence/engine/ConditionStep.h"

#include "sequence/engine/Sequence.h"

void ConditionStep::Run(Sequence& p_sequence, const ParameterPtr&) const
{
    const bool holds = Holds(p_sequence);
    p_sequence.Note(*this, holds ? "yes" : "no");
    if (holds)
        Finish(p_sequence);
    else if (!m_eventOnFail.empty())
        p_sequence.HandleEvent(m_eventOnFail);
}

/// A predicate that gives no answer counts as false.
bool ConditionStep::Holds(Sequence& p_sequence) const
{
    const bool isAny = m_mode == ConditionMode::Any;
    for (const auto& condition : m_conditions)
        if (condition.Invoke(p_sequence).value_or(false).AsBool() == isAny)
            return isAny;
    // Reached when no predicate decided early: All has seen no false and holds, Any has seen no
    // true and fails, unless the list is empty.
    return !isAny || m_conditions.empty();
}
