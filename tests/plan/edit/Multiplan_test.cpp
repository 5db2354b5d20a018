// Several plans of one map: adding, copying and erasing them, and which one is edited afterwards.
#include "plan/edit/Multiplan.h"

#include "army/ArmyFixture.h"
#include "core/event/NotificationCenter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/widget/Button.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupSystem.h"

namespace
{
// Drives the bar of plans against the fixture's fake server: a test sets the next answer, presses
// something on the bar, and reads the outcome from Plans and from the number of requests sent.
// Answers arrive later, so tests that expect one wait with Await.
class MultiplanTest : public ArmyFixture
{
protected:
    MultiplanTest()
    {
        // Any scene that is asked for comes back empty, so a map can be opened without its
        // content.
        m_world.SetSceneSource([](const std::string&) { return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(); });
        m_user->OptionsUnlocked() = {"multi_plan_2", "multi_plan_3"};
    }

    /// Adds p_count plans, opens the one with this index in the editor, and makes the bar.
    void Edit(int p_index, int p_count)
    {
        // The plans are called a, b, c by their position, and each gets a squad so that it isn't
        // empty. With p_count 0 nothing is added and the plans that are already there are opened
        // again.
        for (int i = 0; i < p_count; ++i)
            AddSquad(AddPlan(std::string(1, static_cast<char>('a' + i))), 0, m_dwarf, m_peasant, 1);
        User::UpdatePlanIndex(m_map->m_nameKey);
        Session::LoadUserOutpost(User::GetPlan(m_map->m_nameKey, p_index));
        m_user->SetIndexPlanSelected(p_index);
        // One second passes in small frames, so that the map is open before the bar is made.
        for (int i = 0; i < 10; ++i)
            m_world.Frame(0.1);
        SceneObject& bar = SceneObject::Create("Bar");
        m_bar = bar.AddComponent<Multiplan>();
        // The first three buttons become the places for plans and the fourth becomes m_add. They
        // are all assigned before the next frame, in which the bar works with them.
        for (int i = 0; i < 4; ++i)
        {
            SceneObject& button = SceneObject::Create("Button", &bar);
            button.AddComponent<RectTransform>();
            Ref<Button>& place = i < 3 ? m_bar->m_buttonsPlans.emplace_back() : m_bar->m_add;
            place = button.AddComponent<Button>();
        }
        m_world.Frame(0.1);
    }
    std::string Plans() const
    {
        // Writes each plan as its id and index, with a star on the selected one. For example, "a0
        // b1* " means two plans with b selected; a space follows each plan, the last one too.
        std::string plans;
        for (const auto& plan : User::GetZerkavon(m_map->m_nameKey)->m_plans)
            plans += plan->m_id + std::to_string(plan->m_index) + (plan->m_index == m_user->IndexPlan(m_map) ? "* " : " ");
        return plans;
    }
    /// Asks to erase the plan whose window is open, and says yes.
    void Erase() const
    {
        m_bar->ErasePlan();
        // No window opens when erasing is refused, and then there is nothing to confirm.
        if (SceneObject* const question = PopupSystem::CurrentPopup())
            question->GetComponent<PopupInfoDisplay>()->OnConfirmClick();
    }
    std::size_t SentRequests() { return m_server.Calls().size(); }

