// Changes to the plans of one map, many of them random, over a connection that can fail. No plan is ever lost.
#include "app/GameFixture.h"
#include "army/Army.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/PlanCreation.h"
#include "plan/Zerkavon.h"
#include "plan/edit/Multiplan.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "world/Map.h"

#include <gmock/gmock.h>
#include <random>

namespace
{
class PlanWalk : public GameFixture
{
public:
    PlanWalk()
    {
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        OpenEditor();
    }

    // --- What the player does ---
    void Add()
    {
        if (Plans().size() < kMostPlans)
            Bar().CreatePlan();
    }
    void Copy()
    {
        if (Plans().size() < kMostPlans)
            Insist([this] { Bar().CreateCopy(); });
    }
    void Erase()
    {
        Insist([this, plan = AnyPlan()] { ErasePlan(plan); });
    }
    void Open()
    {
        Bar().DisplayPopup(AnyPlan());
        Bar().OpenPlan();
    }
    /// Sets the open plan's first squad, on a place that no squad had before: this tells the plan from all others.
    void Fill()
    {
        Army& plan = *Session::PlanEdited();
        const auto squad = plan.m_squads.empty() ? plan.AddSquad(TeamPlayer::Passive, 0) : plan.m_squads[0];
        squad->m_hero = Session::FindUnit("unit.dwarf.name");
        squad->m_units = {Session::FindUnit("unit.peasant.name")};
        squad->SetDeployPosition({0.1f * static_cast<float>(++_places), 0, 8}, false, false);
        squad->SetDirty(true);
        PlanCreation::Start(plan);
    }
    void Empty()
    {
        if (const auto& squads = Session::PlanEdited()->m_squads; !squads.empty())
            squads[0]->Remove();
    }
    void Save() { AutoSaveSystem::TriggerSave(); }
    /// Requests all plans from the server and opens the plan again, as after a conquest.
    void Conquer()
    {
        Quorvel::RequestManager::SendEvent("user_zerkavons_get");
        Frame();
        Session::LoadUserOutpost(Session::PlanEdited());
    }
    void StartAnew()
    {
        Mend();
        AutoSaveSystem::SaveAndWait();
        const std::vector<std::string> seen = Squads();
        if (m_dice() % 2 == 0)
            Break(); // the next start may fail to send the new indexes of the plans
        StartGame();
        ASSERT_TRUE(ReachCamp());
        EXPECT_EQ(Squads(), seen);
        OpenEditor();
    }

    // --- What the connection does ---
    void Break()
    {
        constexpr const char* kRequests[] = {"user_zerkavons_update", "user_zerkavons_new", "user_zerkavons_delete"};
        Server::Fault fault{.m_request = kRequests[m_dice() % std::size(kRequests)], .m_times = -1};
        if (m_dice() % 2 == 0)
            fault.m_status = 503;
        else
            fault.m_cut = 0; // the server carries out the request, but its reply gets lost
        m_server->Control().Add(fault);
    }
    void Mend() { m_server->Control().ClearFaults(); }

protected:
    static std::vector<std::shared_ptr<Army>> Plans() { return User::GetZerkavon(Assets::Load<Map>(kMap)->m_nameKey)->m_plans; }
    /// The first squad of each plan that has squads, as text.
    static std::vector<std::string> Squads()
    {
        std::vector<std::string> squads;
        for (const auto& plan : Plans())
            if (!plan->m_squads.empty())
                squads.push_back(plan->JSON(true, 0, false)["squads"][0]["data"].AsText());
        return squads;
    }
    void OpenEditor()
    {
        m_world->SetSceneSource(&BareScene);
        Session::LoadUserOutpost(Assets::Load<Map>(kMap));
        FinishLoading();
    }
    Multiplan& Bar() { return *m_world->FindComponent<Multiplan>(); }
    /// Asks to erase this plan, and says yes.
    void ErasePlan(int p_index)
    {
        Bar().DisplayPopup(p_index);
        Bar().ErasePlan();
        const SceneObject* const popup = PopupSystem::CurrentPopup();
        if (PopupInfoDisplay* const question = popup ? popup->GetComponent<PopupInfoDisplay>() : nullptr)
            question->OnConfirmClick();
    }
    void Do(std::initializer_list<void (PlanWalk::*)()> p_steps)
    {
        for (const auto step : p_steps)
        {
            (this->*step)();
            FinishLoading();
        }
    }

    std::mt19937 m_dice;

private:
    static constexpr const char* kMap = "Map/MapFord";
    static constexpr std::size_t kMostPlans = 3;

    /// The plan editor with only its bar of plans and the automatic save. All other scenes are empty.
    static std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> BareScene(const std::string& p_name)
    {
        auto editor = std::make_shared<SceneObject>();
        if (p_name == "OutpostScene")
        {
            editor->AddComponent<AutoSaveSystem>();
            editor->AddComponent<Multiplan>();
        }
        return std::make_unique<std::vector<std::shared_ptr<SceneObject>>>(1, editor);
    }
    int AnyPlan() { return static_cast<int>(m_dice() % Plans().size()); }
    /// Makes the change. When it fails, makes it again over a good connection.
    void Insist(const std::function<void()>& p_change)
    {
        const std::size_t before = Plans().size();
        p_change();
        FinishLoading();
        if (Plans().size() != before)
            return;
        Mend();
        p_change();
    }

