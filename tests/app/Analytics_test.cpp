// The reports that the game sends to the analytics services.
#include "app/BattleCommander.h"
#include "app/Reports.h"
#include "app/popups/CampVisit.h"
#include "app/popups/PopupExamples.h"
#include "army/upgrade/BuyHeroUpgrade.h"
#include "army/upgrade/HeroEvolutionDetailsDisplay.h"
#include "base/popup/PopupMissingResources.h"
#include "base/view/MineDisplay.h"
#include "battle/flow/BattleSystem.h"
#include "presentation/input/ElementInteraction.h"
#include "presentation/popup/PopupSystem.h"
#include "services/store/InAppStoreSystem.h"
#include "services/store/TestStore.h"
#include "session/User.h"
#include "social/League.h"
#include "world/CampaignStage.h"
#include "world/PVEStage.h"
#include "world/StagesContainer.h"
#include "world/attack/ConfirmBattle.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;

// Plays short stretches of the game on the CampVisit fixture and compares the analytics reports
// they cause, as lines of text, with the expected lines. TakeReports hands over what has gathered
// since its last call, so a test drops older lines with one call before the step it examines and
// reads the new ones with another. The steps act through taps, direct calls on components or plain
// server requests, with Live in between so that replies and reports can arrive. Amounts that
// depend on play are measured as the difference in Gold before and after.
class AnalyticsTest : public CampVisit
{
protected:
    // A failed ASSERT_TRUE leaves only Press, not the test that called it, and its message names
    // the path that was not found. The wait after the tap gives the next scene or popup time to
    // appear, because the following Press looks up its part at once.
    void Press(const char* p_part)
    {
        SceneObject* const part = m_world->Find(p_part);
        ASSERT_TRUE(part) << p_part;
        Tap(*part);
        Live(2);
    }
    // Sends one request without the game's screens and returns the server's reply. The callback
    // writes into the local variable, so the answer has to come during the Live below; without one
    // the result is a default Value.
    Value Ask(const char* p_request, const Value& p_body)
    {
        Value reply;
        Quorvel::RequestManager::BatchEvent(p_request, p_body, [&](const Value& p_reply, bool) { reply = p_reply; });
        Quorvel::RequestManager::BatchSend();
        Live(0.5);
        return reply;
    }
    static int Gold() { return Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1); }
};

