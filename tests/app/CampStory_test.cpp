// The server stores what the player does in the camp, also when answers get lost.
#include "app/GameFixture.h"
#include "app/Holdings.h"
#include "app/WorldText.h"
#include "army/Army.h"
#include "army/AutoSaveSystem.h"
#include "army/FillSquadSystem.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/refill/RefillTroopButton.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/view/CampDisplay.h"
#include "base/view/MineDisplay.h"
#include "base/view/StorageDisplay.h"
#include "core/event/RebootEvent.h"
#include "core/language/LanguageManager.h"
#include "engine/platform/Application.h"
#include "engine/ui/widget/Button.h"
#include "plan/Zerkavon.h"
#include "plan/order/Order.h"
#include "presentation/input/ElementInteraction.h"
#include "session/SessionFixture.h"
#include "session/content/EconomyContent.h"
#include "session/settings/GameLanguageSettings.h"
#include "world/Map.h"
#include "world/PVEStage.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"

#include <cmath>
#include <gmock/gmock.h>
#include <regex>

namespace
{
using Quorvel::RequestManager;
using testing::ElementsAre;

// Each test starts with a new player in the camp. What the game sends is read with Heard, and what
// the server has stored shows after ComeBackAfter, when the game has to build its state from the
// server again.
class CampStoryTest : public GameFixture
{
protected:
    CampStoryTest()
    {
        const auto player = NewPlayer::Create("Ann");
        // A constructor can't use ASSERT_TRUE, as that macro returns from the function with a
        // value.
        EXPECT_TRUE(ReachCamp());
        // Drops the requests of the start, so that a test finds only its own.
        Heard();
    }

    static User& Player() { return *Session::UserCurrent(); }
    // Looks among the heroes first and then among the troops, so tests can name both alike:
    // "dwarf" becomes unit.dwarf.name.
    static std::shared_ptr<UnitData> Unit(const std::string& p_name)
    {
        const std::string key = "unit." + p_name + ".name";
        const auto hero = Session::FindHero(key);
        return hero ? hero : Session::FindTroop(key);
    }
    static std::shared_ptr<Camp> CampOf(const std::string& p_troop) { return Roster::CampOf(Unit(p_troop)); }
    // The cast cuts off the fraction of the time left: 12.9 counts as 12. A test must therefore
    // take the price at nearly the same moment as the request that it belongs to.
    static int Premium(double p_left, int p_whole) { return EconomyContent::GetPremiumPriceForTime(static_cast<int>(p_left), p_whole); }

