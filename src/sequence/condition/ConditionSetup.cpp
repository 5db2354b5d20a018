/*
 * Registers ActionSystemCondition alone; its predicates are described in the base classes, which
 * get no line of their own.
 */
#include "sequence/condition/ConditionSetup.h"

#include "army/UnitData.h"
#include "engine/object/Describe.h"
#include "sequence/condition/ActionSystemCondition.h"
#include "sequence/engine/Sequence.h"

void RegisterConditionTypes()
{
    RegisterType<ActionSystemCondition>();
}
