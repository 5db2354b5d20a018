#pragma once
// What an effect step does to one of its targets. Effect functions get it as an argument.
#include "engine/object/Value.h"

#include <glm/vec3.hpp>
#include <memory>

namespace Quorvel
{
class EffectStep;

class Effect
{
public:
    std::shared_ptr<const EffectStep> m_template;
    Value m_source;                         ///< the owner of the sequence
    Value m_target;                         ///< a Unit, as a rule
    glm::vec3 m_sourcePos{0};               ///< where the effect comes from
    int m_computedEffectIntValue = 0;       ///< strength for the functions; less than 0 hurts
    float m_currentDuration = 0;            ///< seconds of the step's m_indirectTime that have passed
    int m_cumulatedComputedValueEffect = 0; ///< sum of m_computedEffectIntValue over all calls of Apply
    bool m_isFinished = false;
    std::shared_ptr<Dictionary> m_context;

    Effect(std::shared_ptr<const EffectStep> p_template, std::shared_ptr<Dictionary> p_context);

    /// Calls the functions of the step.
    void Apply();
    /// Advances a status, and calls Apply on the ticks on which it is due.
    void UpdateStatus(float p_seconds);

private:
    float _currentTick = 0; ///< seconds since the last tick
};
} // namespace Quorvel