    // An army with a map is a plan, and its squads stand on the passive side; without one it is
    // the active army. The hero must be selected before the squad is filled, because the number of
    // soldiers depends on him.
    static std::shared_ptr<Squad> AddSquad(const std::shared_ptr<Army>& p_army, const std::string& p_hero, const std::string& p_troop)
    {
        const auto squad = p_army->AddSquad(p_army->m_map ? TeamPlayer::Passive : TeamPlayer::Active, 0);
        squad->SelectHero(Unit(p_hero), false);
        EXPECT_TRUE(squad->Fill(Unit(p_troop), p_army, false));
        return squad;
    }
    /// Gives the player a squad of peasants, then restarts the game with a single peasant left.
    void LoseSoldiers()
    {
        AddSquad(Player().ActiveArmy(), "dwarf", "peasant");
        // Gives the automatic save time to send the new squad before the game ends.
        Live(11);
        EndGame();
        // The stored account is changed between the end and the start of the game, so that the
        // next start reads the new number.
        ChangeAccount([](Value& p_account) { p_account["troops"][0].AsDictionary()->Set("quantity", 1); });
        StartGame();
        ASSERT_TRUE(ReachCamp());
        Heard();
    }
    // Buys through the popup's own button, so the price and the request come from the game's code.
    // Being static and without parameters, it can also serve as a step in the test of lost
    // answers.
    static void BuyMissingTroops()
    {
        auto& window = *PopupSystem::CreateAndShowPopup(Assets::LoadTemplate("UIPopupRefillTroops"), BlurMode::Normal, false, false);
        // The button is clicked before another frame runs, so the display is brought up to date by
        // hand.
        window.GetComponent<RefillTroopButton>()->UpdateDisplay();
        window.Find("Window/Content/Buy")->GetComponent<Button>()->Click();
    }
    // Sends the request for the upgrade, and then starts the same upgrade in the game at its
    // price. Both are needed: without the first the server would know nothing of it, and without
    // the second the game wouldn't.
    static void StartTraining(UnitEvolution& p_line)
    {
        p_line.BatchBuyRequest(false);
        RequestManager::BatchSend();
        p_line.BuildNextLevel(p_line.NextEvolution()->m_upgrade.m_price);
    }
    // The clock moves while no game runs, so this is time that the player was away. With 0 seconds
    // it is a plain reload, which shows whether the server has stored what the game showed before.
    void ComeBackAfter(int p_seconds)
    {
        EndGame();
        m_now += p_seconds;
        StartGame();
        ASSERT_TRUE(ReachCamp());
        Heard();
    }
    /// The request numbers of all batches with this request since the last call of Heard.
    std::vector<std::string> NumbersOf(const std::string& p_request)
    {
        std::vector<std::string> numbers;
        // A batch that was sent again is listed again, so the length of the result is the number
        // of tries. A batch that holds the request twice still counts once.
        for (const Server::Received& batch : m_server->Control().Batches())
            if (std::ranges::count(batch.m_requests, p_request) > 0)
                numbers.push_back(batch.Header("X_APP_REQUEST_NUMBER"));
        return numbers;
    }
    /// Waits for the answers, and returns the requests since the last call.
    std::vector<std::string> Heard()
    {
        Live(0.5);
        // Each text is one batch with its requests separated by spaces. "a b" is one batch of two
        // requests, while "a", "b" are two batches.
        return TakeRequests();
    }
};

TEST_F(CampStoryTest, SquadsAreFilledAndSaved)
{
    const auto army = Player().ActiveArmy();
    const auto squad = AddSquad(army, "dwarf", "peasant");
    // Kept as a plain number, because the squad is compared with the one that the restarted game
    // loads.
    const int led = squad->NumberOfUnit("unit.peasant.name");
    EXPECT_EQ(led, Squad::MaxNumberOfUnit(Unit("dwarf"), Unit("peasant")));
    Live(11);
    // Exactly one batch: choosing the hero and filling the squad are saved together.
    EXPECT_THAT(Heard(), ElementsAre("army_update"));
    EXPECT_FALSE(army->Dirty());

    ComeBackAfter(60);
    ASSERT_EQ(Player().ActiveArmy()->m_squads.size(), 1u);
    EXPECT_EQ(Player().ActiveArmy()->m_squads[0]->NumberOfUnit("unit.peasant.name"), led);
}

TEST_F(CampStoryTest, CrystalsReplaceTheTroopsThatABattleCost)
{
    LoseSoldiers();
    // A function, because the restarts below replace the army and the question must be put to the
    // current one.
    const auto missing = [] { return !FillSquadSystem::GetMissingTroopsInActiveArmy().empty(); };
    ASSERT_TRUE(missing());

    // The request fails: the army's other changes must still be saved later.
    Player().ActiveArmy()->m_squads[0]->SetDirty(true);
    m_server->Control().Add({.m_request = "army_refill", .m_status = 500});
    BuyMissingTroops();
    // Enough for the failed answer, but much less than the eleven seconds that the tests grant the
    // automatic save. So the flag below tells what the refill did to it.
    Live(0.2);
    EXPECT_TRUE(Player().ActiveArmy()->Dirty());
    EXPECT_TRUE(missing()) << "nobody came";
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), 20) << "and nothing was paid";
    ComeBackAfter(0);
    ASSERT_TRUE(missing());

    // As if the crystals had been spent on another device: the server refuses, and the game takes over the server's state.
    Player().Bank().Set(CurrencyType::Premium, 20, false);
    // One reply for each request of the batch, in their order: the refill is refused, while
    // army_update and user_money_get succeed.
    m_server->Control().Add({.m_request = "army_refill", .m_body = R"([{"error":"no","code":400},{"success":{}},{"success":{}}])"});
    BuyMissingTroops();
    // The troops are there before the answer has come. The refusal must take them away again,
    // which is checked once the camp has been reached anew.
    EXPECT_FALSE(missing());
    Live(1);
    ASSERT_TRUE(ReachCamp());
    EXPECT_TRUE(missing());
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), 20);

    // Drops what the reload has sent, so that the next list holds the purchase alone.
    Heard();
    BuyMissingTroops();
    EXPECT_THAT(Heard(), ElementsAre("army_refill army_update user_money_get"));
    const int crystals = Player().Bank().Get(CurrencyType::Premium);
    EXPECT_LT(crystals, 20);
    ComeBackAfter(0);
    EXPECT_FALSE(missing()) << "the server has them, too";
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), crystals);
}

