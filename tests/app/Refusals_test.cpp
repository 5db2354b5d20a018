// Requests from the camp that the server refuses or leaves unanswered: after the next sign-in the game shows what the server has. Most
// refusals cause that sign-in.
#include "app/GameFixture.h"
#include "app/Holdings.h"
#include "app/popups/PopupExamples.h"
#include "army/editor/EditorFinger.h"
#include "army/refill/RefillTroopButton.h"
#include "army/shop/BuyUnit.h"
#include "army/upgrade/BuyHeroUpgrade.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "engine/ui/text/Text.h"
#include "engine/ui/widget/Button.h"
#include "engine/ui/widget/InputField.h"
#include "session/content/EconomyContent.h"
#include "social/guild/GuildConfigDisplay.h"
#include "start/AutoLogout.h"

#include <gmock/gmock.h>

namespace
{
// Plays the game against a server whose Control() can inject faults. A typical test does one of
// the player's actions under a fault, lets the game sign in again, and compares what the game
// holds with the server's accounts file. The actions take no arguments, so that tables can refer
// to them by member pointer.
class RefusalsTest : public GameFixture
{
public:
    /// Starts in the real camp, with crystals and half an hour's gold in the mine, but without peasants.
    RefusalsTest()
    {
        // The account is changed only between two runs of the game: the first brings the new
        // player to the camp, and the second, begun by EnterCamp, signs in to the changed account.
        const auto player = NewPlayer::Create("Ann");
        EXPECT_TRUE(ReachCamp());
        EndGame();
        ChangeAccount(
            [this](Value& p_account)
            {
                const auto set = [](const Value& p_part, const char* p_key, int p_value) { p_part.AsDictionary()->Set(p_key, p_value); };
                set(p_account["money"], "Premium", 500);
                set(p_account["money"], "Freemium1", 0);
                set(p_account["mines"][0], "level", 2);
                set(p_account["mines"][0], "last_harvest_at", static_cast<int>(m_now) - 1800);
                set(p_account["camps"][0], "level", 3);
                p_account["user"]["unlocked"]["buildings"].AsList()->push_back("mine.freemium2"); // which unlocks the lumber yard, too
                const Value peasants = p_account["troops"][0];
                set(peasants, "quantity", 0);
                set(p_account["army"]["squads"][0]["units"][0], "quantity", 0); // else the game would change the squad by itself
                // A completion time of 0 lies in the past, so this lesson counts as learnt and
                // TrainPeasants buys a later one.
                peasants["evolutions"].AsList()->push_back(Value::Of({{"name_key", "strength_2"}, {"completed_at", 0}}));
            });
        EnterCamp();
    }

    // Starts the game and waits for the camp. The scene source has to be set before ReachCamp,
    // because the camp's scene is loaded on the way there.
    void EnterCamp()
    {
        StartGame();
        InstallEverything();
        m_world->SetSceneSource(&SceneWithoutGround);
        EXPECT_TRUE(ReachCamp());
        Live(0.2);
    }

    /// The scene without its ground and props, which take long to make.
    static std::unique_ptr<std::vector<std::shared_ptr<SceneObject>>> SceneWithoutGround(const std::string& p_name)
    {
        auto scene = Assets::LoadScene(p_name);
        std::erase_if(*scene, [](const auto& p_root) { return p_root->Name() == "Ground" || p_root->Name() == "Props"; });
        return scene;
    }

    // --- The player's fingers ---
    static SceneObject& Window() { return *PopupSystem::CurrentPopup(); }
    // Clicks the button at this path below the current popup. The frame before it lets a popup
    // opened by the previous action appear. A failed ASSERT leaves only this function, not the
    // test that called it.
    void Press(const char* p_button)
    {
        Frame();
        ASSERT_TRUE(PopupSystem::CurrentPopup() && Window().Find(p_button)) << p_button;
        Window().Find(p_button)->GetComponent<Button>()->Click();
    }
    void Choose(const char* p_unit)
    {
        Frame();
        EditorFinger::Choose(*Session::FindUnit(p_unit));
    }
    void Upgrade(const char* p_building)
    {
        PopupExamples::Tap(p_building);
        Press("Window/Content/Buttons/EvolutionButtonsDisplay/Buy");
    }
    /// Presses the button that buys the next level of the unit's first line, or offers to finish its training.
    static void Train(const char* p_unit)
    {
        // The line is handed to the details explicitly, so that Buy acts on this line and doesn't
        // depend on what the popup selects when it opens.
        const auto line = PopupExamples::Line(p_unit);
        HeroUpgrade::ShowHeroUpgradePopup(line->UnitData());
        auto& details = *Window().GetComponent<BuyHeroUpgrade>()->m_evolutionDisplay;
        details.SetUnitEvolution(line);
        details.Buy();
    }