    int _places = 0;
};

TEST_F(PlanWalk, ANewSignInShowsTheSamePlans)
{
    using T = PlanWalk;
    constexpr std::pair<const char*, void (T::*)()> kSteps[] = {
        {"adds", &T::Add},         {"copies", &T::Copy},  {"erases", &T::Erase},     {"opens", &T::Open},   {"fills", &T::Fill},
        {"empties", &T::Empty},    {"saves", &T::Save},   {"conquers", &T::Conquer}, {"breaks", &T::Break}, {"mends", &T::Mend},
        {"starts", &T::StartAnew}, {"erases", &T::Erase}, {"adds", &T::Add}};
    const int seed = testing::UnitTest::GetInstance()->random_seed();
    m_dice.seed(static_cast<unsigned>(seed));
    std::string way;
    for (int i = 0; i < 600 && !HasFailure(); ++i)
    {
        const auto& [name, step] = kSteps[m_dice() % std::size(kSteps)];
        SCOPED_TRACE(fmt::format("--gtest_random_seed={}:{}", seed, way += fmt::format(" {}", name)));
        Do({step});
        for (const auto plans = Plans(); const auto& plan : plans)
            EXPECT_TRUE(plan->m_id.empty() || std::ranges::count(plans, plan->m_id, &Army::m_id) == 1) << "two plans have one id";
    }
    StartAnew();
}

TEST_F(PlanWalk, ANewPlanReplacesNoneWhenTheAnswerToADeletionWasLost)
{
    for (const bool hasConquered : {false, true})
    {
        while (Plans().size() > 1)
            Do({&PlanWalk::Erase});
        Do({&PlanWalk::Fill, &PlanWalk::Add, &PlanWalk::Copy, &PlanWalk::Fill, &PlanWalk::Save});
        m_server->Control().Add({.m_request = "user_zerkavons_delete", .m_times = -1, .m_cut = 0});
        ErasePlan(0);
        FinishLoading();
        ASSERT_EQ(Plans().size(), 3u) << "for the server, the last one now stands where he sees the empty one";
        const auto empty = Plans()[1];
        const std::string last = Squads().back();
        if (hasConquered)
            Do({&PlanWalk::Conquer});
        Session::LoadUserOutpost(empty);
        FinishLoading();
        m_server->Control().Add({.m_request = "user_zerkavons_new", .m_times = -1, .m_cut = 0});
        Do({&PlanWalk::Fill});
        const std::string filled = Squads().at(Squads().size() - 2);

        StartGame(); // without waiting for a save
        ASSERT_TRUE(ReachCamp());
        EXPECT_THAT(Squads(), testing::ElementsAre(filled, last));
        Mend();
        OpenEditor();
    }
}

TEST_F(PlanWalk, TheEditorStaysOnItsPlanWhenTheAnswerToADeletionWasLost)
{
    const auto empty = Session::PlanEdited();
    Do({&PlanWalk::Copy});
    m_server->Control().Add({.m_request = "user_zerkavons_delete", .m_times = -1, .m_cut = 0});
    ErasePlan(1);
    Session::LoadUserOutpost(empty);
    FinishLoading();
    Do({&PlanWalk::Fill});
    EXPECT_EQ(Session::PlanEdited(), empty);
    EXPECT_NE(empty->m_id, "");
}

TEST_F(PlanWalk, ANewPlanWhoseIdIsInUseIsCreatedAgain)
{
    Do({&PlanWalk::Fill});
    // A save from before the last start arrives late, with the index that the plan had then.
    Value late = Plans()[0]->JSON(true, 0, false);
    late.Set("index", 1);
    Quorvel::RequestManager::BatchEvent("user_zerkavons_update", late);
    Quorvel::RequestManager::BatchSend();
    FinishLoading();
    Do({&PlanWalk::Add, &PlanWalk::Fill});
    EXPECT_NE(Plans().at(0)->m_id, Plans().at(1)->m_id);
    const std::vector<std::string> seen = Squads();
    StartGame();
    ASSERT_TRUE(ReachCamp());
    EXPECT_EQ(Squads(), seen);
}

TEST_F(PlanWalk, TheChangesOfAPlanWaitWhileItIsBeingErased)
{
    Do({&PlanWalk::Fill, &PlanWalk::Copy, &PlanWalk::Fill});
    m_server->Control().Add({.m_request = "user_zerkavons_delete", .m_status = 503});
    TakeRequests();
    ErasePlan(1);
    Do({&PlanWalk::Save});
    EXPECT_THAT(TakeRequests(), testing::Not(testing::Contains("user_zerkavons_update")));
    ASSERT_EQ(Squads().size(), 2u) << "it stays, and so do its changes";
    StartAnew();
}

TEST_F(PlanWalk, AHalfMadeSquadDoesNotChangeThePlanThatIsBeingErased)
{
    Do({&PlanWalk::Fill, &PlanWalk::Copy, &PlanWalk::Save});
    const auto plan = Session::PlanEdited();
    EditSquadSystem::NewSquad(TeamPlayer::Passive, {5, 0, 8}, 1);
    ErasePlan(1);
    EditSquadSystem::Close(true); // as the back key does before the server's reply
    EXPECT_FALSE(plan->NeedsSave()) << "the server would refuse it";
    EXPECT_EQ(plan->m_squads.size(), 1u);
}
} // namespace
