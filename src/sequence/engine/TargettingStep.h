#pragma once
// Chooses targets: takes a list from the context, lets a function remove those that don't qualify, sorts the rest
// and stores all or the first of them as a new list.
//     { "target": ["SearchEnemyAround", 5, false], "from": "all", "into": "@targets", "sort": "NearToFar", "max": 3, "then": "Hit" }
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
    std::string m_sourceGroup; ///< the search measures from its first element; empty: what the event hit, else the owner
    std::string m_targetGroup; ///< the list of candidates; empty: "@targets"
    std::string m_resultGroup;
    TargetSort m_sort = TargetSort::NearToFar; ///< if the source has no position, only RandomOrder changes the order
    int m_maxNumber = 0;                       ///< how many to keep; 0 or less: all
    float m_maxPercentage = 0;                 ///< if above 0, replaces m_maxNumber: 0.5 keeps half; all when that rounds to 0 elements
    Method<Value::List, const Value> m_function;

    const char* ActionStepType() const override { return "Targetting"; }
    void Run(Sequence& p_sequence, const ParameterPtr& p_parameters) const override;

    /// The position that a search measures from: the value itself, or the local position of its agent's object. None for anything else.
    static std::optional<glm::vec3> PositionOf(const Value& p_source);

    void Targetting(Sequence& p_sequence, const Value& p_source) const;
    void Sort(const Value& p_source, Value::List& p_candidates) const;
    void SubsetTarget(Value::List& p_candidates) const;

private:
    BOOST_DESCRIBE_CLASS(TargettingStep, (SequenceStep),
                         (m_sourceGroup, m_targetGroup, m_resultGroup, m_sort, m_maxNumber, m_maxPercentage, m_function), (), ())
};
