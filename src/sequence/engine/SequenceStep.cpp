/*
 * Raises a step's follow-up event on its sequence, handing the parameters on, and builds the
 * step's name for logs.
 */
#include "sequence/engine/SequenceStep.h"

#include "sequence/engine/Sequence.h"

void SequenceStep::Finish(Sequence& p_sequence, const ParameterPtr& p_parameters) const
{
    if (!m_eventTriggered.empty())
        p_sequence.HandleEvent(m_eventTriggered, p_parameters);
}

std::string SequenceStep::Name() const
{
    return m_event.empty() ? "ERROR: EVENT NEEDED" : ActionStepType() + (" " + m_event);
}
