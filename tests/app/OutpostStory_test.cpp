// A player conquers an outpost, leaves the army there as its defence, harvests, and finds all of it again after a restart.
#include "app/CampaignFixture.h"
#include "base/Mine.h"
#include "base/MineOutpost.h"
#include "base/popup/BuyMinerUpgrade.h"
#include "base/view/UpgradeDisplay.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/RebootEvent.h"
#include "engine/render/Camera.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/PopupSystem.h"
#include "session/BuyHandler.h"
#include "session/SessionFixture.h"
#include "social/League.h"
#include "world/Map.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/map/OpenWorldmap.h"
#include "world/map/WorldMapPopup.h"

namespace
{
// Plays the conquest of one outpost through taps on the real scene, against a server that keeps
// the account between games. Each test begins with Settle, which prepares the army and waits until
// it is saved. AttackTheFord then starts the game anew and ends in the running battle, and Win or
// the test itself carries it to its end. What the tests check afterwards is the outpost's owner
// and the squads of its plan, often after another start, when only what the server has stored can
// still be there.
class OutpostStory : public CampaignFixture
{
protected:
    // Searches anew at each call, so that no test goes on using an outpost from before a restart.
    // The result is null until the outposts are loaded, and the callers use it without asking.
    static std::shared_ptr<Outpost> Ford()
    {
        for (const auto& outpost : StagesContainer::Outposts())
            if (outpost->GetMapName() == "MapFord")
                return outpost;
        return nullptr;
    }
    /// The player's gold, wood, stone and crystals.
    static std::vector<int> Purse()
    {
        // The order is fixed, because the harvest test picks wood by its index: 1 is Freemium2.
        std::vector<int> purse;
        for (const auto currency : {CurrencyType::Freemium1, CurrencyType::Freemium2, CurrencyType::Freemium3, CurrencyType::Premium})
            purse.push_back(Session::UserCurrent()->Bank().Get(currency));
        return purse;
    }

    void EnterRealCamp()
    {
        m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
        m_world->LoadScene("CampScene");
        Live(2);
    }
    /// Builds a storage for wood, which the outpost's harvest needs.
    void BuildLumberYard()
    {
        // A second client buys with the token of the running game, so the server books the storage
        // on the same account. It follows that a game must be signed in when this is called.
        Player player(m_server->Address());
        player.m_token = Quorvel::RequestManager::Instance().Token();
        ASSERT_TRUE(player.Send("POST", "storages/buy", Value::Of({{"resource_type", "Freemium2"}, {"index", 0}})).Has("success"));
    }
    void ReturnTheNextDay()
    {
        // The parts and the battle commander are set up again for each started game, and the real
        // scene is loaded only once the sign-in has led to the camp.
        StartGame();
        InstallEverything();
        BattleCommander::Create();
        ASSERT_TRUE(ReachCamp());
        EnterRealCamp();
    }
    void WaitForState(UserState p_state)
    {
        // Both conditions count: the state may already be right while its level is still loading.
        // After 100 frames the wait ends anyway, and the assertion below reports the state that
        // was reached.
        for (int i = 0; i < 100 && (Session::State() != p_state || Session::LevelLoading()); ++i)
            Frame();
        Live(2);
        ASSERT_EQ(Session::State(), p_state);
    }
    void OpenMap()
    {
        // An open map is left as it is, so the method can be called from either situation.
        if (!OpenWorldmap::WorldmapDisplayed())
            Tap(*m_world->Find("Interface/WorldMap"));
        ASSERT_TRUE(OpenWorldmap::WorldmapDisplayed());
        Live(1);
    }
    SceneObject& View() const { return m_world->FindComponent<WorldMapPopup>()->Owner(); }
    SceneObject& Marker()
    {
        const SceneObject& slot = *View().Find(fmt::format("Map/Slots/Slot{}", Ford()->LocationIndex()));
        // A map that the player has dragged doesn't move away to make room between markers and buttons.
        const glm::vec2 middle = glm::vec2(Graphics::Size()) * 0.5f;
        Touch(Input::Event::Kind::TouchDown, middle);
        Touch(Input::Event::Kind::TouchMove, middle + glm::vec2(100, 0));
        Touch(Input::Event::Kind::TouchUp, middle + glm::vec2(100, 0));
        for (int i = 0; i < 10 && (i == 0 || WorldMapPopup::IsGliding()); ++i) // new raids may have moved the map meanwhile
        {
            // The map's target is the slot's position with its sign turned: a slot at (300, -200)
            // needs the map at (-300, 200), which brings it to the middle. One glide may be
            // disturbed, so it is repeated while the map still moves after three seconds, ten
            // times at most.
            WorldMapPopup::AnimatePosition(-slot.GetComponent<RectTransform>()->AnchoredPosition());
            Live(3);
        }
        return slot.ChildAt(0);
    }
    // Takes the first popup on the map, so one must have been opened before, by a tap on a marker.
    SceneObject& Popup() { return View().Find("Map/Popups")->ChildAt(0); }