TEST_F(AnalyticsTest, APlayerStartsHarvestsBuildsAndWins)
{
    // The game starts twice, and the account is made in between. Only the second start reports "General Launch".
    EXPECT_THAT(TakeReports(), ElementsAre("screen App Start Loading", "publisher screen_app_start_loading", "attribution Launch user_id=?",
                                           "screen App Start Loading", "event General Launch 16=0", "publisher screen_app_start_loading",
                                           "attribution Launch user_id=?", "screen Island"));

    // Time for the mine to produce, so that the harvest below has gold to collect.
    Live(200);
    const int before = Gold();
    m_world->Find("Buildings/GoldMine")->GetComponentInChildren<MineDisplay>()->Harvest();
    // Whole percent, rounded down: a harvest of 900 gives 50, one of 1799 gives 99. Both reports
    // of the harvest must carry this number.
    const int harvest = Gold() - before, percent = harvest * 100 / 1800; // 1800 is what the first mine holds
    Live(1);
    // The test doesn't open this popup itself. It has to be there a second after the harvest, and
    // its Buy button then causes the two upgrade reports with the price of 300.
    Tap(*PopupSystem::CurrentPopup()->Find("Window/Content/Buttons/EvolutionButtonsDisplay/Buy"));
    EXPECT_THAT(TakeReports(),
                ElementsAre(fmt::format("event Camp Collect \"Mine Full\" value={} metric1={}", percent, harvest),
                            fmt::format(R"(publisher mine_collect "value":"{}","label":"Mine Full","gold":"{}")", percent, harvest),
                            "event Camp Upgrade \"02 mine.freemium1\" 10=Buy 1 11=Boss 02 metric1=300",
                            R"(publisher camp_upgrade "label":"02 mine.freemium1","boss":"Boss 02","first_buys":"Buy 1","gold":"300")"));

    // Runs the click handler directly, without a tap on the building. TakeReports must come before
    // the popup closes, so that the list shows what opening it alone reports.
    m_world->Find("Buildings/ArcherCamp")->GetComponent<ElementInteraction>()->m_onClick.Run();
    EXPECT_THAT(TakeReports(), ElementsAre("screen Camp Upgrade 5=unit.archer.name"));
    PopupSystem::CloseAllPopups();

    BattleCommander::Create();
    Press("Interface/WorldMap");
    Press("Worldmap/View/Map/Slots/Slot7/BattleMarker/Picture");
    Press("Worldmap/View/Map/Popups/UIPopupConfirmBattle/Go/Attack");
    // The gold as a whole percentage of the most that the account can hold: 500 of 2000 would give
    // 25. It is read after the press on Attack, because the two reports of the attack are compared
    // with it.
    const int full = Gold() * 100 / BankAccount::GetMax(CurrencyType::Freemium1);
    // Waits for the end of the battle, for at most 300 steps of 0.5. The comparison with < relies
    // on the order of the BattleStatus values: ActiveWin and whatever follows it end the loop. A
    // battle that lasts longer fails at the reports below and doesn't hang the test.
    for (int i = 0; i < 300 && BattleSystem::Status() < BattleStatus::ActiveWin; ++i)
        Live(0.5);
    // The result screen and the reports of both sides need this time. In them the attacker's
    // strength is 300 + 5 * 55 = 575 and the defender's 7 * 55 = 385.
    Live(12);
    // Strength: the dwarf counts 300, and each of his five peasants 50 and a tenth more for the first level, like the seven defenders.
    EXPECT_THAT(
        TakeReports(),
        ElementsAre(
            "screen Worldmap", fmt::format("event Battle Attack \"NA\" value={} 1=Campaign 2=02 stage.ford metric1=20", full),
            fmt::format(R"(publisher battle_begin "value":"{}","battle_id":?,"battle_type":"Campaign","gold":"20","map":"02 stage.ford")",
                        full),
            "screen Observation 1=Campaign 2=02 stage.ford", "screen Battle 1=Campaign 2=02 stage.ford",
            "screen Battle Result Victory 1=Campaign 2=02 stage.ford",
            "event Battle Result \"Attack\" value=1 1=Campaign 2=02 stage.ford 3=02 stage.ford 4=unit.dwarf.name 5=unit.peasant.name 6=W "
            "7=Squads 1 8=Atrocious 9=Battle 001 11=Boss 02 12=-1 1 14=Power 02 16=01 18=dwarf [peasant] metric1=1440 metric3=? metric4=? "
            "metric5=1 metric6=575 metric7=? metric9=?",
            "event Battle Result \"Defense\" value=0 1=Campaign 2=02 stage.ford 6=L 7=Squads 2 8=Dumb 12=1 1 14=Power 00 18= metric3=? "
            "metric4=? metric5=2 metric6=385 metric7=?",
            R"(publisher battle_end "value":"1","label":"Attack","army_power":"Power 02","battle_id":?,"battle_type":"Campaign",)"
            R"("boss":"Boss 02","cpgn_stage":"02 stage.ford","duration":?,"duration_pct":?,"fairness":"Atrocious",)"
            R"("first_battles":"Battle 001","fps":?,"gold":"1440","hero":"unit.dwarf.name","lead_val":"575","lineup":"dwarf [peasant]",)"
            R"("map":"02 stage.ford","nb_squads":"Squads 1","nb_squads_metric":"1","rem_troop_pct":?,"sess_nb_battles":"01",)"
            R"("troop":"unit.peasant.name","win_lose":"W")",
            R"(publisher battle_end "value":"0","label":"Defense","army_power":"Power 00","battle_id":?,"battle_type":"Campaign",)"
            R"("duration":?,"duration_pct":?,"fairness":"Dumb","lead_val":"385","lineup":"","map":"02 stage.ford",)"
            R"("nb_squads":"Squads 2","nb_squads_metric":"2","rem_troop_pct":?,"win_lose":"L")"));
}

