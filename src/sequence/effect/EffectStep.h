#pragma once
// The step that changes its targets: it calls effect functions for each of them, at once or as a status that lasts a while.
//     { "effect": { "m_name": "poison", "m_type": "Indirect", "m_indirectTrigger": "EachTick", "m_indirectTime": 6,
//                   "m_tag": "Poison", "m_intValue": -5, "m_functions": [["ImpactHP"]] }, "then": "Hiss" }
//
// A status ticks each half second, rounded up to whole fixed steps: 0.52 seconds at normal speed. EachTick does nothing on the tick that
// ends the status. AtEnd works only if the status ends on a tick: 1.03 seconds works, 1 doesn't.
#include "battle/unit/EffectTag.h"
#include "sequence/engine/SequenceStep.h"
#include "sequence/engine/SerializedMethod.h"

#include <boost/describe/enum.hpp>

namespace Quorvel
{
class Effect;

enum class EffectType
{
    Direct = 0,
    Indirect = 1 ///< a status
};
BOOST_DESCRIBE_ENUM(EffectType, Direct, Indirect)

/// When a status calls its functions.
enum class EffectIndirectTrigger
{
    AtStart = 0,
    EachTick = 1,
    AtEnd = 2
};
BOOST_DESCRIBE_ENUM(EffectIndirectTrigger, AtStart, EachTick, AtEnd)

class EffectStep : public SequenceStep
{
public:
    std::string m_targetGroup; ///< empty: whom the event hit, else "@targets", else the owner
    int m_intValue = 0;        ///< for the functions: below 0 hurts, above 0 heals
    std::vector<Method<Effect>> m_functions;
    EffectType m_type = EffectType::Direct;
    EffectTag m_tag = EffectTag::Normal;

    // --- For a status ---
    std::string m_name;       ///< a target with a status of this name gets no second one, except in the same fixed step
    float m_indirectTime = 0; ///< seconds; 0 or less: it stays until it is removed, and never ticks
    EffectIndirectTrigger m_indirectTrigger = EffectIndirectTrigger::AtStart;
    bool m_resetDurationOnReaffect = false; ///< adding it again restarts the duration of the running one

    // --- For authors: nothing reads them ---
    std::string keyValue;
    float m_floatValue = 0;
    std::string m_stringValue;
    std::vector<Method<Effect>> m_indirectConditions;
    bool m_revert = false;

    const char* ActionStepType() const override { return "Effect"; }
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;

private:
    BOOST_DESCRIBE_CLASS(EffectStep, (SequenceStep),
                         (m_targetGroup, m_intValue, m_functions, m_type, m_tag, m_name, m_indirectTime, m_indirectTrigger,
                          m_resetDurationOnReaffect, keyValue, m_floatValue, m_stringValue, m_indirectConditions, m_revert),
                         (), ())
};
} // namespace Quorvel
