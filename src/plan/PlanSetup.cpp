/*
 * Registers the component OpenPlan with the engine through RegisterType.
 */
#include "plan/PlanSetup.h"

#include "engine/object/Describe.h"
#include "plan/OpenPlan.h"

void RegisterPlanTypes()
{
    RegisterType<OpenPlan>();
}
