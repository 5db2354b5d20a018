// Scenarios whose actions write down what they do.
#include "sequence/scenario/ScenarioPlayer.h"

#include "core/event/NotificationCenter.h"
#include "sequence/SequenceFixture.h"

using namespace Quorvel;

namespace
{
// Runs scenarios frame by frame and compares the words that their actions tell. Step reads actions
// from JSON, Of puts steps into a scenario, ScenarioManager plays it, and Frame moves the world on
// and returns what was told since the last look, including what was told between frames.
class ScenarioPlayerTest : public SequenceFixture
{
protected:
    // Observers are kept globally, so those of a scenario still loaded would hear the events of
    // the next test.
    ~ScenarioPlayerTest() override { NotificationCenter::ClearAll(); }

    /// A step with the actions of this JSON list.
    static std::shared_ptr<StepData> Step(const char* p_id, const char* p_actions, int p_group = 1)
    {
        const auto step = std::make_shared<StepData>();
        step->m_id = p_id;
        step->m_group = p_group;
        AssetResolver resolver;
        EXPECT_EQ(step->m_stepActions.Read(ReadJson(p_actions).m_value, &resolver), "");
        return step;
    }
    static std::shared_ptr<Scenario> Of(std::initializer_list<std::shared_ptr<StepData>> p_steps)
    {
        const auto scenario = std::make_shared<Scenario>();
        scenario->m_rootSteps = p_steps;
        return scenario;
    }
    // Each word is followed by a space, also the last. Two frames of the default 0.25 s make up
    // the 0.5 s that the OnTime action waits for.
    std::string Frame(double p_seconds = 0.25)
    {
        m_world.Frame(p_seconds);
        std::string told;
        for (const std::string& text : Told())
            told += text + " ";
        return told;
    }
    static constexpr const char* kAll = R"([
        {"m_trigger": "OnEnter", "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell", "m_actionValues": ["in"]},
        {"m_trigger": "OnUpdate", "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell", "m_actionValues": ["."]},
        {"m_trigger": "OnExit", "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell", "m_actionValues": ["out"]},
        {"m_trigger": "OnEvent", "m_eventListened": "Bell", "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell",
         "m_actionValues": ["bell"]},
        {"m_trigger": "OnTime", "m_time": 0.5, "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell",
         "m_actionValues": ["late"]}])";
};

TEST_F(ScenarioPlayerTest, EachActionHasItsTime)
{
    const auto step = Step("a", kAll);
    ScenarioManager::LoadScenario(Of({step}));
    // The first frame only enters the step; updates begin with the second.
    EXPECT_EQ(Frame(), "in ");
    NotificationCenter::Notify(nullptr, "Bell");
    // The bell is answered when it rings, so it stands before the update of the frame.
    EXPECT_EQ(Frame(), "bell . ");
    // Since the step was entered, 0.25 + 0.25 = 0.5 s have passed.
    EXPECT_EQ(Frame(), ". late ");
    EXPECT_EQ(Frame(), ". ");
    ScenarioManager::Player().AddStep(step);
    EXPECT_EQ(Frame(), ". ") << "it is current already";
    ScenarioManager::ClearScenario();
    // A cleared scenario no longer listens: its step says goodbye, but doesn't answer the bell.
    NotificationCenter::Notify(nullptr, "Bell");
    EXPECT_EQ(Frame(), "out ");

    // The same step object is played again, and it remembers that its OnTime action has run, so
    // "late" stays out although the time is reached once more.
    ScenarioManager::LoadScenario(Of({step}));
    Frame();
    Frame();
    EXPECT_EQ(Frame() + Frame(), ". . ") << "its time comes once";
    // Loading replaces the current steps without running their OnExit, unlike ClearScenario.
    ScenarioManager::LoadScenario(Of({}));
    EXPECT_EQ(Frame(), "") << "dropped without a word";
}

TEST_F(ScenarioPlayerTest, StepsLeadOnAndEndThemselves)
{
    const auto last = Step("last", kAll, 7);
    const auto first = Step("first", R"([
        {"m_trigger": "OnUpdate", "m_actionFunction": "Nothing"},
        {"m_trigger": "OnUpdate", "m_actionFunction": "MoveOnStep"},
        {"m_trigger": "OnExit", "m_actionFunction": "EndScenario", "m_actionValues": ["cleared"]}])");
    // The action needs the step object itself, which the JSON text can't hold. Index 1 is
    // MoveOnStep, so the order of the list above matters.
    first->m_stepActions[1]->SetActionValues({Value(last)});
    // This step removes itself while it is being entered, which the player must survive. Its bell
    // must stay silent afterwards.
    const auto brief = Step("brief", R"([
        {"m_trigger": "OnEnter", "m_actionFunction": "RemoveStep", "m_actionValues": ["brief"]},
        {"m_trigger": "OnEvent", "m_eventListened": "Bell", "m_targetedReflectionClass": "ActionSystemTest", "m_actionFunction": "Tell",
         "m_actionValues": ["never"]}])");
    ScenarioManager::LoadScenario(Of({first, brief}));
    Frame();
    ScenarioPlayer& player = ScenarioManager::Player();
    EXPECT_EQ(player.m_status, ScenarioStatus::unfinished);
    // MoveOnStep takes out the first step, whose OnExit sets the status to cleared, and enters the
    // last one in the same frame.
    EXPECT_EQ(Frame(), "in ") << "a function that there isn't stops nothing";
    EXPECT_EQ(player.m_status, ScenarioStatus::cleared);
    NotificationCenter::Notify(nullptr, "Bell");
    // A cleared status doesn't stop the player: the last step goes on listening and updating.
    EXPECT_EQ(Frame(), "bell . ");
    EXPECT_EQ(player.m_currentSteps, std::vector{last});
    // An unknown id is simply ignored, while the group number finds the last step.
    player.RemoveStepByID("nobody");
    player.RemoveStepByGroup(7);
    EXPECT_EQ(Frame(), "out ");
    EXPECT_TRUE(player.m_currentSteps.empty());
}

TEST_F(ScenarioPlayerTest, AnotherFunctionKeepsTheValuesThatItCanTake)
{
    StepAction action;
    action.SetActionFunction("RemoveStep");
    ASSERT_EQ(action.ActionValues().size(), 1u);
    EXPECT_TRUE(action.ActionValues()[0].IsText());
    // One value more than RemoveStep takes. The next function has a single parameter, so the
    // surplus is dropped.
    action.SetActionValues({Value(std::string("a")), Value(2)});
    action.SetActionFunction("RemoveSteps");
    EXPECT_EQ(action.ActionValues().size(), 1u);
    action.SetActionFunction("");
    EXPECT_TRUE(action.ActionValues().empty());
}
} // namespace