TEST_F(CampStoryTest, AfterAShortStayInTheBackgroundTheCampHasTheTroopsThatTheServerCounts)
{
    // With a single peasant left, the camp has room to train more while the player is away.
    LoseSoldiers();
    const auto peasants = [] { return CampOf("peasant")->Stock()->Number(); };
    const int before = peasants();
    BeAwayFor(45);
    Live(0.1);
    const int shown = peasants();
    // The game has to make up for the 45 seconds by itself, without a restart. The reload below
    // then shows whether the server comes to the same number.
    EXPECT_GE(shown, before + 4);
    ComeBackAfter(0);
    EXPECT_EQ(peasants(), shown);
}

// The first copy of each answer gets lost, the second is held back, and the third ends in the middle.
TEST_F(CampStoryTest, EachStepIsDoneOnceWhenAnswersAreLostLateOrCut)
{
    LoseSoldiers();
    HttpClient::m_patience = {{0.01, 0.01}, {0.3, 1, 3, 10}}; // later tries wait longer, because a slow machine answers late, too
    const auto changeSquad = [] { EXPECT_TRUE(Player().ActiveArmy()->m_squads.at(0)->Fill(Unit("archer"), Player().ActiveArmy(), false)); };
    const auto makePlan = []
    {
        const auto plan = std::make_shared<Army>(Session::AllMaps().at(2));
        User::AddPlan(plan);
        AddSquad(plan, "sculptor", "archer");
    };
    const auto raid = []
    {
        const auto target = StagesContainer::PVEStages().at(0);
        std::make_shared<BattleLaunch>(target, target->m_pveNameKey)->Start(false);
    };
    struct Step
    {
        std::string m_request;
        std::function<void()> m_do;
        double m_seconds; ///< until the game has sent the request
    };
    // The refill and the raid send their request at once and get 1 second. The changed army and
    // the new plan wait for the automatic save and get 11. Each step ends with a reload, so the
    // next one starts from what the server has kept.
    for (const auto& [request, act, seconds] : {Step{"army_refill", &BuyMissingTroops, 1}, Step{"army_update", changeSquad, 11},
                                                Step{"user_zerkavons_new", makePlan, 11}, Step{"raid_pve_start_battle", raid, 1}})
    {
        SCOPED_TRACE(request);
        // The faults are used up one by one in the order in which they are added, so the fourth
        // try is the first that can get a whole answer.
        m_server->Control().Add({.m_request = request, .m_cut = 0});
        m_server->Control().Add({.m_request = request, .m_late = 1000});
        m_server->Control().Add({.m_request = request, .m_cut = 20});
        act();
        Live(seconds);
        // Must be taken before the reload, as it is what the player sees after all the tries.
        const Holdings shown = Holdings::InTheGame();
        const auto numbers = NumbersOf(request);
        EXPECT_GE(numbers.size(), 4u);
        // All tries carry the same number. By it the server can tell a repeated batch from a new
        // one and do the step only once.
        EXPECT_THAT(numbers, testing::Each(numbers.at(0)));
        // Faults that are left over would also hit the requests of later steps.
        m_server->Control().ClearFaults();

        ComeBackAfter(0);
        const Holdings kept = Holdings::InTheGame();
        // Without gives only what the other side lacks, so it takes both directions to show that
        // the two are equal.
        EXPECT_THAT(shown.Without(kept), testing::IsEmpty());
        EXPECT_THAT(kept.Without(shown), testing::IsEmpty());
    }
    // A request for a new plan that was carried out twice would have left two plans here.
    EXPECT_EQ(User::GetZerkavon(Session::AllMaps().at(2)->m_nameKey)->m_plans.size(), 1u);
}

