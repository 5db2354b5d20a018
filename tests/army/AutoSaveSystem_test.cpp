/*
 * Checks when changed armies and plans are sent to a local test server, and when squads are
 * refilled. A save sends the dirty plans in one batch, and the flags are cleared only once the
 * answers have arrived, so the tests set the answers first, start a save and then wait for the
 * flags. The number of sent requests shows whether a save was skipped, joined or repeated. The
 * last two tests turn to FillSquadSystem, which refills squads over time and tells how long that
 * takes.
 */
#include "army/AutoSaveSystem.h"

#include "army/ArmyFixture.h"
#include "army/FillSquadSystem.h"
#include "battle/deployment/DeploymentSystem.h"

namespace
{
class AutoSaveSystemTest : public ArmyFixture
{
protected:
    // Three unsaved plans, the last of them without an id. The copied list holds the same plans as
    // the user's, so changes through either are seen by both.
    AutoSaveSystemTest()
    {
        for (const char* id : {"a", "b", ""})
            AddSquad(AddPlan(id), 0, m_dwarf, m_peasant, 1)->SetDirty(true);
        m_plans = m_user->m_plans.at(0)->m_plans;
        m_saver = SceneObject::Create("Saver").AddComponent<AutoSaveSystem>();
    }

    /// The number of sent requests, without those that create a plan.
    std::size_t SentRequests()
    {
        // One call carries a batch of several requests, so counting the calls would not tell how
        // many plans were sent.
        std::size_t count = 0;
        for (const auto& call : m_server.Calls())
            for (const Value& request : ReadJson(call.body).m_value["requests"].Items())
                count += request["path"].AsText().ends_with("/new") ? 0 : 1;
        return count;
    }

    std::vector<std::shared_ptr<Army>> m_plans;
    Ref<AutoSaveSystem> m_saver;
};

TEST_F(AutoSaveSystemTest, PlansAreSavedTogetherAndNewerChangesAgain)
{
    m_server.SetAnswer(R"([{"success":{}},{"success":{}}])");
    m_saver->SavePlans();
    // The first save is still under way, so this one sends nothing. Otherwise four requests would
    // be counted below.
    m_saver->SavePlans();
    // This change comes after the plan was sent. The answer must not clear its flag, or the new
    // order would be lost.
    m_plans[1]->m_squads[0]->SetOrder({1, 0, 1}, false);
    ASSERT_TRUE(Await([&] { return !m_plans[0]->Dirty(); }));
    EXPECT_EQ(SentRequests(), 2u) << "one batch, without the plan that the server does not know";
    EXPECT_TRUE(m_plans[1]->Dirty());
    EXPECT_TRUE(m_plans[2]->Dirty()) << "it could not be made, and is to be asked for again";

    m_server.SetAnswer(R"([{"success":{}}])");
    m_saver->SavePlans();
    ASSERT_TRUE(Await([&] { return !m_plans[1]->Dirty(); }));
    EXPECT_EQ(SentRequests(), 3u);
}

TEST_F(AutoSaveSystemTest, ChangesDuringASaveAreSavedWhenTheSceneEnds)
{
    m_server.SetAnswer(R"([{"success":{}},{"success":{}}])");
    m_saver->SavePlans();
    for (const int i : {0, 1})
        m_plans[static_cast<std::size_t>(i)]->m_squads[0]->SetOrder({1, 0, 1}, false);
    // Both plans have been sent once and changed since. The end of the saver has to send them
    // again, which makes four requests.
    Destroy(&m_saver->Owner());
    ASSERT_TRUE(Await([&] { return !m_plans[0]->Dirty() && !m_plans[1]->Dirty(); }));
    EXPECT_EQ(SentRequests(), 4u);
}

TEST_F(AutoSaveSystemTest, AfterAFailedSavePlansStayDirtyAndTheNextSaveRuns)
{
    // One error spoils the whole batch: the first plan stays dirty too, although its own answer
    // was a success.
    m_server.SetAnswer(R"([{"success":{}},{"error":"no","code":400}])");
    m_saver->SavePlans();
    ASSERT_TRUE(Await(
        [&]
        {
            // Calls during the running save do nothing, so it is asked again until a second batch
            // of two has gone out.
            m_saver->SavePlans();
            return SentRequests() >= 4;
        }));
    EXPECT_TRUE(m_plans[0]->Dirty() && m_plans[1]->Dirty());
}

TEST_F(AutoSaveSystemTest, APlanThatLostItsLastSquadIsSaved)
{
    m_plans[0]->SetDirty(false);
    m_plans[1]->SetDirty(false);
    Session::SetPlanEdited(m_plans[0]);
    // The dirty mark goes away with the squad that carried it. NeedsSave has to notice the loss by
    // other means.
    m_plans[0]->m_squads[0]->Remove();
    EXPECT_FALSE(m_plans[0]->Dirty());
    m_server.SetAnswer(R"([{"success":{}}])");
    m_saver->SavePlans();
    ASSERT_TRUE(Await([&] { return !m_plans[0]->NeedsSave(); }));
    EXPECT_EQ(SentRequests(), 1u);
}

TEST_F(AutoSaveSystemTest, DestroyingTheSaverStillSavesTheArmy)
{
    for (const auto& plan : m_plans)
        plan->SetDirty(false);
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1)->SetDirty(true);
    m_server.SetAnswer(R"([{"success":{}}])");
    Destroy(&m_saver->Owner());
    ASSERT_TRUE(Await([&] { return !m_user->ActiveArmy()->Dirty(); }));
    EXPECT_EQ(SentRequests(), 1u);
}

