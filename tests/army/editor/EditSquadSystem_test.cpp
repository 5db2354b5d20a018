// A player makes and changes squads in the editor's window.
#include "army/editor/EditSquadSystem.h"

#include "army/ArmyFixture.h"
#include "army/AutoSaveSystem.h"
#include "army/editor/EditorFinger.h"
#include "core/scene/CoroutineContainer.h"
#include "engine/content/Assets.h"
#include "engine/ui/text/Text.h"
#include "sequence/engine/SequenceData.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/Session.h"
#include "session/Tutorial.h"

namespace
{
// Every test works through the window that the player sees: NewSquad or EditSquad opens it, Choose
// and Press tap in it, and Squads then shows what became of the army. The tapping helpers run a
// frame of their own, but a direct call of EditSquadSystem does not.
class EditSquadSystemTest : public ArmyFixture
{
protected:
    EditSquadSystemTest()
    {
        // The tests for a small camp and for a first plan check that these two sequences have run,
        // so both must be set before any squad is made.
        m_data->m_tutorialInsufficientCapacity = Assets::Load<SequenceData>("Sequences/lessons/Capacity");
        m_data->m_tutorialFirstConquest = Assets::Load<SequenceData>("Sequences/lessons/FirstConquest");
        SceneObject& hosts = SceneObject::Create("Hosts");
        hosts.AddComponent<SequenceSystem>();
        hosts.AddComponent<CoroutineContainer>();
    }
    ~EditSquadSystemTest() override
    {
        // The popups and the sequences are held statically. An open window or a running sequence
        // would otherwise reach into the next test.
        PopupSystem::CloseAllPopups();
        SequenceSystem::Reset();
    }

    // This is the army's own list, not a copy, so each call shows the squads as they are at that
    // moment.
    std::vector<std::shared_ptr<Squad>>& Squads() const { return m_user->ActiveArmy()->m_squads; }
    void NewSquad(int p_index)
    {
        // The index is the squad's place in the army. The following frame lets the window appear
        // before a test taps in it.
        EditSquadSystem::NewSquad(TeamPlayer::Active, {1, 0, 2}, p_index);
        m_world.Frame(0.1);
    }
    SceneObject* Window() const { return PopupSystem::CurrentPopup(); }
    void Press(const char* p_button)
    {
        EditorFinger::Press(p_button);
        m_world.Frame(0.1);
    }
    void Choose(const Unit& p_unit)
    {
        EditorFinger::Choose(*p_unit);
        m_world.Frame(0.1);
    }
    /// Removes a message from the screen and gives its text; empty without a message.
    std::string TakeMessage()
    {
        // The text is copied before the object is destroyed. Taking the message away also means
        // that a later call can only find a new one.
        SceneObject* const message = m_world.Find("UIHelpInfo");
        const std::string text = message ? message->GetComponentInChildren<Text>()->m_text : "";
        DestroyNow(message);
        return text;
    }
    /// The number of requests that create a plan.
    std::ptrdiff_t Asked() const
    {
        // The count runs over all calls the server has had in this test, so the expected numbers
        // are totals and not differences.
        return std::ranges::count_if(m_server.Calls(),
                                     [](const auto& p_call) { return p_call.body.find("user-zerkavons/new") != std::string::npos; });
    }
    /// Makes a new plan with an empty squad, in the plan editor.
    std::shared_ptr<Army> EditPlan()
    {
        const auto plan = AddPlan("");
        // The state and the edited plan are set before the squad is made, because the squad of the
        // passive team has to land in this plan and not in the active army.
        Session::SetState(UserState::EditingPassive);
        Session::SetPlanEdited(plan);
        EditSquadSystem::NewSquad(TeamPlayer::Passive, {1, 0, 2}, 0);
        m_world.Frame(0.1);
        return plan;
    }
};

TEST_F(EditSquadSystemTest, ANewSquadGetsItsHeroAndThenItsTroops)
{
    NewSquad(0);
    ASSERT_EQ(Squads().size(), 1u);
    const auto squad = Squads()[0];
    // The squad is in the army from the moment the window opens, even before it has a hero. That
    // is why closing early has to take it out again.
    EXPECT_EQ(squad, EditSquadSystem::SquadEdited());
    EXPECT_FALSE(EditSquadSystem::EditMode());
    Choose(m_dwarf);
    EXPECT_EQ(squad->m_hero, m_dwarf);
    EXPECT_TRUE(squad->m_units.empty()) << "he waits for the choice";
    Choose(m_archer);
    // Three is less than the stock: the test for a small camp raises the dwarf's leadership.archer
    // to 9 and then gets six.
    EXPECT_EQ(squad->NumberOfUnit(m_archer->m_nameKey), 3);
    EXPECT_EQ(squad->UnitType(), m_archer);
    // With hero and troops chosen the squad is complete, so the window closes by itself and no
    // squad is being edited any more.
    EXPECT_FALSE(Window());
    EXPECT_FALSE(EditSquadSystem::SquadEdited());
}

TEST_F(EditSquadSystemTest, ANewSquadWaitsForItsTroopsWhenItsHeroIsChosenAgain)
{
    NewSquad(0);
    Choose(m_dwarf);
    // This goes back to the choice of the hero. Taking the same dwarf again must not pass for a
    // finished squad, so the window stays until troops are chosen.
    Press("Window/Content/Troops/Hero/Change");
    Choose(m_dwarf);
    EXPECT_TRUE(Squads().at(0)->m_units.empty());
    Choose(m_peasant);
    EXPECT_EQ(Squads().at(0)->UnitType(), m_peasant);
    EXPECT_FALSE(Window());
}

TEST_F(EditSquadSystemTest, AnUnfinishedSquadIsRemoved)
{
    NewSquad(0);
    Press("Window/Close");
    EXPECT_TRUE(Squads().empty());

    NewSquad(0);
    Choose(m_dwarf);
    // Holding the pointer keeps the removed squad alive, so a new squad can not get the same
    // address and the comparison below stays meaningful.
    const auto unfinished = Squads().at(0);
    EditSquadSystem::EditSquad(unfinished);
    EXPECT_EQ(EditSquadSystem::SquadEdited(), unfinished) << "a second tap on its turtle takes nothing away";
    // Starting a squad in another place drops the unfinished one first, so the army still has one
    // squad, and it is the new one.
    NewSquad(1);
    ASSERT_EQ(Squads().size(), 1u);
    EXPECT_NE(Squads()[0], unfinished);
    PopupSystem::CloseAllPopups();
    EXPECT_TRUE(Squads().empty());
}

TEST_F(EditSquadSystemTest, ASceneChangeRemovesAnUnfinishedSquadButNoCompleteOne)
{
    const auto complete = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 5);
    EditSquadSystem::EditSquad(complete);
    // The reset stands for the change of scene. A squad with hero and troops survives it and even
    // stays the edited one.
    Session::Reset();
    EXPECT_THAT(Squads(), testing::ElementsAre(complete));
    EXPECT_EQ(EditSquadSystem::SquadEdited(), complete);