TEST_F(CampStoryTest, ASilentServerHoldsTheNextSaveBackForAWhileOnly)
{
    // The game gives up on a silent server after a tenth of a second, so the failed save is over
    // long before the eleven seconds are.
    HttpClient::m_patience.m_silences = {0.1};
    AddSquad(Player().ActiveArmy(), "dwarf", "peasant");
    // Names no request and has -1 as its number of times, so it holds back the answers until
    // ClearFaults is called.
    m_server->Control().Add({.m_times = -1, .m_delay = 1000});
    Live(11);
    // A save without an answer must leave the army marked as changed, or nothing would send it
    // again.
    EXPECT_TRUE(Player().ActiveArmy()->Dirty());
    HttpClient::m_patience.m_silences = {10};
    m_server->Control().ClearFaults();
    // The same time as before must now be enough: the failed save may delay the next one, but not
    // block it.
    Live(11);
    EXPECT_FALSE(Player().ActiveArmy()->Dirty());
    ComeBackAfter(0);
    EXPECT_EQ(Player().ActiveArmy()->m_squads.size(), 1u);
}

TEST_F(CampStoryTest, APlanIsMadeChangedAndSaved)
{
    const auto map = Session::AllMaps().at(2); // the meadow already has its plan
    const auto plan = std::make_shared<Army>(map);
    User::AddPlan(plan);
    const auto squad = AddSquad(plan, "sculptor", "archer");
    RequestManager::BatchEvent("user_zerkavons_new", plan->JSON(true, 0, false),
                               [&](const Value& p_reply, bool) { plan->m_id = p_reply["battle_plan_id"].AsText(); });
    RequestManager::BatchSend();
    // Changed after the plan was sent, but before its answer is handled. This change must
    // therefore go out as an update and not as a second new plan.
    squad->SetOrder({4, 0, -2.5f}, false);
    Live(11);
    EXPECT_THAT(Heard(), ElementsAre("user_zerkavons_new", "user_zerkavons_update"));

    // The whole plan is compared as text, so a squad, an order or a number that got lost on the
    // way would show.
    const std::string saved = WriteJson(plan->JSON(true, 0, false));
    ComeBackAfter(60);
    ASSERT_TRUE(User::GetPlan(map->m_nameKey, 0));
    EXPECT_EQ(WriteJson(User::GetPlan(map->m_nameKey, 0)->JSON(true, 0, false)), saved);
}

TEST_F(CampStoryTest, ThePlanOnTheScreenIsTheOneThatAttackersMeet)
{
    // Returns a Value by copy, and the test relies on such copies sharing their data: Set on the
    // result changes the account itself.
    const auto soldiers = [](Value& p_account) { return p_account["battle_plans"][0]["squads"][0]["units"][0]; };
    int full = 0;
    EndGame();
    ChangeAccount(
        [&](Value& p_account)
        {
            // The full number must be read before it is overwritten, since it is what the game has
            // to restore.
            full = soldiers(p_account)["quantity"].AsInt();
            soldiers(p_account).Set("quantity", 1); // the plan was made for a smaller camp
        });
    StartGame();
    ASSERT_TRUE(ReachCamp());
    // Nobody touches the plan. The game has to fill it up by itself and save it in this time.
    Live(15);
    EXPECT_EQ(User::GetPlan("MapMeadow", 0)->m_squads.at(0)->m_units.size(), static_cast<std::size_t>(full));
    Heard();
    Live(30);
    // A plan that counted as changed after each filling would be saved again and again.
    EXPECT_THAT(Heard(), testing::IsEmpty()) << "once is enough";
    EndGame();
    // Looks into the stored account itself, because a restarted game would fill the plan up again
    // and hide a save that is missing.
    ChangeAccount([&](Value& p_account) { EXPECT_EQ(soldiers(p_account)["quantity"].AsInt(), full); });
}

