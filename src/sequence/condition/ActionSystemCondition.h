#pragma once
// The predicates of condition steps. One class can't list so many functions, so each family is a base of its own.
//
// A predicate with a bool like p_value or p_yes holds when the tested fact equals it. Without a subject (no unit, no group) the fact is
// usually false. A predicate may throw: the step counts that as false.
#include "sequence/condition/BattleConditions.h"
#include "sequence/condition/ContextConditions.h"
#include "sequence/condition/GroupConditions.h"
#include "sequence/condition/OrderConditions.h"
#include "sequence/condition/ProgressConditions.h"
#include "sequence/condition/ScreenConditions.h"
#include "sequence/condition/UnitConditions.h"

class ActionSystemCondition : public ContextConditions,
                              public UnitConditions,
                              public GroupConditions,
                              public BattleConditions,
                              public OrderConditions,
                              public ScreenConditions,
                              public ProgressConditions
{
    BOOST_DESCRIBE_CLASS(ActionSystemCondition,
                         (ContextConditions, UnitConditions, GroupConditions, BattleConditions, OrderConditions, ScreenConditions,
                          ProgressConditions),
                         (), (), ())
};
