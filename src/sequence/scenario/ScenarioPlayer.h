#pragma once
// Runs scenarios. There is one player, made at its first use and kept across scenes.
//
//     queued ─(end of an update)→ current ─(RemoveStep: exit actions, at once)→ gone at the next update
//
// A new scenario drops the current steps without exit actions, and their actions stay registered as observers. An exit action must not
// remove its own step: it would be called again, without end.
// Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"
#include "sequence/scenario/Scenario.h"

#include <utility>

namespace Quorvel
{
class ScenarioPlayer : public Component
{
public:
    using Step = std::shared_ptr<StepData>;

    std::shared_ptr<Scenario> m_template; ///< loaded last; null after Clear
    std::vector<Step> m_currentSteps;     ///< in the order in which they began
    ScenarioStatus m_status = ScenarioStatus::unfinished;

    void Update() override;

    void LoadScenario(const std::shared_ptr<Scenario>& p_scenario);
    void Clear();
    /// Begins the step at the end of an update, unless it is current by then.
    void AddStep(const Step& p_step);
    void RemoveStep(const Step& p_step);
    void RemoveSteps(const std::vector<Step>& p_steps);
    void RemoveStepByID(const std::string& p_id); ///< the first current step with this id
    void RemoveStepByGroup(int p_group);
    void MoveStepToOther(const Step& p_origin, const Step& p_destination);

private:
    using Action = std::shared_ptr<StepAction>;

    bool IsCurrent(const Step& p_step) const;
    void LoadStep(const Step& p_step);
    void Advance(const Action& p_action);

    std::vector<std::pair<Action, float>> m_timers; ///< seconds left
    std::vector<Action> _actionToRemove;            ///< their timers have run out; never cleared
    std::vector<Step> _stepToRemove;
    std::vector<Step> _stepToAdd;

    BOOST_DESCRIBE_CLASS(ScenarioPlayer, (Component), (), (), ())
};

class ScenarioManager
{
public:
    static ScenarioPlayer& Player();
    static void LoadScenario(const std::shared_ptr<Scenario>& p_scenario) { Player().LoadScenario(p_scenario); }
    static void ClearScenario() { Player().Clear(); }

private:
    static inline Ref<ScenarioPlayer> _player;
};
} // namespace Quorvel