    // --- What the player does ---
    void RefillTroops()
    {
        PopupExamples::Open("UIPopupRefillTroops").GetComponentInChildren<RefillTroopButton>(true)->UpdateDisplay();
        Press("Window/Content/Buy");
    }
    void Harvest()
    {
        // Brings the mine's production up to date, so that the tap collects the gold made until
        // now. The account starts without gold, so tests that upgrade the mine harvest first.
        Session::UserCurrent()->m_mines.at(0)->UpdateProduction();
        PopupExamples::Tap("Buildings/GoldMine");
    }
    void UpgradeMine() { Upgrade("Buildings/GoldMine"); }
    void FinishMine()
    {
        // Needs a running upgrade, because only then does the mine's popup offer to accelerate.
        // The first press opens a second popup, and the press there agrees to the price.
        PopupExamples::Tap("Buildings/GoldMine");
        Press("Window/Content/Buttons/EvolutionButtonsDisplay/Accelerate/Button");
        Press("Window/Content/Buy");
    }
    /// The archers' camp can't be upgraded before the mine is ready.
    void FinishMineForArchers()
    {
        // With the mine still under construction, this asks to finish the mine, so the press below
        // ends the mine's wait and doesn't start the archers' upgrade.
        UpgradeArchers();
        Press("Window/Content/Buy");
    }
    void BuyLumberYard() { m_world->Find("Buildings/LumberYard")->GetComponentInChildren<Button>()->Click(); }
    void TrainPeasants() { Train("unit.peasant.name"); }
    void FinishPeasants()
    {
        TrainPeasants();
        Press("Window/Content/Buy");
    }
    void TrainDwarf() { Train("unit.dwarf.name"); }
    // While the peasants train, asking for the dwarf's lesson leads to an offer to end their
    // training. The price paid is therefore that of the peasants' wait.
    void FinishPeasantsForDwarf()
    {
        TrainDwarf();
        Press("Window/Content/Buy");
    }
    void UpgradeArchers() { Upgrade("Buildings/ArcherCamp"); }
    // Makes the same presses as FinishMineForArchers, but relies on the mine being ready and gold
    // being short. The popup then sells the missing gold, and the request is camps_upgrade.
    void BuyMissingGold()
    {
        UpgradeArchers();
        Press("Window/Content/Buy");
    }
    void RecruitHero()
    {
        // Buy doesn't complete the purchase by itself; it opens another popup, whose own button
        // does.
        BuyUnit::Open(Assets::LoadTemplate("UIPopupInfoHero"), Session::FindHero("unit.fireadept.name"));
        Window().GetComponent<BuyUnit>()->Buy();
        Press("Window/Content/Buy");
    }
    void MakeSquad()
    {
        EditSquadSystem::NewSquad(TeamPlayer::Active, {}, 1);
        Choose("unit.sculptor.name");
        Choose("unit.peasant.name");
    }
    // Once MakeSquad has put the sculptor into the second squad, choosing him for the first makes
    // the two squads exchange their heroes.
    void ExchangeHeroes() { LeadFirstSquad("unit.sculptor.name"); }
    void LeadFirstSquad(const char* p_hero)
    {
        EditSquadSystem::EditSquad(Session::UserCurrent()->ActiveArmy()->GetSquad(0));
        // Selecting the hero's place first makes the next choice replace the squad's leader.
        EditSquadSystem::SelectHero();
        Choose(p_hero);
    }
    /// Sends the form that founds a guild, or changes the player's own.
    void SendGuildForm(const char* p_field, const char* p_text)
    {
        PopupExamples::OpenWith<GuildMenuDisplay>("UIPopupGuild").ShowMenu(static_cast<int>(GuildMenu::CreateGuild));
        // Gives the menu time to bring up the form before its parts are looked up.
        Live(0.2);
        SceneObject& form = Window().GetComponentInChildren<GuildConfigDisplay>()->Owner();
        form.Find(p_field)->GetComponent<InputField>()->SetText(p_text);
        form.Find("Send/Ready")->GetComponent<Button>()->Click();
    }
    void FoundGuild() { SendGuildForm("Name", "The Lanterns"); }
    void EditGuild() { SendGuildForm("Message", "Light the way."); }
    void Attack()
    {
        // This question is instantiated directly and not opened through PopupSystem, so it has to
        // be destroyed here. What Launch opens remains as the current popup, in which the test
        // goes on.
        auto& question = *Instantiate(*Assets::LoadTemplate("UIPopupConfirmBattle")).GetComponent<ConfirmBattle>();
        question.SetBattle("", Session::CampaignCurrent());
        question.Launch(false);
        Destroy(&question.Owner());
    }