TEST_F(AnalyticsTest, BoughtGoldSaysWhatItIsFor)
{
    // Makes the question popup by hand, without the map, and destroys it again after the launch.
    // The offer that the launch opens has to outlive it, since the loop below clicks the offer
    // only afterwards.
    const auto attack = [](const std::shared_ptr<IBattle>& p_battle)
    {
        auto& question = *Instantiate(*Assets::LoadTemplate("UIPopupConfirmBattle")).GetComponent<ConfirmBattle>();
        question.SetBattle("", p_battle);
        question.Launch(false);
        Destroy(&question.Owner());
    };
    // Each label is the text that the report must quote for its purchase. The targets are looked
    // up when a purchase runs, not when this table is built.
    const std::pair<const char*, std::function<void()>> kPurchases[] = {
        {"02 storage",
         [this]
         {
             PopupExamples::Tap("Buildings/Treasury");
             Frame();
             PopupPart("Window/Content/Buttons/EvolutionButtonsDisplay/Buy").GetComponent<Button>()->Click();
         }},
        {"03 unit.dwarf.name",
         []
         {
             HeroUpgrade::ShowHeroUpgradePopup(Session::FindUnit("unit.dwarf.name"));
             auto& details = *PopupSystem::CurrentPopup()->GetComponent<BuyHeroUpgrade>()->m_evolutionDisplay;
             details.SetUnitEvolution(PopupExamples::Line("unit.dwarf.name"));
             details.Buy();
         }},
        {"Campaign", [&] { attack(Session::CampaignCurrent()); }},
        {"Raid PvE", [&] { attack(StagesContainer::PVEStages().at(0)); }}};
    for (const auto& [label, purchase] : kPurchases)
    {
        // No gold makes each purchase fall short, and the premium currency then pays for the
        // missing part. Both are set in every round, because buying the offer in one round changes
        // them for the next.
        Session::UserCurrent()->Bank().Set(CurrencyType::Freemium1, 0, true);
        Session::UserCurrent()->Bank().Set(CurrencyType::Premium, 1000, true);
        purchase();
        auto* const offer = PopupSystem::CurrentPopup()->GetComponent<PopupMissingResources>();
        ASSERT_TRUE(offer) << label;
        // Drops what the attempt and the offer's appearance reported, so that at(0) below is the
        // first report of the click.
        TakeReports();
        offer->OnBuyButtonClick();
        EXPECT_THAT(TakeReports().at(0), testing::HasSubstr(fmt::format("event Camp Buy Missing \"{}\"", label)));
        // The next round takes CurrentPopup as its offer, so nothing of this round may stay open.
        PopupSystem::CloseAllPopups();
        Frame();
    }
}

TEST_F(AnalyticsTest, CrystalsAreBought)
{
    TakeReports();
    // Opens the page of the test store; the purchase happens only when Buy is called on that page.
    InAppStoreSystem::BuyProduct("crystals_2");
    PopupSystem::CurrentPopup()->GetComponent<TestStorePage>()->Buy();
    Live(1);
    // 43 % of the 4.99 count as tax. Item and transaction have the same order id.
    std::vector<std::string> reports = TakeReports();
    // The order id is replaced by a fixed word, up to the next blank, so that the lines can be
    // compared as a whole. The tax follows from the price: 4.99 * 0.43 = 2.1457.
    for (std::string& report : reports)
        report = std::regex_replace(report, std::regex("TEST\\.\\S+"), "ORDER");
    EXPECT_THAT(reports, ElementsAre("event Camp Buy metric2=500", "item ORDER \"500 Gems\" normal \"pack of gems\" 4.99 x1 EUR",
                                     "transaction ORDER Play 4.99 tax=2.1457 shipping=0 EUR",
                                     R"(publisher IAP_purchase "value":"500","gem_pack":"Gem500")",
                                     "attribution Purchase gem_pack=Gem500 gems=500 user_id=? revenue=4.99 EUR"));
}

TEST_F(AnalyticsTest, ASeasonEndsWithItsRewards)
{
    // Wins control points through plain requests, without playing the battle. The result must name
    // the game_id from the first reply, so the order of the two requests is fixed.
    const Value battle = Ask("conquest_pve_start_battle", Value::Of({{"outpost_name_key", "MapFord"}}));
    Ask("conquest_pve_battle_result", Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", 3}}));
    // Ask only hands its replies to the test, so the game has to fetch the changed league itself
    // before the season ends.
    Session::SyncLeague({}, true);
    Live(2);
    TakeReports();
    const int before = Gold();
    // Moves the device's date to one past the end of the season instead of waiting: with 3600
    // left, the date advances by 3601. Gold must be read before this, or the reward would be
    // missing from the difference.
    m_world->GetClock().SetDeviceDate(m_world->GetClock().DeviceDate() + Session::LeagueCurrent()->TimeLeft() + 1);
    Live(4);
    const int reward = Gold() - before;
    ASSERT_GT(reward, 0);
    EXPECT_THAT(TakeReports(), ElementsAre(fmt::format("screen League Ends 13=wood metric1={}", reward),
                                           fmt::format(R"(publisher screen_league_ends "gold":"{}","league":"wood")", reward)));
}
} // namespace
