/*
 * Drives the current steps of a scenario. Each update first drops the steps removed since the last
 * one, then runs update actions and timers, and last begins the queued steps. Actions may call
 * back into the player at any of these points, so additions and removals go through queues, and
 * loops run over copies or over queues already taken out.
 */
#include "sequence/scenario/ScenarioPlayer.h"

#include "core/event/NotificationCenter.h"
#include "core/util/Utils.h"
#include "engine/object/Clock.h"
#include "engine/object/World.h"

#include <algorithm>

namespace Quorvel
{
ScenarioPlayer& ScenarioManager::Player()
{
    if (!_player)
    {
        SceneObject& object = SceneObject::Create("ScenarioPlayer");
        World::Current().KeepAcrossScenes(object);
        _player = object.AddComponent<ScenarioPlayer>();
    }
    return *_player;
}

// --- Each frame ---

void ScenarioPlayer::Update()
{
    for (const Step& step : std::exchange(_stepToRemove, {}))
        if (const auto found = std::ranges::find(m_currentSteps, step); found != m_currentSteps.end())
            m_currentSteps.erase(found);
    // The copy is needed because an action may load another scenario, which clears m_currentSteps.
    // A step removed during this loop still runs its update actions until the loop ends.
    for (const Step& step : std::vector(m_currentSteps))
        for (const Action& action : step->m_stepActions)
            Advance(action);
    // Steps that a new step adds wait for the next frame: otherwise two that replace each other would never end.
    for (const Step& step : std::exchange(_stepToAdd, {}))
        LoadStep(step);
}

void ScenarioPlayer::Advance(const Action& p_action)
{
    if (p_action->m_trigger == StepActionTrigger::OnUpdate)
        return p_action->Execute();
    const auto timer = std::ranges::find(m_timers, p_action, &std::pair<Action, float>::first);
    // A timer that has run out stays in m_timers until its step is removed; the second test keeps
    // it from firing again.
    if (timer == m_timers.end() || std::ranges::count(_actionToRemove, p_action) > 0)
        return;
    timer->second -= Clock::Current().DeltaTime();
    if (timer->second > 0)
        return;
    // Noted before the action runs, because the action may remove its step and so erase the timer.
    // The iterator must not be used after Execute.
    _actionToRemove.push_back(p_action);
    p_action->Execute();
}

// --- Steps ---

void ScenarioPlayer::LoadScenario(const std::shared_ptr<Scenario>& p_scenario)
{
    m_template = p_scenario;
    m_currentSteps.clear();
    m_timers.clear();
    if (p_scenario)
        for (const Step& step : p_scenario->m_rootSteps)
            AddStep(step);
}

void ScenarioPlayer::Clear()
{
    // Unlike LoadScenario, this runs the exit actions and unregisters the observers. The steps
    // leave the list at the next update.
    RemoveSteps(m_currentSteps);
    m_template = nullptr;
}

void ScenarioPlayer::AddStep(const Step& p_step)
{
    if (p_step)
        _stepToAdd.push_back(p_step);
}

bool ScenarioPlayer::IsCurrent(const Step& p_step) const
{
    // Compares counts so that a step can be removed and begun again in one update. Its old entry
    // and one removal give 1 > 1, so it may load; with the new entry it is 2 > 1, so it is
    // current. The next update erases the older entry.
    return std::ranges::count(m_currentSteps, p_step) > std::ranges::count(_stepToRemove, p_step);
}

void ScenarioPlayer::LoadStep(const Step& p_step)
{
    if (IsCurrent(p_step))
        return;
    m_currentSteps.push_back(p_step);
    for (const Action& action : p_step->m_stepActions)
    {
        // Must be set before Execute, since an action such as MoveOnStep finds its own step
        // through it.
        action->m_stepOrigin = p_step;
        if (action->m_trigger == StepActionTrigger::OnEnter)
            action->Execute();
        // RemoveStep has already cleaned up by now, so an observer or timer added after this would
        // be left behind.
        if (!IsCurrent(p_step))
            return; // an action has ended the step
        if (action->m_trigger == StepActionTrigger::OnEvent)
        {
            Utils::Log("action.m_eventListened " + action->m_eventListened);
            NotificationCenter::AddObserver(action->m_eventListened, Observe<&StepAction::HandleNotification>(action.get()));
        }
        else if (action->m_trigger == StepActionTrigger::OnTime)
            m_timers.emplace_back(action, action->m_time);
    }
}

void ScenarioPlayer::RemoveStep(const Step& p_step)
{
    // All exit actions run before any observer or timer goes, so they still find the step fully
    // set up.
    for (const Action& action : p_step->m_stepActions)
        if (action->m_trigger == StepActionTrigger::OnExit)
            action->Execute();
    for (const Action& action : p_step->m_stepActions)
    {
        std::erase_if(m_timers, [&](const auto& p_timer) { return p_timer.first == action; });
        if (action->m_trigger == StepActionTrigger::OnEvent)
            NotificationCenter::RemoveObserver(action->m_eventListened, Observe<&StepAction::HandleNotification>(action.get()));
    }
    _stepToRemove.push_back(p_step);
}

void ScenarioPlayer::RemoveSteps(const std::vector<Step>& p_steps)
{
    // Clear passes m_currentSteps itself, which an exit action can empty by loading a scenario;
    // hence the copy.
    for (const Step& step : std::vector(p_steps))
        RemoveStep(step);
}

void ScenarioPlayer::RemoveStepByID(const std::string& p_id)
{
    const auto step = std::ranges::find(m_currentSteps, p_id, &StepData::m_id);
    // Passes a copy of the pointer for the same reason: a reference into the list could dangle
    // during the exit actions.
    if (step != m_currentSteps.end())
        RemoveStep(Step(*step));
}

void ScenarioPlayer::RemoveStepByGroup(int p_group)
{
    std::vector<Step> group;
    std::ranges::copy_if(m_currentSteps, std::back_inserter(group), [&](const Step& p_step) { return p_step->m_group == p_group; });
    RemoveSteps(group);
}

void ScenarioPlayer::MoveStepToOther(const Step& p_origin, const Step& p_destination)
{
    // Queued first, so the destination begins before any step that the origin's exit actions add.
    // A null destination merely ends the origin.
    AddStep(p_destination);
    RemoveStep(p_origin);
}
} // namespace Quorvel