TEST_F(CampStoryTest, LastChangesAreSavedHoweverThePlayerLeaves)
{
    const auto takeFrench = []
    {
        auto& languages = SceneObject::Create("Languages").AddComponent<GameLanguageSettings>();
        languages.Start();
        languages.SelectLanguage(1);
    };
    // Each way has to save by itself: the test starts no other save between the last change and
    // the end of the game.
    const std::pair<const char*, std::function<void()>> kWays[] = {
        {"The device pauses the game, and ends it", [] { Application::SetPaused(true); }},
        {"He closes it", &AutoSaveSystem::SaveAndWait}, // as the game does at its end
        {"He takes another language", takeFrench}};
    float place = 0;
    for (const auto& [name, leave] : kWays)
    {
        SCOPED_TRACE(name);
        // Looked up at each use, because the plan is a new object after every restart.
        const auto squad = [] { return User::GetPlan("MapMeadow", 0)->m_squads.at(0); };
        squad()->SetOrder({++place, 0, 1}, false);
        AutoSaveSystem::TriggerSave();
        // Only this second place may survive. The first way sets 1 and then 2 and expects 2, the
        // second expects 4 and the third 6. If a running save swallowed later changes, the odd
        // number would come back.
        squad()->SetOrder({++place, 0, 1}, false); // while the save is on its way
        leave();
        ComeBackAfter(0);
        // Takes back the pause of the first way, which would otherwise last into the next one.
        Application::Reset();
        EXPECT_FLOAT_EQ(squad()->m_order->m_destination.x, place);
    }
    // The language is shared by the whole program, so it is put back for the tests that follow.
    Quorvel::LanguageManager::Reset();
}

TEST_F(CampStoryTest, ARefusedLastSaveDoesNotRestartTheSession)
{
    // Counts from here on, so the start of the game doesn't matter.
    const auto reboots = Counter<RebootEvent>::Make();
    User::GetPlan("MapMeadow", 0)->m_squads.at(0)->SetOrder({3, 0, 1}, false);
    // Two refusals, so that a second try would be refused as well.
    for (int i = 0; i < 2; ++i)
        m_server->Control().Add({.m_request = "user_zerkavons_update", .m_body = R"([{"error":"no","code":400}])"});
    AutoSaveSystem::SaveAndWait();
    EXPECT_EQ(reboots->Take(), 0);
    // The change stays marked as unsaved, since the server doesn't have it.
    EXPECT_TRUE(User::GetPlan("MapMeadow", 0)->Dirty());
}

TEST_F(CampStoryTest, TheMineIsHarvested)
{
    ComeBackAfter(3600);
    const auto mine = Player().m_mines.at(0);
    mine->UpdateProduction();
    // An hour is more than the mine can hold, so it must have stopped at its own limit. This makes
    // the expected harvest an exact number.
    const int held = mine->EvolutionCurrent()->m_storageLocal;
    EXPECT_EQ(mine->ResourceQuantity(), held);
    ASSERT_TRUE(mine->CanHarvest());
    const int before = Player().Bank().Get(CurrencyType::Freemium1);
    EXPECT_EQ(mine->Harvest(), held);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), before + held);
    // The harvest sends its request by itself; the test adds none.
    EXPECT_THAT(Heard(), ElementsAre("mines_harvest"));
    Live(10);
    mine->UpdateProduction();
    const int made = mine->ResourceQuantity();
    EXPECT_GT(made, 0) << "it goes on at once";
    mine->BuildNextLevel();
    // The upgrade is finished at once and at no cost, so hardly any time passes between the two
    // measurements. The tolerance of 2 covers what the mine makes meanwhile.
    mine->AccelerateBuild(0);
    mine->UpdateProduction();
    EXPECT_NEAR(mine->ResourceQuantity(), made, 2) << "a higher level keeps what it has made";
}