    // One action of the player and the request it should cause. The request's name limits a fault
    // to this action, and the delay tells the helpers how long to wait for it.
    struct Step
    {
        const char* m_name;
        void (RefusalsTest::*m_do)();
        const char* m_request;
        int m_refusal;        ///< the server's error code for this refusal
        double m_delay = 0.5; ///< seconds until the request has left
    };

    // --- What goes wrong ---
    void Do(const Step& p_step, Server::Fault p_fault)
    {
        // Old batches are forgotten first, so that SignsInWithin can't mistake an earlier sign-in
        // for a new one. The fault has to be in place before the action, which may send its
        // request at once.
        m_server->Control().ForgetBatches();
        p_fault.m_request = p_step.m_request;
        m_server->Control().Add(p_fault);
        (this->*p_step.m_do)();
    }
    void DoRefused(const Step& p_step)
    {
        // Fails just this request with the step's own error code, which must make the game sign in
        // by itself. The limit is one second more than the step's delay: 1.5 seconds for most
        // steps, 12 for those that wait for a squad to be saved.
        Do(p_step, {.m_item = Server::ItemFailure{-1, p_step.m_request, p_step.m_refusal, "no"}});
        EXPECT_TRUE(SignsInWithin(p_step.m_delay + 1));
    }
    void DoUnanswered(const Step& p_step)
    {
        // The fault stays in force for repeated attempts, until ExpectTheTruth clears it. It names
        // only the step's request, so the sign-in in ComeBackLater still gets its answer. With the
        // usual delay of 0.5, the loop runs five frames.
        Do(p_step, {.m_times = -1, .m_delay = 1000, .m_status = 503});
        for (double time = 0; time < p_step.m_delay; time += 0.1)
            FrameWithoutReplies();
        ComeBackLater();
    }
    void DoWithoutHearing(const Step& p_step)
    {
        // The server carries out the request, but its answer is cut off, so the game can't know
        // the outcome. If that alone doesn't cause a sign-in, the player's return does.
        Do(p_step, {.m_cut = 0});
        if (!SignsInWithin(p_step.m_delay + 1))
            ComeBackLater();
    }

    // Runs frames until a batch with "session_get" is recorded or the time is up. A sign-in
    // recorded since the last ForgetBatches counts at once, without a frame, so forget the batches
    // first where only a new one should count.
    bool SignsInWithin(double p_seconds)
    {
        const auto hasAsked = [this]
        {
            return std::ranges::any_of(m_server->Control().Batches(), [](const Server::Received& p_batch)
                                       { return std::ranges::count(p_batch.m_requests, "session_get") > 0; });
        };
        for (double time = 0; time < p_seconds && !hasAsked(); time += 0.1)
            Frame();
        return hasAsked();
    }
    /// The player returns after so long that the session starts over.
    void ComeBackLater()
    {
        AutoLogout::m_thresholdBackgroundReboot = 1; // short, because troops are trained meanwhile
        // An absence of 3 exceeds the threshold of 1, so the return starts the session over.
        BeAwayFor(3);
        EXPECT_TRUE(SignsInWithin(1));
    }