    Ref<Multiplan> m_bar;
};

TEST_F(MultiplanTest, TheBarGrowsWithWhatIsUnlocked)
{
    m_user->OptionsUnlocked() = {"multi_plan_2"};
    Edit(0, 1);
    EXPECT_TRUE(m_bar->m_add->Owner().IsActive());
    EXPECT_FALSE(m_bar->m_buttonsPlans[0]->m_interactable) << "there is nothing to choose";
    // The new plan has no id from the server yet, so it shows as a bare "1". One option unlocked
    // means two plans at most, which is why the button for adding goes away.
    m_bar->CreatePlan();
    m_bar->ClosePopup();
    EXPECT_EQ(Plans(), "a0 1* ");
    EXPECT_FALSE(m_bar->m_add->Owner().IsActive());
    EXPECT_TRUE(m_bar->m_buttonsPlans[1]->m_interactable);
    EXPECT_EQ(SentRequests(), 0u) << "an empty plan is nobody's business";
}

TEST_F(MultiplanTest, APlanThatASeasonUnlocksShowsInTheOpenEditor)
{
    m_user->OptionsUnlocked().clear();
    Edit(0, 1);
    EXPECT_FALSE(m_bar->m_add->Owner().IsActive());
    m_user->OptionsUnlocked() = {"multi_plan_2"};
    // The open bar isn't told when the options change; this event makes it look at them again.
    NotificationSystem::Publish(LeagueResultEvent());
    EXPECT_TRUE(m_bar->m_add->Owner().IsActive());
}

TEST_F(MultiplanTest, ACopyNeedsTheServersId)
{
    Edit(0, 1);
    // This answer succeeds but carries no battle_plan_id, so no copy may appear, not even after
    // some frames.
    m_server.SetAnswer(R"([{"success":{}}])");
    m_bar->CreateCopy();
    ASSERT_TRUE(Await([&] { return SentRequests() == 1; }));
    for (int i = 0; i < 5; ++i)
        m_world.Frame(0.1);
    EXPECT_EQ(Plans(), "a0* ");
    m_server.SetAnswer(R"([{"success":{"battle_plan_id":"new"}}])");
    // Sends the request once more, now with an id in the answer. The copy is added behind the
    // original, gets selected, and has the original's squad.
    Quorvel::NotificationCenter::Notify({}, "RetryMultiplanRequest");
    ASSERT_TRUE(Await([&] { return Plans() == "a0 new1* "; })) << Plans();
    EXPECT_EQ(Session::PlanEdited()->m_squads.size(), 1u);
}

TEST_F(MultiplanTest, ErasingKeepsTheEditedPlanOrItsNeighbour)
{
    struct Case
    {
        int m_selected, m_erased;
        const char* m_after;
    };
    // The remaining plans are numbered anew from 0. Erasing a while c is edited moves c from 2 to
    // 1, and it stays selected. When the edited plan itself goes, its successor takes over, or the
    // one before it if it was the last: c erased at 2 leaves b at 1.
    for (const Case& each : {Case{2, 2, "a0 b1* "}, Case{2, 0, "b0 c1* "}, Case{0, 1, "a0* c1 "}, Case{0, 0, "b0* c1 "}})
    {
        // The user lives through all the cases, so the plans of the previous one have to go first.
        m_user->m_plans.clear();
        Edit(each.m_selected, 3);
        m_server.SetAnswer(R"([{"success":{}}])");
        m_bar->DisplayPopup(each.m_erased);
        Erase();
        ASSERT_TRUE(Await([&] { return User::GetZerkavon(m_map->m_nameKey)->m_plans.size() == 2; }));
        EXPECT_EQ(Plans(), each.m_after);
        // Otherwise the old bar would stay in the world beside the one that the next Edit makes.
        if (m_bar) // unless the map was opened anew
            DestroyNow(&m_bar->Owner());
    }
}

TEST_F(MultiplanTest, LeavingBeforeTheAnswerStillUpdatesThePlans)
{
    Edit(2, 3);
    m_server.SetAnswer(R"([{"success":{"battle_plan_id":"new"}}])");
    m_bar->DisplayPopup(2);
    Erase();
    // The bar is gone before the answer arrives, so the change to the plans must not depend on it.
    DestroyNow(&m_bar->Owner());
    Session::SetState(UserState::EditingActive);
    ASSERT_TRUE(Await([&] { return Plans() == "a0 b1* "; })) << Plans();

    // Opens the two plans that are left, with a selected. The copy arrives after the bar has gone:
    // it is added as number 2, but a stays selected, unlike a copy made with the bar still open.
    Edit(0, 0);
    m_bar->CreateCopy();
    DestroyNow(&m_bar->Owner());
    Session::SetState(UserState::EditingActive);
    ASSERT_TRUE(Await([&] { return Plans() == "a0* b1 new2 "; })) << Plans();
}

TEST_F(MultiplanTest, TheLastPlanAndOneThatTheServerDoesNotKnowCanNotBeErased)
{
    Edit(0, 1);
    m_bar->DisplayPopup(0);
    Erase();
    // With a second plan there, the rule about the last one no longer applies. This one is refused
    // because the server doesn't know it.
    AddPlan("");
    m_bar->DisplayPopup(1);
    Erase();
    m_world.Frame(0.1);
    EXPECT_EQ(SentRequests(), 0u);
}
} // namespace
