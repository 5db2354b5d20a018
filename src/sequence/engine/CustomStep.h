#pragma once
// Calls one function of the action libraries and finishes at once, even when the function only starts something that takes time.
//     ["Delay", 0.5, "Hit"], or with a follow-up event { "do": ["Log", "hit"], "then": "End" }
#include "sequence/engine/SequenceStep.h"
#include "sequence/engine/SerializedMethod.h"

class CustomStep : public SequenceStep
{
public:
    Method<Sequence, const CustomStep, const Quorvel::NotificationParameter> m_function;

    const char* ActionStepType() const override { return "Custom Step"; }
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;
    std::vector<Raised> Raises() const override;

private:
    BOOST_DESCRIBE_CLASS(CustomStep, (SequenceStep), (m_function), (), ())
};
