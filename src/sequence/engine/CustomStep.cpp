/*
 * Invokes the function, notes whether it gave a result, and finishes in either case.
 */
#include "sequence/engine/CustomStep.h"

#include "sequence/engine/EventName.h"
#include "sequence/engine/Sequence.h"

void CustomStep::Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const
{
    const bool worked = m_function.Invoke(p_sequence, *this, *p_parameters).has_value();
    p_sequence.Note(*this, worked ? "done" : "failed");
    Finish(p_sequence);
}

std::vector<SequenceStep::Raised> CustomStep::Raises() const
{
    std::vector<Raised> events = SequenceStep::Raises();
    // Marked as not at once, so LoopSearch doesn't take a repeating Delay for an endless chain.
    for (const std::string_view later : m_function.TextsFor(typeid(EventName)))
        events.push_back({later, false});
    return events;
}
