// The places for squads, the list of the army's squads, and the button that opens a larger card.
#include "army/card/UnitDataDisplay.h"
#include "army/refill/TurtleTrainingLoaderDisplay.h"
#include "army/slot/ActiveArmyDisplay.h"
#include "army/slot/OpenNewSquad.h"
#include "army/slot/TroopMoreInfo.h"
#include "base/BaseFixture.h"
#include "engine/animation/AnimationSetup.h"
#include "engine/animation/Animator.h"
#include "engine/content/Assets.h"
#include "engine/physics/Collider.h"
#include "engine/ui/text/Text.h"

namespace
{
// A place is built from its template, initialised for one index, and then judged by what it offers
// and by the state of its turtle. Both depend on the army, the tutorial and the session, so a test
// sets these before it calls Place.
class OpenNewSquadTest : public BaseFixture
{
protected:
    // The tests read the states of the turtle's animator, so the animation has to be running in
    // this world.
    OpenNewSquadTest() { InstallAnimation(m_world); }

    OpenNewSquad& Place(int p_index)
    {
        // Each call makes another object, even for the same index. Earlier places stay in the
        // scene.
        auto& place = *Instantiate(*Assets::LoadTemplate("TurtlePlace")).GetComponent<OpenNewSquad>();
        place.Init(p_index, TeamPlayer::Active);
        m_world.Frame(0.1);
        return place;
    }
    void Live(double p_seconds)
    {
        // Time passes in small frames and not in one leap, so that the animation can go through
        // its states. At least the wanted time goes by.
        for (double time = 0; time < p_seconds; time += 0.1)
            m_world.Frame(0.1);
    }
    /// What the place offers: any of "hint", "build", "tap" and "new".
    static std::string Offers(const OpenNewSquad& p_place)
    {
        // The names are always joined in the same order with a space between them. One comparison
        // thus covers all four, and a failure shows the whole offer.
        std::string offers;
        const auto note = [&](bool p_is, const char* p_name)
        {
            if (p_is)
                offers += (offers.empty() ? "" : " ") + std::string(p_name);
        };
        note(p_place.m_info->IsActive(), "hint");
        note(p_place.m_build->IsActive(), "build");
        note(p_place.m_collider->IsEnabled(), "tap");
        note(p_place.Enabled(), "new");
        return offers;
    }
};

TEST_F(OpenNewSquadTest, ATurtleComesBeforeASquadCanBeMade)
{
    OpenNewSquad& place = Place(1);
    const Animator& turtle = *place.m_animator;
    EXPECT_EQ(Offers(place), "build new");
    EXPECT_EQ(turtle.CurrentState(), "Transiting");
    // The turtle is not hidden at once: it first finishes the state Transiting.
    Live(3);
    EXPECT_FALSE(place.Owner().Find("Turtle")->IsActive());

    // Building takes the button away immediately, but the tap and the hint come only when the
    // turtle has arrived, 4.5 seconds later.
    place.Build();
    m_world.Frame(0.1);
    EXPECT_EQ(Offers(place), "new") << "it is still swimming";
    EXPECT_EQ(turtle.CurrentState(), "Arriving");
    Live(4.5);
    EXPECT_EQ(Offers(place), "hint tap new");
    EXPECT_EQ(turtle.CurrentState(), "Waiting");

    AddSquad(m_user->ActiveArmy(), 1, m_dwarf, m_peasant, 5);
    // The same place is initialised again, now that its squad exists. The turtle goes directly to
    // Loaded, and the place no longer offers a new squad.
    place.Init(1, TeamPlayer::Active);
    m_world.Frame(0.1);
    EXPECT_EQ(Offers(place), "tap");
    EXPECT_EQ(turtle.CurrentState(), "Loaded");
    // A fresh place with a squad shows the same offer after its first frame, with no turtle
    // arriving before.
    EXPECT_EQ(Offers(Place(1)), "tap") << "as after a battle";
}

TEST_F(OpenNewSquadTest, TheTutorialFillsTheSecondPlace)
{
    m_user->SetTutoState(TutorialState::Step01_EditSquad);
    // In this step both places can be tapped without building, but only the second one offers a
    // new squad.
    EXPECT_EQ(Offers(Place(0)), "hint tap");
    EXPECT_EQ(Offers(Place(1)), "hint tap new");
    m_user->SetTutoState(TutorialState::Step03_Worldmap);
    EXPECT_EQ(Offers(Place(1)), "");
}

TEST_F(OpenNewSquadTest, APlanHidesThePlacesThatAreTaken)
{
    const auto plan = AddPlan("a");
    Session::SetState(UserState::EditingPassive);
    Session::SetPlanEdited(plan);
    AddSquad(plan, 0, m_dwarf, m_peasant, 1);
    // In a plan the whole object of a taken place is hidden, whereas in the camp a taken place can
    // still be tapped.
    EXPECT_FALSE(Place(0).Owner().IsActive());
    OpenNewSquad& free = Place(1);
    EXPECT_TRUE(free.Owner().IsActive());
    EXPECT_TRUE(free.Enabled());
}

TEST_F(OpenNewSquadTest, ASquadThatWaitsForTroopsShowsIt)
{
    const auto squad = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1);
    OpenNewSquad& place = Place(0);
    StepAt(1);
    EXPECT_TRUE(place.m_training->IsActive());
    EXPECT_TRUE(place.GetComponent<OpenNewSquad>()->Owner().GetComponentInChildren<TurtleTrainingLoaderDisplay>());
    // The squad has one of its five peasants. Filling the list directly ends the waiting without
    // any purchase or event.
    squad->m_units.assign(5, m_peasant);
    // Two steps give the place time to notice the full squad and to put its loader away.
    StepAt(1);
    StepAt(1);
    EXPECT_FALSE(place.m_training->IsActive());
}