TEST_F(AutoSaveSystemTest, NothingIsSavedInTheTutorial)
{
    m_user->SetTutoState(TutorialState::Step03_Worldmap);
    AutoSaveSystem::TriggerSave();
    m_world.Frame(0);
    EXPECT_EQ(SentRequests(), 0u);
    EXPECT_TRUE(m_plans[0]->Dirty());
}

/// Army and plans are still empty then, and would replace those on the server.
TEST_F(AutoSaveSystemTest, NothingIsSavedDuringASignIn)
{
    // The army is dirty throughout, so only the sign-in holds the save back. Once the user is
    // logged in, the same change is sent.
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 1)->SetDirty(true);
    m_user->SetLoginState(LoginStatus::CurrentlyLogin);
    AutoSaveSystem::BatchArmyUpdate();
    AutoSaveSystem::SaveAndWait();
    EXPECT_FALSE(AutoSaveSystem::IsSaving());
    EXPECT_TRUE(m_server.Calls().empty());

    m_user->SetLoginState(LoginStatus::IsLogged);
    m_server.SetAnswer(R"([{"success":{}}])");
    AutoSaveSystem::TriggerSave();
    EXPECT_TRUE(Await([&] { return !m_user->ActiveArmy()->Dirty(); }));
}

TEST_F(AutoSaveSystemTest, SquadsAreFilledEveryTwoSeconds)
{
    const auto squad = AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 0);
    SceneObject::Create("Deployment").AddComponent<DeploymentSystem>();
    SceneObject::Create("Filler").AddComponent<FillSquadSystem>();
    const auto wait = [this]
    {
        // 22 steps of 0.1 seconds are 2.2 seconds, just enough for one refill.
        for (int i = 0; i < 22; ++i)
            m_world.Frame(0.1);
    };
    wait();
    EXPECT_EQ(squad->m_units.size(), 5u);
    // The attack army already uses all 5 peasants in stock, yet the plan is filled as well: plans
    // don't compete with it for troops.
    EXPECT_EQ(m_plans[2]->m_squads[0]->m_units.size(), 5u);

    Session::SetState(UserState::WatchingReplay);
    squad->m_units.clear();
    wait();
    EXPECT_TRUE(squad->m_units.empty());
    Session::SetState(UserState::EditingActive);
    wait();
    EXPECT_EQ(squad->m_units.size(), 5u);
}

TEST_F(AutoSaveSystemTest, TheSlowestCampDecidesTheRefillTime)
{
    AddSquad(m_user->ActiveArmy(), 0, m_dwarf, m_peasant, 0);
    AddSquad(m_user->ActiveArmy(), 1, m_dwarf, m_archer, 0);
    Unit unit;
    EXPECT_EQ(FillSquadSystem::GetTimeToRefillSquads(unit), 0);
    EXPECT_EQ(unit, nullptr);
    Stock(m_peasant, 1);
    Stock(m_archer, 2);
    // The next peasant is ready in 4 seconds and three more take 10 each, which makes 34. The one
    // missing archer takes 30, so the peasants decide.
    m_user->UnitRoster()->SetStock(m_peasant, 1, kNow + 4);
    EXPECT_DOUBLE_EQ(FillSquadSystem::GetTimeToRefillSquads(unit), 34) << "four peasants of 10 seconds, the first 6 of them done";
    EXPECT_EQ(unit, m_peasant);
    const auto missing = FillSquadSystem::GetMissingTroopsInActiveArmy();
    EXPECT_THAT(missing, testing::ElementsAre(std::pair(m_peasant, 4), std::pair(m_archer, 1)));
}
} // namespace