    void Settle()
    {
        // The yard comes after Prepare, because buying it takes the token of a game that is
        // running.
        Prepare("stage.toll", 4);
        BuildLumberYard();
        Live(12); // until the army is saved
    }
    /// Ends the game, and stores points and trophies with which the end of the season leads to another league.
    void ComeCloseToTheNextLeague()
    {
        EndGame();
        // The server is gone before its file is read and written, so it can't overwrite the change
        // with what it holds in memory. Restart follows when the file is complete.
        m_server.reset();
        const auto file = m_folder / "accounts.json";
        const Value all = Server::ReadContentFile(file);
        // The code relies on copies of a Value sharing their contents: what is set through this
        // copy, and through the temporary for the user, has to appear in the text written from
        // all.
        Value account = all[Server::kAccounts].Members().begin()->second;
        account.Set("league_points", 10);
        Value(account["user"]).Set("trophies", 99);
        std::ofstream(file) << WriteJson(all);
        Restart();
    }
    void AttackTheFord()
    {
        ReturnTheNextDay();
        OpenMap();
        // Fails early if the ford has changed hands already, since the steps below expect a marker
        // whose popup offers an attack.
        ASSERT_EQ(Ford()->Owner(), OutpostOwner::Skulls);
        Tap(*Marker().Find("Body"));
        Live(1);
        Tap(*Popup().Find("Go/Attack"));
        WaitForState(UserState::PlayingActive);
    }
    /// Wins the battle, closes the result, and returns its text.
    std::string Win()
    {
        // The statuses are ordered, and those from ActiveWin on mean that the battle has ended.
        // 5000 frames of 0.04 s allow it 200 s.
        for (int i = 0; i < 5000 && BattleSystem::Status() < BattleStatus::ActiveWin; ++i)
            Frame(0.04);
        // An ASSERT can't be used here, because it returns without a value and this method returns
        // a string.
        EXPECT_EQ(BattleSystem::Status(), BattleStatus::ActiveWin);
        Live(12);
        // The text is copied before the tap, as the window may be gone after it.
        std::string told = PopupPart("Window/Info").GetComponent<Text>()->m_text;
        Tap(PopupPart("Window/Close"));
        return told;
    }
};

TEST_F(OutpostStory, AnOutpostIsConqueredHarvestedAndKept)
{
    Settle();
    AttackTheFord();
    EXPECT_EQ(Win(), "Willow Ford is yours. You sent the Skulls packing!");

    WaitForState(UserState::EditingPassive);
    EXPECT_EQ(Session::MapCurrent()->m_nameKey, "MapFord") << "the conquest opens the outpost's plan";
    const std::size_t defenders = Session::PlanEdited()->m_squads.size();
    EXPECT_GT(defenders, 0u) << "the conquerors stay as the first defence";
    EXPECT_EQ(Ford()->Owner(), OutpostOwner::Me);
    EXPECT_GT(Ford()->Shield(), 0);

    // Looks for the object at each call, because it isn't there on the first visit and is on the
    // second.
    const auto warPoint = [this] { return m_world->Find("Interface/UserBar/League/LeaguePoint"); };
    const auto visitMap = [&](double p_seconds)
    {
        // Closes the map first, so that the tap opens it again and counts as a new visit.
        OpenWorldmap::DisplayWorldMap(false);
        Tap(*m_world->Find("Interface/WorldMap"));
        Live(p_seconds);
    };
    visitMap(0.5);
    EXPECT_FALSE(Ford()->ShieldAnimation()) << "the marker has celebrated";
    EXPECT_FALSE(warPoint());
    visitMap(1.3);
    EXPECT_TRUE(warPoint()) << "the first visit was too short to see it";
    EXPECT_TRUE(Marker().Find("Shield")->IsActive());
    Live(1200);
    // Taken after the long wait and right before the tap, so that little but the harvest can lie
    // between the two purses.
    const auto before = Purse();
    ASSERT_TRUE(Marker().Find("Harvest")->IsActive());
    Tap(*Marker().Find("Harvest"));
    Live(1);
    const auto after = Purse();
    EXPECT_GT(after[1], before[1]) << "the ford's mine digs wood";
    EXPECT_FALSE(Marker().Find("Harvest")->IsActive());

    ReturnTheNextDay();
    // After the restart the numbers come from the account, so a harvest that had been counted only
    // in the game would show here.
    EXPECT_EQ(Purse(), after) << "the server has counted the same";
    EXPECT_EQ(Ford()->Owner(), OutpostOwner::Me);
    OpenMap();
    Tap(*Marker().Find("Body"));
    Live(1);
    Tap(*Popup().Find("Plan"));
    WaitForState(UserState::EditingPassive);
    EXPECT_EQ(Session::PlanEdited()->m_squads.size(), defenders);

    const auto mine = m_world->FindComponent<MineOutpost>();
    ASSERT_TRUE(mine);
    EXPECT_EQ(mine->m_upgradeDisplay->m_level, Ford()->Mine()->EvolutionCurrent()->m_upgrade.m_level);
    Tap(glm::vec2(Camera::Main()->WorldToScreen(mine->Owner().Position() + glm::vec3(0, 1, 0))));
    ASSERT_TRUE(PopupSystem::CurrentPopup());
    EXPECT_TRUE(PopupSystem::CurrentPopup()->GetComponent<BuyMinerUpgrade>());
}

TEST_F(OutpostStory, AConquestIsDefendedAlsoWhenThePlayerIsAwayBeforeItsPlanOpens)
{
    Settle();
    AttackTheFord();
    // Take returns the restarts since its last call and starts again from zero. An absence of 100
    // s is enough for a restart, as the last check shows with its 1, so each 0 before it means
    // that the restart was held back.
    const auto restarts = Counter<RebootEvent>::Make();
    // The refused result brings up the error popup, which gives a moment between the end of the
    // battle and the server's consent.
    m_server->Control().Add({.m_request = "conquest_pve_battle_result", .m_status = 503});
    for (int i = 0; i < 5000 && !PopupSystem::PopupDisplayed("popup_battle_error"); ++i)
        Frame(0.04);
    BeAwayFor(100);
    EXPECT_EQ(restarts->Take(), 0) << "before the server accepts the result";
    Live(0.5);
    Tap(PopupPart("Window/Content/Accept"));
    Live(12);
    BeAwayFor(100);
    EXPECT_EQ(restarts->Take(), 0) << "while the victory is shown";
    EXPECT_EQ(Win(), "Willow Ford is yours. You sent the Skulls packing!");
    // Goes away again in each round until the conquest has been dealt with, to meet as many
    // moments of the loading as possible.
    for (int i = 0; i < 100 && Session::m_newConquest; ++i)
    {
        BeAwayFor(100);
        Frame();
    }
    EXPECT_EQ(restarts->Take(), 0) << "while the plan is loading";
    WaitForState(UserState::EditingPassive);
    ASSERT_TRUE(Session::PlanEdited());
    EXPECT_GT(Session::PlanEdited()->m_squads.size(), 0u);
    BeAwayFor(100);
    EXPECT_EQ(restarts->Take(), 1) << "from now on the defenders are saved first";
    ASSERT_TRUE(ReachCamp());
    EXPECT_GT(User::GetPlan("MapFord", 0)->m_squads.size(), 0u);
}

TEST_F(OutpostStory, ARestartThatIsDueDuringAConquestFollowsWhenThePlayerLeavesThePlan)
{
    Settle();
    AttackTheFord();
    while (!BattleSystem::IsOver())
        Frame(0.04);
    Live(12);
    const auto restarts = Counter<RebootEvent>::Make();
    BuyHandler({}, false); // a purchase from before the battle has failed late
    // The battle is over already, so this only checks the victory and closes its window. The
    // restart stays due meanwhile, and leaving the plan for the camp sets it off.
    Win();
    WaitForState(UserState::EditingPassive);
    EXPECT_EQ(restarts->Take(), 0);
    Session::LoadUserCamp();
    EXPECT_EQ(restarts->Take(), 1);
    ASSERT_TRUE(ReachCamp());
    EXPECT_GT(User::GetPlan("MapFord", 0)->m_squads.size(), 0u);
    EXPECT_EQ(restarts->Take(), 0) << "once is enough";
}

TEST_F(OutpostStory, AConquestIsDefendedAlsoWhenTheDeviceEndsTheGameAtTheVictory)
{
    Settle();
    AttackTheFord();
    for (int i = 0; i < 5000 && BattleSystem::Status() < BattleStatus::ActiveWin; ++i)
        Frame(0.04);
    Live(12);
    // The result window is never closed and no plan opens, so the squads found below must have
    // been stored without the player's help.
    ReturnTheNextDay();
    EXPECT_GT(User::GetPlan("MapFord", 0)->m_squads.size(), 0u);
}

TEST_F(OutpostStory, AConquestThatASeasonsEndTakesAwayLeadsBackToTheMap)
{
    Settle();
    // Has to stand between the other two: it needs the saved account, and the changes are read by
    // the game that AttackTheFord starts.
    ComeCloseToTheNextLeague();
    AttackTheFord();
    Clock& clock = m_world->GetClock();
    // Moves the date to one second after the league's end while the battle is running, so that the
    // victory arrives in the next season.
    clock.SetDeviceDate(clock.DeviceDate() + Session::LeagueCurrent()->TimeLeft() + 1);
    EXPECT_EQ(Win(), "Willow Ford: you won, but too late to keep the outpost.");

    WaitForState(UserState::EditingActive);
    EXPECT_NE(Ford()->Owner(), OutpostOwner::Me);
    EXPECT_TRUE(OpenWorldmap::WorldmapDisplayed());
}
} // namespace