TEST_F(CampStoryTest, ANewMineWorksFromItsFirstSecond)
{
    EndGame();
    // Adds the key a second time, as the player already has the mine with index 0. The new one
    // goes to index 1.
    ChangeAccount([](Value& p_account) { p_account["user"]["unlocked"]["buildings"].AsList()->push_back("mine.freemium1"); });
    StartGame();
    InstallEverything();
    // The mine is bought at its place in the camp, so this test needs the real scene. The source
    // must be set before the camp is reached.
    m_world->SetSceneSource([](const std::string& p_scene) { return Assets::LoadScene(p_scene); });
    ASSERT_TRUE(ReachCamp());
    Heard();
    const auto views = m_world->Find("Buildings")->GetComponentsInChildren<MineDisplay>();
    const auto place = std::ranges::find_if(views, [](const auto& p_view)
                                            { return p_view->m_currencyType == CurrencyType::Freemium1 && p_view->m_index == 1; });
    ASSERT_NE(place, views.end());
    (*place)->Buy();
    EXPECT_THAT(Heard(), ElementsAre("mines_buy"));
    Live(600);
    Player().m_mines.at(1)->UpdateProduction();
    // At least 600 pieces in 600 seconds: a mine that began late would fall short.
    EXPECT_GE(Player().m_mines.at(1)->Harvest(), 600);
    EXPECT_THAT(Heard(), ElementsAre("mines_harvest"));
    const int gold = Player().Bank().Get(CurrencyType::Freemium1);
    ComeBackAfter(0);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), gold) << "the server has counted the same";
}

