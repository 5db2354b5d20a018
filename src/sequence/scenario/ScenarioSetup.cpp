/*
 * Registers the scenario classes under names without their namespace, the form in which a
 * StepAction names the class of its function by default.
 */
#include "sequence/scenario/ScenarioSetup.h"

#include "engine/object/Describe.h"
#include "sequence/scenario/ComputeStepActions.h"
#include "sequence/scenario/ScenarioPlayer.h"

void RegisterScenarioTypes()
{
    RegisterType<Quorvel::ComputeStepActions>("ComputeStepActions");
    RegisterType<Quorvel::Scenario>("Scenario");
    RegisterType<Quorvel::ScenarioPlayer>("ScenarioPlayer");
    RegisterType<Quorvel::ScenarioSetting>("ScenarioSetting");
    RegisterType<Quorvel::StepAction>("StepAction");
    RegisterType<Quorvel::StepData>("StepData");
}