    NewSquad(1);
    // The dwarf already leads the complete squad, so the new one needs another hero to get
    // halfway.
    Choose(m_sculptor);
    Session::Reset();
    EXPECT_THAT(Squads(), testing::ElementsAre(complete));
    EXPECT_FALSE(EditSquadSystem::SquadEdited());

    const auto plan = EditPlan();
    Choose(m_dwarf);
    Session::SetOpponent(nullptr); // a challenge comes before its scene
    Session::Reset();
    // Here the unfinished squad belongs to the plan, so the clean-up has to look there and not
    // only in the active army.
    EXPECT_TRUE(plan->m_squads.empty());
}

TEST_F(EditSquadSystemTest, InTheCampTwoHeroesChangePlaces)
{
    const auto first = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_archer, 3);
    const auto second = AddSquad(m_user->ActiveArmy(), 1, m_sculptor, m_peasant, 4);
    EditSquadSystem::EditSquad(first);
    Press("Window/Content/Troops/Hero/Change");
    // The sculptor already leads the second squad, so the two squads exchange heroes and neither
    // is lost. The archers of the first squad do not suit its new hero and give way to peasants.
    Choose(m_sculptor);
    EXPECT_EQ(first->m_hero, m_sculptor);
    EXPECT_EQ(second->m_hero, m_dwarf);
    EXPECT_EQ(first->UnitType(), m_peasant) << "the sculptor leads no archers";
    EXPECT_FALSE(Window());
    EXPECT_EQ(Squads().size(), 2u);
}

TEST_F(EditSquadSystemTest, AHeroWithASquadCanNotLeadANewOne)
{
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 5);
    NewSquad(1);
    // A new squad has no hero to give in exchange, so there is no swap as between two finished
    // squads: the choice is refused with a message.
    Choose(m_dwarf);
    EXPECT_EQ(TakeMessage(), "This hero already leads a squad.");
    // This choice is refused as well, but silently, and the squad still has no hero.
    Choose(m_stranger);
    EXPECT_EQ(TakeMessage(), "");
    EXPECT_FALSE(Squads().at(1)->m_hero);
}