TEST_F(CampStoryTest, ANewCampsTroopsKnowWhatTheServerTaughtThem)
{
    EndGame();
    ChangeAccount(
        [](Value& p_account)
        {
            p_account["user"]["unlocked"]["units"].AsList()->push_back("unit.guard.name");
            // Replaces the list of storages, so that each of the two currencies has just one, of
            // level 5, beside its 10'000 pieces. The empty next_level_at means that no upgrade is
            // running.
            p_account.Set("storages", Value::NewList());
            for (const char* const currency : {"Freemium1", "Freemium2"})
            {
                p_account["money"].AsDictionary()->Set(currency, 10'000);
                p_account["storages"].AsList()->push_back(
                    Value::Of({{"resource_type", currency}, {"index", 0}, {"level", 5}, {"next_level_at", {}}}));
            }
        });
    StartGame();
    ASSERT_TRUE(ReachCamp());
    Heard();
    Instantiate(*Assets::LoadTemplate("base/GuardCamp")).GetComponent<CampDisplay>()->Buy();
    EXPECT_THAT(Heard(), ElementsAre("camps_buy"));
    // Taken right after the purchase, when the game has worked out by itself what comes with a new
    // camp. The reload then compares this with the server's view.
    const Holdings bought = Holdings::InTheGame();
    EXPECT_EQ(UnitEvolutionsContainer::GetUnitLevel(Unit("guard")), 1);
    ComeBackAfter(0);
    EXPECT_THAT(Holdings::InTheGame().Without(bought), testing::IsEmpty());
    EXPECT_THAT(bought.Without(Holdings::InTheGame()), testing::IsEmpty());
}

TEST_F(CampStoryTest, TheCampCanBeUsedWithOneFinger)
{
    EndGame();
    ChangeAccount([](Value& p_account) { p_account["user"]["unlocked"]["buildings"].AsList()->push_back("mine.freemium2"); });
    // The hour fills the mine, so that the first tap has something to harvest.
    ComeBackAfter(3600);
    const auto build = [](const char* p_template) -> SceneObject& { return Instantiate(*Assets::LoadTemplate(p_template)); };
    const auto& mine = *build("base/GoldMine").GetComponent<MineDisplay>();
    const auto& yard = *build("base/LumberYard").GetComponent<StorageDisplay>();
    const auto tap = [](const BuildingDisplay& p_building) { p_building.GetComponent<ElementInteraction>()->m_onClick.Run(); };
    const auto press = [this](const char* p_button)
    {
        // A popup that the step before has opened gets time to appear before its button is looked
        // up.
        Live(0.2);
        PopupSystem::CurrentPopup()->Find(p_button)->GetComponent<Button>()->Click();
    };
    constexpr char kBuy[] = "Window/Content/Buttons/EvolutionButtonsDisplay/Buy";
    constexpr char kFinish[] = "Window/Content/Buttons/EvolutionButtonsDisplay/Accelerate/Button";
    Live(11); // the game updates the mines every ten seconds
    tap(mine);
    EXPECT_THAT(Heard(), ElementsAre("mines_harvest"));
    press(kBuy); // while all mines have level 1, a harvest offers the upgrade
    EXPECT_THAT(Heard(), ElementsAre("mines_upgrade user_money_get"));
    const Mine& upgraded = *Player().m_mines.at(0);
    EXPECT_TRUE(upgraded.InConstruction());
    EXPECT_NEAR(upgraded.BuldingTimeLeft(), upgraded.EvolutionNext()->m_upgrade.m_duration, 2) << "it ends by the server's clock";

    // During the construction a tap has nothing to harvest and opens the mine's popup. There the
    // player asks to finish the work, and buys that in a second popup.
    tap(mine);
    press(kFinish);
    press("Window/Content/Buy");
    EXPECT_THAT(Heard(), ElementsAre("mines_accelerate user_money_get"));
    EXPECT_EQ(Player().m_mines.at(0)->EvolutionCurrent()->m_upgrade.m_level, 2);

    yard.Owner().GetComponentInChildren<Button>()->Click();
    EXPECT_THAT(Heard(), ElementsAre("storages_buy"));
    // The first tap opens the popup of the storage and the second closes it again.
    tap(yard);
    EXPECT_TRUE(PopupSystem::PopupDisplayed("popup_storage_0_Freemium2"));
    tap(yard);
    EXPECT_FALSE(PopupSystem::DisplayingPopup());

    // Noted after all purchases, so a price that game and server reckon differently shows after
    // the reload.
    const int gold = Player().Bank().Get(CurrencyType::Freemium1);
    const int crystals = Player().Bank().Get(CurrencyType::Premium);
    ComeBackAfter(0);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Freemium1), gold) << "the server counts as the player does";
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), crystals);
    EXPECT_EQ(Player().m_mines.at(0)->EvolutionCurrent()->m_upgrade.m_level, 2);
    EXPECT_EQ(Player().m_storages.size(), 2u);
}

TEST_F(CampStoryTest, UnitsAreTrainedOneEndsByItselfAndOneIsAccelerated)
{
    const auto squad = AddSquad(Player().ActiveArmy(), "dwarf", "peasant");
    Live(11);
    Heard();
    // Of the peasants' lines of training, the first is used. It starts at level 1, and the 25
    // seconds below are enough to end its upgrade.
    const auto strength = UnitEvolutionsContainer::GetEvolutions(Unit("peasant")).at(0);
    StartTraining(*strength);
    EXPECT_THAT(Heard(), ElementsAre("troops_upgrade user_money_get"));
    Live(25);
    EXPECT_EQ(strength->Level(), 2);
    EXPECT_THAT(Heard(), ElementsAre()) << "time needs no requests";

    const auto leadership = UnitEvolutionsContainer::GetLeadershipEvolution(Unit("dwarf"), Unit("peasant"));
    StartTraining(*leadership);
    EXPECT_THAT(Heard(), ElementsAre("heroes_upgrade user_money_get"));
    // The price falls with the time left, so it is worked out right before the request. The same
    // number is then paid in the game and expected to be missing from the 20 crystals.
    const int premium = Premium(leadership->UpgradeTimeLeft(), leadership->NextEvolution()->m_upgrade.m_duration);
    leadership->BatchAccelerateRequest();
    RequestManager::BatchSend();
    leadership->AccelerateBuild(premium);
    EXPECT_THAT(Heard(), ElementsAre("heroes_accelerate user_money_get"));
    EXPECT_EQ(leadership->Level(), 3);
    EXPECT_EQ(Player().Bank().Get(CurrencyType::Premium), 20 - premium);
    // The squad takes in the additional soldier by itself, shortly after the level has risen.
    Live(2);
    EXPECT_EQ(squad->NumberOfUnit("unit.peasant.name"), 6) << "the dwarf leads one more now";
}

