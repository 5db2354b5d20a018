#pragma once
// How the actions of a scenario lead it on.
// Kept for content: no scene, template or code uses them yet.
#include "sequence/scenario/Scenario.h"

namespace Quorvel
{
class ComputeStepActions
{
public:
    static void RemoveStep(const std::string& p_id);
    static void RemoveSteps(int p_group);
    /// From the action's own step.
    static void MoveOnStep(StepAction& p_sender, const std::shared_ptr<StepData>& p_step);
    /// The action's own step goes on.
    static void AddGlobalStep(const std::shared_ptr<StepData>& p_step);
    /// The steps go on.
    static void EndScenario(ScenarioStatus p_status);

private:
    BOOST_DESCRIBE_CLASS(ComputeStepActions, (), (RemoveStep, RemoveSteps, MoveOnStep, AddGlobalStep, EndScenario), (), ())
};
} // namespace Quorvel