TEST_F(EditSquadSystemTest, ASquadKeepsItsTroopsWhenTheChosenOnesAreAllInSquads)
{
    const auto squad = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 5);
    // The dwarf could lead three archers, but the sculptor's squad takes six, which is the whole
    // stock. What stops the choice is the empty stock and not his leadership.
    m_dwarf->m_template.m_intVariables = {{"leadership.peasant", 5}, {"leadership.archer", 3}};
    m_sculptor->m_template.m_intVariables = {{"leadership.archer", 6}};
    AddSquad(m_user->ActiveArmy(), 1, m_sculptor, m_archer, 6);
    EditSquadSystem::EditSquad(squad);
    // EditSquad is called directly here, so the test itself runs the frame that NewSquad would
    // have run.
    m_world.Frame(0.1);
    Choose(m_archer);
    EXPECT_EQ(TakeMessage(), "All of them are in squads.");
    EXPECT_EQ(squad->UnitType(), m_peasant);
    EXPECT_TRUE(Window());
}

TEST_F(EditSquadSystemTest, ASquadIsDissolved)
{
    const auto squad = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 5);
    EditSquadSystem::EditSquad(squad);
    Press("Window/Content/Troops/Dissolve");
    EXPECT_TRUE(Squads().empty());
    EXPECT_FALSE(Window());
}

TEST_F(EditSquadSystemTest, TheTutorialOpensItOnlyForItsFirstSquad)
{
    const auto squad = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 5);
    m_user->SetTutoState(TutorialState::Step01_EditSquad);
    EditSquadSystem::EditSquad(squad);
    EXPECT_FALSE(Window());
    NewSquad(1);
    EXPECT_TRUE(Window());
    // The window must be gone before the next step. Otherwise it would still be open at the end,
    // and the last check would say nothing about Step03_Worldmap.
    EditSquadSystem::Close(true);
    m_user->SetTutoState(TutorialState::Step03_Worldmap);
    NewSquad(1);
    EXPECT_FALSE(Window());
}

TEST_F(EditSquadSystemTest, ACampThatIsTooSmallIsExplainedOnce)
{
    // The dwarf may lead nine archers but only six exist. This gap of three is what starts the
    // explanation.
    m_dwarf->m_template.m_intVariables = {{"leadership.archer", 9}};
    NewSquad(0);
    Choose(m_dwarf);
    Choose(m_archer);
    EXPECT_EQ(Squads().at(0)->NumberOfUnit(m_archer->m_nameKey), 6) << "all that there are";
    EXPECT_TRUE(Tutorial::TutorialCompleted("insufficient_unit_capacity"));
    // The first explanation is removed by hand, so anything found under this name later would be a
    // second one.
    DestroyNow(m_world.Find("Capacity"));
    EditSquadSystem::EditSquad(Squads()[0]);
    EditSquadSystem::Close(true);
    EXPECT_FALSE(m_world.Find("Capacity"));
}

TEST_F(EditSquadSystemTest, ANewPlanAsksForItsIdWithEachSaveUntilItHasOne)
{
    // The first request fails, so the plan stays without an id and the next save has to ask again.
    m_server.SetAnswer(R"([{"error":"busy","code":500}])");
    const auto plan = EditPlan();
    Choose(m_dwarf);
    Choose(m_peasant);
    EXPECT_TRUE(Tutorial::TutorialCompleted("first_conquest"));
    // The failed answer has to be dealt with before the next one is set. Otherwise the first
    // request could receive the good answer.
    ASSERT_TRUE(Await([] { return !HttpClient::IsBusy(); }));
    EXPECT_EQ(Asked(), 1);

    // Meanwhile the player returns to the camp: the attack army must not get the plan's id.
    Session::SetPlanEdited(nullptr);
    Session::SetState(UserState::EditingActive);
    m_server.SetAnswer(R"([{"success":{"battle_plan_id":"p7"}}])");
    AutoSaveSystem& saver = SceneObject::Create("Saver").AddComponent<AutoSaveSystem>();
    // Two saves follow each other while the request is still under way. They lead to one more
    // request and not two, which makes a total of two.
    saver.SavePlans();
    saver.SavePlans();
    // The order changes after the request has left. The answer brings the id but must not mark
    // this newer change as saved.
    plan->m_squads.at(0)->SetOrder({4, 0, 4}, false);
    ASSERT_TRUE(Await([&] { return plan->m_id == "p7"; }));
    EXPECT_TRUE(plan->Dirty()) << "its order came later";
    EXPECT_EQ(Asked(), 2);
    EXPECT_TRUE(m_user->ActiveArmy()->m_id.empty());
}
} // namespace