    // --- Checks ---
    Holdings OnTheServer()
    {
        // This request makes the server store the troops trained meanwhile.
        Player asks = NewPlayer();
        // With the token of the game's session, the server takes this request as coming from the
        // same player. The file must be read after it, or the troops just trained would be
        // missing. The fixture creates one player, so the first account is hers.
        asks.m_token = Quorvel::RequestManager::Instance().Token();
        asks.Send("GET", "camps/get");
        const Value accounts = Server::ReadContentFile(m_folder / "accounts.json");
        return Holdings::OnTheServer(accounts[Server::kAccounts].Members().begin()->second, m_server->Clock().Now());
    }
    void ExpectTheTruth()
    {
        ASSERT_TRUE(ReachCamp());
        // Faults last until the camp is reached, so a repeated one also meets what the game sends
        // on its way there. They must be gone before OnTheServer sends its request.
        m_server->Control().ClearFaults();
        Live(0.2); // for the views, and the troops trained meanwhile
        EXPECT_FALSE(PopupSystem::DisplayingPopup());
        Holdings game = Holdings::InTheGame();
        Holdings server = OnTheServer();
        game.ForgetSizes();
        server.ForgetSizes();
        // Both directions are needed: the first finds what only the game has, such as a purchase
        // that was refused, and the second what only the server has, such as one whose answer was
        // lost.
        EXPECT_THAT(game.Without(server), testing::IsEmpty()) << "the server knows nothing of this";
        EXPECT_THAT(server.Without(game), testing::IsEmpty()) << "the game doesn't show this";
    }
};

using T = RefusalsTest;
// The squad steps press no button that saves, so their army_update leaves with the next periodic
// save. Eleven seconds are sure to contain one.
constexpr double kSaved = 11; // squads are saved every ten seconds

/// The order matters: some steps need what earlier ones bring.
constexpr T::Step kSteps[] = {{"refills his troops", &T::RefillTroops, "army_refill", 400},
                              {"harvests", &T::Harvest, "mines_harvest", 400},
                              {"upgrades the mine", &T::UpgradeMine, "mines_upgrade", 409},
                              {"finishes the mine", &T::FinishMine, "mines_accelerate", 400},
                              {"buys a building", &T::BuyLumberYard, "storages_buy", 402},
                              {"trains peasants", &T::TrainPeasants, "troops_upgrade", 409},
                              {"finishes their training", &T::FinishPeasants, "troops_accelerate", 402},
                              {"improves a hero", &T::TrainDwarf, "heroes_upgrade", 402},
                              {"buys the missing gold", &T::BuyMissingGold, "camps_upgrade", 402},
                              {"recruits a hero", &T::RecruitHero, "heroes_buy", 400},
                              {"makes a second squad", &T::MakeSquad, "army_update", 400, kSaved},
                              {"exchanges the heroes", &T::ExchangeHeroes, "army_update", 400, kSaved}};

// Takes each step three times: refused, unanswered, and done without an answer. The first two must
// leave the account as it was, so that the step can be repeated. The third must come last, because
// it changes the account and gives the next step its basis: the mine can only be finished once its
// upgrade has reached the server.
TEST_F(RefusalsTest, AfterTheNextSignInTheGameShowsWhatTheServerHas)
{
    for (const Step& step : kSteps)
    {
        SCOPED_TRACE(step.m_name);
        const Holdings before = OnTheServer();
        DoRefused(step);
        ExpectTheTruth();
        DoUnanswered(step);
        ExpectTheTruth();
        DoWithoutHearing(step);
        ExpectTheTruth();
        EXPECT_NE(OnTheServer().m_lines, before.m_lines) << "this time it was done";
        // Later steps build on this one, so the test stops at the first step that failed.
        // HasFailure also sees failures inside the helpers, whose ASSERTs don't end the test.
        ASSERT_FALSE(HasFailure());
    }
}

// Changes a squad's leader just before a purchase is refused. The sign-in that follows must not
// lose this change, although the periodic save had not yet sent it.
TEST_F(RefusalsTest, ChangesFromBeforeARefusedPurchaseAreKept)
{
    constexpr Step kPurchases[] = {{"refills his troops", &T::RefillTroops, "army_refill", 400},
                                   {"upgrades the mine", &T::UpgradeMine, "mines_upgrade", 409},
                                   {"recruits a hero", &T::RecruitHero, "heroes_buy", 400}};
    // Goes through the session on every call, so that it reads the squad as it is after the latest
    // sign-in.
    const auto leader = [] { return Session::UserCurrent()->ActiveArmy()->GetSquad(0)->m_hero->m_nameKey; };
    Harvest();
    PopupSystem::CloseAllPopups();
    const char *hero = "unit.sculptor.name", *other = "unit.dwarf.name";
    for (const Step& purchase : kPurchases)
    {
        SCOPED_TRACE(purchase.m_name);
        LeadFirstSquad(hero);
        DoRefused(purchase);
        ExpectTheTruth();
        EXPECT_EQ(leader(), hero);
        // Each round asks for another leader than the one before: sculptor, dwarf, sculptor. The
        // dwarf is left for the part after the loop, so there is a change to save there, too.
        std::swap(hero, other);
    }

    LeadFirstSquad(hero);
    // Now the save of the squad is refused as well. The mine's upgrade can be tried again, because
    // the loop's attempt was refused.
    m_server->Control().Add({.m_request = "army_update", .m_times = -1, .m_item = Server::ItemFailure{-1, "army_update", 400, "no"}});
    DoRefused(kPurchases[1]);
    // Drops the sign-in that the refused purchase caused, so that the last check sees only a
    // further one. Without this it would find the old one at once.
    m_server->Control().ForgetBatches();
    ExpectTheTruth();
    EXPECT_FALSE(SignsInWithin(2)) << "a save that is refused, too, starts nothing over";
}

TEST_F(RefusalsTest, ChangesFromBeforeAPurchaseDuringAMaintenanceAreKept)
{
    const auto leader = [] { return Session::UserCurrent()->ActiveArmy()->GetSquad(0)->m_hero->m_nameKey; };
    Harvest();
    PopupSystem::CloseAllPopups();
    // Picks the hero who isn't leading yet, so that there is a change that could get lost.
    const std::string hero = leader() == "unit.dwarf.name" ? "unit.sculptor.name" : "unit.dwarf.name";
    LeadFirstSquad(hero.c_str());
    // Without a request's name the fault applies to whatever the game sends, as in a maintenance.
    m_server->Control().Add({.m_times = -1, .m_status = 503});
    UpgradeMine();
    Live(0.5);
    ASSERT_TRUE(PopupSystem::PopupDisplayed("popup_maintenance"));
    // The server must answer again before the popup is accepted, because accepting starts the
    // sign-in. Forgetting the batches makes sure that it is this sign-in which is counted.
    m_server->Control().ClearFaults();
    m_server->Control().ForgetBatches();
    Press("Window/Content/Accept");
    EXPECT_TRUE(SignsInWithin(1));
    ExpectTheTruth();
    EXPECT_EQ(leader(), hero);
}

// The game tells the server how many crystals the player agreed to. If the server would need more,
// the purchase must fail and cost nothing; otherwise exactly the agreed number is taken.
TEST_F(RefusalsTest, APurchaseTakesNoMoreCrystalsThanAgreed)
{
    struct Purchase
    {
        void (T::*m_ask)();
        const char* m_request;
        bool m_isDear; ///< costs more than one crystal
    };
    // The order matters for the guild: it has to be founded before it can be edited.
    constexpr Purchase kPurchases[] = {{&T::UpgradeArchers, "camps_upgrade", true},
                                       {&T::TrainPeasants, "troops_upgrade", true},
                                       {&T::FoundGuild, "team_create", true},
                                       {&T::EditGuild, "team_edit", false},
                                       {&T::Attack, "campaign_start_battle", false}};
    const auto bank = []() -> BankAccount& { return Session::UserCurrent()->Bank(); };
    const auto crystals = [&] { return bank().Get(CurrencyType::Premium); };
    /// Buys with p_unheardGold, of which the server doesn't know, and crystals. Returns how many crystals the game asked for.
    const auto buy = [&](const Purchase& p_purchase, int p_unheardGold)
    {
        m_server->Control().ForgetBatches();
        bank().Set(CurrencyType::Freemium1, p_unheardGold, false);
        (this->*p_purchase.m_ask)();
        // Read before the press, while the popup that names the price is still the current one.
        const int agreed = Window().GetComponent<PopupMissingResources>()->PremiumRequired();
        Press("Window/Content/Buy");
        Live(0.5);
        // The agreed number belongs only to the batch that carries the purchase. Other batches
        // must leave the header empty, so that the agreement can't cover anything else.
        for (const Server::Received& batch : m_server->Control().Batches())
            EXPECT_EQ(batch.Header("X_APP_AGREED_PREMIUM"),
                      std::ranges::count(batch.m_requests, p_purchase.m_request) > 0 ? std::to_string(agreed) : "");
        return agreed;
    };
    for (const Purchase& purchase : kPurchases)
    {
        SCOPED_TRACE(purchase.m_request);
        const int before = crystals();
        // With 300 gold that the server doesn't know of, the game asks for fewer crystals than the
        // server needs, so the purchase is refused and the balance stays. A price of one crystal
        // can't fall to a smaller one above zero, so cheap purchases skip this part.
        if (purchase.m_isDear)
        {
            buy(purchase, 300);
            PopupSystem::CloseAllPopups();
            ExpectTheTruth();
            ASSERT_EQ(crystals(), before);
        }
        // Without unheard gold, both sides reckon with the same balance. Signing in again before
        // the comparison replaces the game's own deduction by the server's balance.
        const int agreed = buy(purchase, 0);
        ComeBackLater();
        ExpectTheTruth();
        EXPECT_EQ(crystals(), before - agreed);
    }
}

// Sets up the same wait of 480 seconds for each way to end it, moves the clock to a moment when
// the price has just fallen, and checks that the player pays the price shown then.
TEST_F(RefusalsTest, EndingAWaitCostsWhatTheGameShows)
{
    struct Wait
    {
        const char* m_name;
        void (T::*m_end)();
        bool m_isTraining; ///< of peasants, else the mine's upgrade
    };
    constexpr Wait kWaits[] = {{"the mine", &T::FinishMine, false},
                               {"the mine, to upgrade the archers' camp", &T::FinishMineForArchers, false},
                               {"the peasants", &T::FinishPeasants, true},
                               {"the peasants, to train the dwarf", &T::FinishPeasantsForDwarf, true}};
    for (const Wait& wait : kWaits)
    {
        SCOPED_TRACE(wait.m_name);
        EndGame();
        ChangeAccount(
            [&](Value& p_account)
            {
                constexpr int kWhole = 480; // of both
                const Value end = static_cast<int>(m_now) + kWhole;
                Value mine = p_account["mines"][0], peasants = p_account["troops"][0];
                mine.Set("level", 3);
                // The mine's upgrade gets an end only if it is the wait under test. In the other
                // case the peasants' fourth lesson gets that end, so just one wait runs at a time.
                mine.Set("next_level_at", wait.m_isTraining ? Value() : end);
                Value lessons = Value::NewList();
                for (const char* const learnt : {"strength_1", "strength_2", "strength_3"})
                    lessons.Add(Value::Of({{"name_key", learnt}, {"completed_at", 0}}));
                if (wait.m_isTraining)
                    lessons.Add(Value::Of({{"name_key", "strength_4"}, {"completed_at", end}}));
                peasants.Set("evolutions", lessons);
            });
        EnterCamp();
        std::shared_ptr<Upgradable> running = Session::UserCurrent()->m_mines.at(0);
        if (wait.m_isTraining)
            running = PopupExamples::Line("unit.peasant.name");
        const auto price = [&] { return EconomyContent::GetPremiumPriceToFinish(*running); };
        // Stops when the game's price has just fallen. The server counts whole seconds, so its own price falls up to a second later.
        Clock& clock = m_world->GetClock();
        // Steps of whole seconds keep this fraction: 1000.7 becomes 1000.05, then 1001.05. The
        // game is thus just past a full second when the loop stops, close to the moment at which
        // the two prices can differ.
        clock.SetDeviceDate(std::floor(clock.DeviceDate()) + 0.05);
        for (const int before = price(); price() == before;)
            clock.SetDeviceDate(clock.DeviceDate() + 1);

        const auto crystals = [] { return Session::UserCurrent()->Bank().Get(CurrencyType::Premium); };
        const int expected = crystals() - price();
        // Makes sure that moving the clock hasn't used up the wait, because with a price of 0 the
        // comparisons below would prove nothing.
        EXPECT_GT(price(), 0);
        (this->*wait.m_end)();
        EXPECT_EQ(crystals(), expected);
        // The check above sees what the game deducts at once. After this pause, the balance also
        // reflects the server's answer.
        Live(0.5);
        EXPECT_EQ(crystals(), expected) << "the server took another price";
    }
}

// The hero is bought with no gold left, so the answer to that purchase tells of a balance of 0. It
// is held back until the harvest has brought new gold, which it must not overwrite.
TEST_F(RefusalsTest, ALateAnswerDoesNotUndoNewerChanges)
{
    m_server->Control().Add({.m_request = "heroes_buy", .m_late = 1000});
    RecruitHero();
    const auto gold = [] { return Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1); };
    EXPECT_EQ(gold(), 0);
    Harvest();
    const int harvested = gold();
    EXPECT_GT(harvested, 2000);
    // Passes 0.2 seconds of game time and at least as much real time, in which the server can
    // answer the harvest.
    for (int i = 0; i < 20; ++i) // the harvest is answered
    {
        FrameWithoutReplies(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    m_server->Control().ClearFaults();
    ExpectTheTruth();
    EXPECT_EQ(gold(), harvested) << "the answer to the purchase told of no gold";
    // A new sign-in takes the balance from the server, which shows that the harvest was stored
    // there and not only kept in the game.
    ComeBackLater();
    ExpectTheTruth();
    EXPECT_EQ(gold(), harvested);
}

TEST_F(RefusalsTest, TheBarShowsTheBalanceAfterAHarvestIsSpentAtOnce)
{
    const auto bar = [this] { return m_world->Find("Interface/UserBar/Resources/Gold/Number")->GetComponent<Text>()->m_text; };
    const auto gold = [] { return Quorvel::Utils::GroupNumberSeparated(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1)); };
    Harvest();
    const std::string harvested = gold();
    Live(0.3); // the coins are still flying
    PopupSystem::CloseAllPopups();
    UpgradeMine();
    Live(2);
    // The upgrade must have cost gold; otherwise a bar that still showed the harvested balance
    // would pass the next check.
    EXPECT_NE(gold(), harvested);
    EXPECT_EQ(bar(), gold());
    ComeBackLater();
    ExpectTheTruth();
    for (int i = 0; i < 100 && bar().empty(); ++i) // until the camp has its bars again
        Frame();
    EXPECT_EQ(bar(), gold());
}

// An upgrade whose start was refused must not be celebrated when its time would have come. One
// that the server has started must be, even if the request to finish it early was refused.
TEST_F(RefusalsTest, OnlyAnUpgradeThatTheServerKnowsIsCelebrated)
{
    const auto refuse = [this](const Step& p_step)
    {
        DoRefused(p_step);
        ExpectTheTruth();
    };
    const auto isToCelebrate = [this]
    {
        // Moves the clock beyond the end of whatever upgrade or training is running, so that
        // anything the game still believes in would now be due for its celebration.
        m_world->GetClock().SetDeviceDate(m_world->GetClock().DeviceDate() + 1000);
        const User& player = *Session::UserCurrent();
        std::shared_ptr<UnitData> unit;
        return std::pair(player.ShouldTriggerAnimationUpgrade(player.m_mines.at(0)->AnimationUpgradeName()),
                         player.ShouldTriggerUnitAnimationUpgrade("forge_anim_", unit));
    };
    Harvest();
    PopupSystem::CloseAllPopups();
    refuse({"", &T::UpgradeMine, "mines_upgrade", 409});
    refuse({"", &T::TrainPeasants, "troops_upgrade", 409});
    EXPECT_EQ(isToCelebrate(), std::pair(false, false));

    // This time the server accepts both. Refusing to finish them early leaves them running, so
    // they end when isToCelebrate moves the clock.
    UpgradeMine();
    TrainPeasants();
    Live(0.5);
    refuse({"", &T::FinishMine, "mines_accelerate", 400});
    refuse({"", &T::FinishPeasants, "troops_accelerate", 402});
    EXPECT_EQ(isToCelebrate(), std::pair(true, true)) << "the mine was not shown as finished before";
}
} // namespace
