/*
 * Forwards each request to the one ScenarioPlayer, which queues new steps and removals instead of
 * changing its list of current steps at once.
 */
#include "sequence/scenario/ComputeStepActions.h"

#include "sequence/scenario/ScenarioPlayer.h"

namespace Quorvel
{
void ComputeStepActions::RemoveStep(const std::string& p_id)
{
    ScenarioManager::Player().RemoveStepByID(p_id);
}

void ComputeStepActions::RemoveSteps(int p_group)
{
    ScenarioManager::Player().RemoveStepByGroup(p_group);
}

void ComputeStepActions::MoveOnStep(StepAction& p_sender, const std::shared_ptr<StepData>& p_step)
{
    // LoadStep sets the origin before it runs an action. If that step no longer exists, p_step
    // does not begin either.
    if (const auto origin = p_sender.m_stepOrigin.Lock())
        ScenarioManager::Player().MoveStepToOther(origin, p_step);
}

void ComputeStepActions::AddGlobalStep(const std::shared_ptr<StepData>& p_step)
{
    ScenarioManager::Player().AddStep(p_step);
}

void ComputeStepActions::EndScenario(ScenarioStatus p_status)
{
    // Passing unfinished changes nothing, so a result once set cannot be withdrawn here.
    if (p_status != ScenarioStatus::unfinished)
        ScenarioManager::Player().m_status = p_status;
}
} // namespace Quorvel