TEST_F(OpenNewSquadTest, ASmallCardOpensALargerOne)
{
    auto& larger = SceneObject::Create("Larger").AddComponent<UnitDataDisplay>();
    // The larger card starts hidden, so that a call of Display can be seen by its effect.
    larger.Owner().SetActive(false);
    SceneObject& small = SceneObject::Create("Small");
    auto& card = small.AddComponent<UnitDataDisplay>();
    auto& button = small.AddComponent<TroopMoreInfo>();
    button.m_info = &larger;
    button.Display();
    EXPECT_FALSE(larger.Owner().IsActive()) << "an empty card has nothing to show";
    // Only now does the small card hold a unit. Display then hands this unit to the larger card
    // and shows it.
    card.SetUnitData(m_archer, false, true);
    button.Display();
    EXPECT_TRUE(larger.Owner().IsActive());
    EXPECT_EQ(larger.m_unit, m_archer);
    button.Hide();
    EXPECT_FALSE(larger.Owner().IsActive());
}

TEST_F(OpenNewSquadTest, TheListShowsEverySquadAndFollowsItsTroops)
{
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1);
    const auto second = AddSquad(m_user->ActiveArmy(), 1, m_sculptor, m_peasant, 2);
    auto& list = SceneObject::Create("List").AddComponent<ActiveArmyDisplay>();
    list.m_cell = Assets::LoadTemplate("SquadCell");
    list.m_root = SceneObject::Create("Cells");
    m_world.Frame(0.1);
    ASSERT_EQ(list.m_root->ChildCount(), 2u);
    // The reference to the text is kept over the change. The list therefore has to write into its
    // existing cell and must not build a new one.
    const Text& troops = *list.m_root->ChildAt(1).Find("Troops")->GetComponent<Text>();
    EXPECT_EQ(troops.m_text, R"(<quad class="peasant"> 2)");
    second->m_units.push_back(m_peasant);
    // The troops were changed behind the list's back, so the event has to tell it. The text is
    // right as soon as Publish returns, without another frame.
    NotificationSystem::Publish(SquadEditionEvent{second});
    EXPECT_EQ(troops.m_text, R"(<quad class="peasant"> 3)");
    m_user->ActiveArmy()->Clear();
    m_world.Frame(0.1);
    // Clearing the army publishes nothing here, and the cells that were built stay.
    EXPECT_EQ(list.m_root->ChildCount(), 2u);
}
} // namespace
