#pragma once
// The functions with which the actions of a scenario change its steps and its status.
// Kept for content: no scene, template or code uses them yet.
#include "sequence/scenario/Scenario.h"

namespace Quorvel
{
class ComputeStepActions
{
public:
    static void RemoveStep(const std::string& p_id);
    static void RemoveSteps(int p_group);
    /// Ends the action's own step and begins p_step.
    static void MoveOnStep(StepAction& p_sender, const std::shared_ptr<StepData>& p_step);
    /// Begins p_step, while the action's own step goes on.
    static void AddGlobalStep(const std::shared_ptr<StepData>& p_step);
    /// Marks the scenario as cleared or failed. Its steps go on.
    static void EndScenario(ScenarioStatus p_status);

private:
    BOOST_DESCRIBE_CLASS(ComputeStepActions, (), (RemoveStep, RemoveSteps, MoveOnStep, AddGlobalStep, EndScenario), (), ())
};
} // namespace Quorvel