TEST_F(CampStoryTest, UpgradesThatTheServerReportsEndOrAreAccelerated)
{
    // Sent past the game's own objects: only the server knows of this upgrade until the reload
    // reports it.
    RequestManager::BatchEvent("camps_upgrade", Value::Of({{"name_key", "camp.archer.name"}, {"level", 2}}));
    RequestManager::BatchSend();
    EXPECT_THAT(Heard(), ElementsAre("camps_upgrade"));
    ComeBackAfter(10);
    EXPECT_TRUE(CampOf("archer")->InConstruction());
    // After 10 seconds it was still running, and after 37 it must be over, without a restart in
    // between.
    Live(27);
    EXPECT_FALSE(CampOf("archer")->InConstruction());
    EXPECT_EQ(CampOf("archer")->EvolutionCurrent()->m_upgrade.m_level, 2);
    EXPECT_EQ(CampOf("archer")->Stock()->Number(), 6) << "the larger camp has only begun to train";
    // Two more archers have to come in 41 seconds, counted from the end of the upgrade.
    Live(41);
    EXPECT_EQ(CampOf("archer")->Stock()->Number(), 8);
    EXPECT_THAT(Heard(), ElementsAre()) << "time needs no requests";

    ComeBackAfter(3600);
    // The harvest comes before the upgrade is requested, so that the full mine's gold is in the
    // bank.
    Player().m_mines.at(0)->UpdateProduction();
    Player().m_mines.at(0)->Harvest();
    EXPECT_THAT(Heard(), ElementsAre("mines_harvest"));
    RequestManager::BatchEvent("mines_upgrade", Value::Of({{"level", 2}, {"index", 0}, {"resource_type", "Freemium1"}}));
    RequestManager::BatchSend();
    EXPECT_THAT(Heard(), ElementsAre("mines_upgrade"));
    ComeBackAfter(1);
    const auto mine = Player().m_mines.at(0);
    ASSERT_TRUE(mine->InConstruction());
    // Runs frames while more than 0.8 of the current second is over. At 0.95 it goes on into the
    // next second, so that the steps below don't fall on both sides of a change.
    while (std::fmod(m_world->GetClock().DeviceDate(), 1) > 0.8)
        Frame(); // so that game and server store the same second
    const int premium = Premium(mine->BuldingTimeLeft(), mine->EvolutionNext()->m_upgrade.m_duration);
    mine->BatchAccelerateRequest();
    RequestManager::BatchSend();
    mine->AccelerateBuild(premium);
    EXPECT_THAT(Heard(), ElementsAre("mines_accelerate user_money_get"));
    EXPECT_EQ(mine->EvolutionCurrent()->m_upgrade.m_level, 2);

    const auto produced = []
    {
        Player().m_mines.at(0)->UpdateProduction();
        return Player().m_mines.at(0)->ResourceQuantity();
    };
    // The mine and the season go on while the game starts.
    const auto worldAtRest = [] { return std::regex_replace(DescribeWorld(), std::regex("holds \\d+|ends in [\\w ]+"), "..."); };
    const int held = produced();
    const std::string world = worldAtRest();
    ComeBackAfter(0);
    EXPECT_EQ(worldAtRest(), world) << "the server sees it as the player does";
    // The mine's content was taken out of the text above, so it is compared here, with room for
    // what it makes during the start.
    EXPECT_NEAR(produced(), held, 5);
}
} // namespace
