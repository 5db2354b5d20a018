#pragma once
// Chooses targets: takes a list from the context, lets a function remove who does not qualify, sorts the others, keeps some
// of them and stores them as a new list.
//     { "target": ["EnemiesInRange", 5], "from": "all", "into": "@targets", "sort": "NearToFar", "max": 3, "then": "Hit" }
#include "engine/object/Value.h"
#include "sequence/engine/SequenceStep.h"
#include "sequence/engine/SerializedMethod.h"

#include <boost/describe/enum.hpp>
#include <glm/vec3.hpp>
#include <optional>

enum class TargetSort
{
    NearToFar,
    FarToNear,
    RandomOrder
};
BOOST_DESCRIBE_ENUM(TargetSort, NearToFar, FarToNear, RandomOrder)

class TargettingStep : public SequenceStep
{
public:
    std::string m_sourceGroup; ///< its first element is where the search starts; empty: the owner, or whom the event hit
    std::string m_targetGroup; ///< the list of candidates; empty: "@targets"
    std::string m_resultGroup;
    TargetSort m_sort = TargetSort::NearToFar; ///< without a place to measure from the candidates keep their order
    int m_maxNumber = 0;                       ///< how many to keep; 0 or less: all
    float m_maxPercentage = 0;                 ///< in place of the number, their share: 0.5 is half of them; 0 for none
    Method<Value::List, const Value> m_function;

    const char* ActionStepType() const override { return "Targetting"; }
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;

    /// From where a search measures: the position itself, or where the source's sequences run. None for anything else.
    static std::optional<glm::vec3> PositionOf(const Value& p_source);

    void Targetting(Sequence& p_sequence, const Value& p_source) const;
    void Sort(const Value& p_source, Value::List& p_candidates) const;
    void SubsetTarget(Value::List& p_candidates) const;

private:
    BOOST_DESCRIBE_CLASS(TargettingStep, (SequenceStep),
                         (m_sourceGroup, m_targetGroup, m_resultGroup, m_sort, m_maxNumber, m_maxPercentage, m_function), (), ())
};
