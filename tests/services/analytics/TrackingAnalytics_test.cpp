// What the game reports to the analytics services.
#include "app/Reports.h"
#include "army/card/UnitDataDisplay.h"
#include "army/refill/BuyRefillEvent.h"
#include "base/Mine.h"
#include "base/popup/SpendEvents.h"
#include "battle/flow/BattleEvents.h"
#include "battle/flow/BattleResult.h"
#include "battle/skill/SquadBonus.h"
#include "core/storage/LocalFile.h"
#include "engine/platform/PublisherSdk.h"
#include "events/StoreEvents.h"
#include "plan/order/PlanEvents.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "sequence/library/unit/UnitSpawnMethods.h"
#include "services/analytics/GAKey.h"
#include "services/analytics/TrackingAnalytics.h"
#include "services/analytics/TrackingBattleAnalytics.h"
#include "services/analytics/VaskoAnalytics.h"
#include "services/analytics/VaskoSDK.h"
#include "services/shop/ItemShopSystem.h"
#include "session/SessionFixture.h"
#include "social/GuildEvents.h"
#include "social/chat/ChatEvents.h"
#include "start/CreateAccount.h"
#include "world/mission/MissionEvents.h"
#include "world/outpost/OutpostEvents.h"

#include <gmock/gmock.h>

namespace
{
using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::IsEmpty;
using MultiplanMode = EditMultiplanEvent::MultiplanMode;
using ZerkavonsDailyMission::DailyMissionRewardCollectEvent;

// Publishes the events of the game and compares the lines that reach the trackers. An "event" line
// belongs to the web tracker, a "publisher" line to the publisher's service, and one message may
// cause both, one or none.
class TrackingAnalyticsTest : public SessionFixture
{
protected:
    TrackingAnalyticsTest()
    {
        AuthenticationSystem::SetUserID("Ann7");
        // During the tutorial most of the messages tested here give other reports or none, as the
        // end of the first test shows.
        Player().SetTutoState(TutorialState::Done);
        Player().SetMasterLockLevel(2);
        Session::SetState(UserState::EditingPassive);
        WebAnalytics::Start(m_tracker, "1.0");
        StartTracking();
    }
    // One test installs its own SDK, which is static and must not outlive it.
    ~TrackingAnalyticsTest() override { PublisherSdk::Use(nullptr); }

    // Acts like a new start of the game: the old components go, and new ones read ga.dat again. A
    // test can therefore write that file, call this and see what is taken from it.
    void StartTracking()
    {
        Destroy(_tracking.Get());
        _tracking = SceneObject::Create("Analytics");
        _tracking->AddComponent<VaskoSDK>();
        _tracking->AddComponent<TrackingAnalytics>();
        m_world.Frame(0.1);
        m_world.Frame(0.1);
        // Starting causes calls of its own, which should not count for the test.
        ServiceCalls::Journal().clear();
    }
    // Reports from earlier steps are dropped first, so the result belongs to this message alone.
    template <class Message>
    static std::vector<std::string> ReportsOf(const Message& p_message)
    {
        TakeReports();
        NotificationSystem::Publish(p_message);
        return TakeReports();
    }
    // What is remembered between starts: the number of purchases as "buy" and the provisional
    // player id as "temp_guid", both as text.
    Value File() const { return LocalFile::Read(m_folder / "ga.dat"); }

    SceneObject& m_tracker = SceneObject::Create("Tracker");

private:
    Ref<SceneObject> _tracking;
};

TEST_F(TrackingAnalyticsTest, EveryMessageHasItsReport)
{
    const std::shared_ptr<UnitData> archer = AddUnit("unit.archer.name", 2, false);
    const auto replay = std::make_shared<Replay>();
    replay->m_map = m_harbour;
    replay->m_battleType = BattleType::ConquestPVP;
    replay->m_userPassiveWin = true;
    // The replay has the harbour and the session the forest, so each line shows where its map
    // comes from. Watching the replay reports MapHarbour, from the message; editing a multiplan
    // reports MapForest, from the session.
    Session::_now.m_map = m_forest;
    const auto level = std::make_shared<MineEvolution>();
    level->m_upgrade.m_level = 1;
    // The value of a harvest is its share of this storage in whole percent, rounded down: 249 of
    // 250 is 99.6 and gives 99 and "Normal", while 250 gives 100 and "Mine Full".
    level->m_storageLocal = 250;
    m_settings.m_minesData = {std::make_shared<MineData>()};
    m_settings.m_minesData[0]->m_evolutions = {level};
    const auto mine = std::make_shared<Mine>(CurrencyType::Freemium1, 0, 1, -1, -1, "");

    using Lines = std::vector<std::string>;
    // The messages are published while this list is built, and a braced list is evaluated from
    // first to last. The order of the rows therefore matters: the three purchases paid with
    // crystals become Buy 1, Buy 2 and Buy 3, and a row inserted among them would shift the
    // numbers. The purchase for real money gets no number. Fractions are cut, not rounded: the
    // 75.9 of the refill is reported as 75.
    const std::vector<std::pair<Lines, Lines>> cases = {
        {ReportsOf(UserRankingUpdateEvent{9, 4}), {R"(publisher war_ranking_change "value":"4","label":"4")"}},
        {ReportsOf(WatchHeroEvent{archer}),
         {"event Unit Video \"unit.archer.name\"", R"(publisher unit_video "label":"unit.archer.name")"}},
        {ReportsOf(WatchPlanTipsEvent{m_harbour}), {"event Plan Video 2=MapHarbour"}},
        {ReportsOf(WatchReplayEvent{replay, DefenseLogOrigin::Popup}),
         {"event Replay Play \"Popup\" 1=Conquest PvP 2=MapHarbour 6=W",
          R"(publisher replay_play "label":"Popup","battle_type":"Conquest PvP","map":"MapHarbour","win_lose":"W")"}},
        {ReportsOf(EditMultiplanEvent{MultiplanMode::Deletion}),
         {"event Plan Multi \"Delete\" 2=MapForest", R"(publisher multi_plan "label":"Delete","map":"MapForest")"}},
        {ReportsOf(TimerSetEvent{20}), {}}, // nothing is selected
        {ReportsOf(SpawnUnitEvent{archer}), {}},
        {ReportsOf(ChallengeEvent{"MapHarbour"}), {"event Plan Challenge 2=MapHarbour"}},
        // --- The camp ---
        {ReportsOf(MineHarvestEvent{{}, 249, mine, ""}),
         {"event Camp Collect \"Normal\" value=99 metric1=249", R"(publisher mine_collect "value":"99","label":"Normal","gold":"249")"}},
        {ReportsOf(MineHarvestEvent{{}, 250, mine, ""}),
         {"event Camp Collect \"Mine Full\" value=100 metric1=250",
          R"(publisher mine_collect "value":"100","label":"Mine Full","gold":"250")"}},
        {ReportsOf(MineHarvestFailedEvent{"", CurrencyType::Freemium2}),
         {"event Camp Collect \"Storage Full\" value=0", R"(publisher mine_collect "value":"0","label":"Storage Full")"}},
        {ReportsOf(MineHarvestFailedEvent{"MapHarbour", CurrencyType::Freemium2}),
         {"event Worldmap Collect \"Storage Full\" value=0 2=MapHarbour",
          R"(publisher map_collect "value":"0","label":"Storage Full","map":"MapHarbour")"}},
        {ReportsOf(DailyMissionRewardCollectEvent{{}, 30, CurrencyType::Freemium3}), {"event Worldmap Chest \"Jadium\" metric11=30"}},
        {ReportsOf(DisplayMissingResourcesEvent{MissingResourcesType::Unit}), {}},
        {ReportsOf(DisplayMissingResourcesEvent{MissingResourcesType::Battle}), {"screen Missing Attack Resources"}},
        // --- Purchases. Those paid with crystals are numbered ---
        {ReportsOf(BuyItemEvent{900}), {"event Camp Buy \"Circle\" 10=Buy 1 metric2=900"}},
        {ReportsOf(BuyRefillEvent{archer, 75.9, 8}),
         {"event Camp Fill Turtles \"unit.archer.name\" value=75 10=Buy 2 metric2=8",
          R"(publisher camp_fill_turtle "value":"75","label":"unit.archer.name","first_buys":"Buy 2","gems":"8")"}},
        {ReportsOf(BuyMissingResourcesEvent{5, Price(CurrencyType::Freemium2, 70), MissingResourcesType::Guild, nullptr}),
         {"event Camp Buy Missing \"Guild\" 10=Buy 3 metric2=5 metric10=70",
          R"(publisher camp_resource "label":"Guild","first_buys":"Buy 3","gems":"5","pearl":"70")"}},
        {ReportsOf(Quorvel::InAppBuyEvent{"T1", "Play", "EUR", "500 Gems", "crystals.500", "NoCategory", 500, 4.99, 2.1457, 0}),
         {"event Camp Buy metric2=500", "item T1 \"500 Gems\" normal \"pack of gems\" 4.99 x1 EUR",
          "transaction T1 Play 4.99 tax=2.1457 shipping=0 EUR", R"(publisher IAP_purchase "value":"500","gem_pack":"Gem500")",
          "attribution Purchase gem_pack=Gem500 gems=500 user_id=? revenue=4.99 EUR"}},
        // --- Guilds ---
        {ReportsOf(GuildApplyEvent{nullptr, true}), {"event Clans Accept"}},
        {ReportsOf(GuildApplyEvent{nullptr, false}), {}},
        {ReportsOf(ClanKickEvent()), {"event Clans Kick"}},
        {ReportsOf(ClanPromoteEvent{GuildPermissionRank::Commander}), {"event Clans Promote \"Commander\""}},
        {ReportsOf(ClanDemoteEvent{GuildPermissionRank::Knight}), {"event Clans Demote \"Member\""}},
        {ReportsOf(ClanSearchEvent{true}), {"event Clans Search \"Empty\""}},
        {ReportsOf(ClanSearchEvent{false}), {"event Clans Search"}},
        {ReportsOf(ClanJoinEvent()), {"event Clans Join 17=In Clan"}},
        {ReportsOf(ClanQuitEvent()), {"event Clans Quit 17=Alone"}},
    };
    // The lines must match in number and order, so an empty list means that the message is not
    // reported at all.
    for (const auto& [reports, expected] : cases)
        EXPECT_THAT(reports, ElementsAreArray(expected));

    // In this step of the tutorial the same SpawnUnitEvent that gave nothing above has a report,
    // while watching a hero and buying, which had theirs, are silent.
    Player().SetTutoState(TutorialState::Step04_ActiveCapture);
    EXPECT_THAT(ReportsOf(SpawnUnitEvent{archer}), ElementsAre("event Tuto Monk Power 2=MapForest"));
    EXPECT_THAT(ReportsOf(WatchHeroEvent{archer}), IsEmpty());
    EXPECT_THAT(ReportsOf(BuyItemEvent{900}), IsEmpty());
}

TEST_F(TrackingAnalyticsTest, TheTimeOfATokenOrABannerIsReported)
{
    Session::_now.m_map = m_forest;
    // Builds the two lines that a timer of 20 should cause. They differ between the cases only in
    // the label.
    const auto timer = [](const char* p_label)
    {
        return std::vector<std::string>{fmt::format("event Plan Set Timer \"{}\" value=20 2=MapForest", p_label),
                                        fmt::format(R"(publisher plan_set_timer "value":"20","label":"{}","map":"MapForest")", p_label)};
    };
    const auto order = std::make_shared<Order>(std::make_shared<Squad>(nullptr));
    // Without a selected order or token the message gives no report, as the first test shows.
    Order::SetSelected(order);
    EXPECT_THAT(ReportsOf(TimerSetEvent{20}), ElementsAreArray(timer("Banner")));
    // The order stays selected throughout, so these cases also show that a selected token comes
    // before it. The teleporter is reported as "Orb". The stag gives no line at all, rather than
    // falling back to "Banner".
    for (const auto& [type, reports] : {std::pair(BonusType::Meteor, timer("Meteor")), std::pair(BonusType::Teleporter, timer("Orb")),
                                        std::pair(BonusType::Stag, std::vector<std::string>())})
    {
        // Create returns the interface, but the selection takes a SquadBonus.
        const auto token = std::dynamic_pointer_cast<SquadBonus>(ISquadBonus::Create(type, 0));
        SquadBonus::SetSelected(token);
        EXPECT_THAT(ReportsOf(TimerSetEvent{20}), ElementsAreArray(reports));
    }
    // Both selections are static and would change the reports of later tests.
    SquadBonus::SetSelected(nullptr);
    Order::SetSelected(nullptr);
}

TEST_F(TrackingAnalyticsTest, AHundredPurchasesAreMarkedAndRemembered)
{
    const std::string id = File()["temp_guid"].AsText();
    // The prefix is followed by a GUID in small hexadecimal digits, in groups of 8, 4, 4, 4 and
    // 12.
    EXPECT_THAT(id, testing::MatchesRegex("ftue_[0-9a-f]{8}-([0-9a-f]{4}-){3}[0-9a-f]{12}"));
    // This replaces the whole file, so the id has to be written along with the count.
    LocalFile::Write(m_folder / "ga.dat", Value::Of({{"buy", "99"}, {"temp_guid", id}}));
    StartTracking();
    // 99 purchases are on file, so this one is marked as Buy 100, the last that gets a mark; the
    // next is reported without field 10.
    EXPECT_THAT(ReportsOf(BuyItemEvent{1}), ElementsAre("event Camp Buy \"Circle\" 10=Buy 100 metric2=1"));
    EXPECT_THAT(ReportsOf(BuyItemEvent{1}), ElementsAre("event Camp Buy \"Circle\" metric2=1"));
    EXPECT_EQ(TrackingAnalytics::TempGUID, id);

    TrackingAnalytics::ClearLocalData(); // another player begins
    EXPECT_NE(File()["temp_guid"].AsText(), id);
    // A new player gets a new id, but the count stays. It is still 100 after two purchases from
    // 99, so the second was no longer counted.
    EXPECT_EQ(File()["buy"].AsText(), "100");

    // A file that can't be read must not stop the start: the count begins again at 0.
    WriteBytes(m_folder / "ga.dat", "damaged");
    StartTracking();
    EXPECT_EQ(File()["buy"].AsText(), "0");
}

TEST_F(TrackingAnalyticsTest, NothingIsMeasuredWithoutATracker)
{
    // The tracker is gone at once, so m_tracker must not be used after this. The same message gave
    // "event Clans Kick" while it existed.
    DestroyNow(&m_tracker);
    EXPECT_THAT(ReportsOf(ClanKickEvent()), IsEmpty());
}

TEST_F(TrackingAnalyticsTest, AFailedEventIsSentThreeTimesAtMost)
{
    const auto sdk = std::make_shared<LocalPublisherSdk>();
    PublisherSdk::Use(sdk);
    // The temporary stream closes at the end of this statement, so the file is complete before
    // Init runs.
    std::ofstream(m_folder / "game.json") << R"({"publisherKeyTest": "secret"})";
    VaskoAnalytics::Init();
    VaskoAnalytics::Init(); // as after a restart of the session: must not add its handlers twice
    VaskoSDK::registerDeviceToken("secret, too");
    // Each attempt uses up one failure, so the 97 left at the end mean three attempts for one
    // event. If the second Init had added its handlers again, more attempts would have been made.
    sdk->m_failures = 100;
    // Without a user id the report carries TempGUID in its place, as the text expected below
    // shows.
    AuthenticationSystem::SetUserID("");
    VaskoAnalytics::FireEvent("unit_video", {}, "dwarf", {{"map", "ford"}});
    // Ten rounds leave room for more than three attempts, so the limit is tested and not just the
    // length of the loop.
    for (int i = 0; i < 10; ++i)
        ServiceCalls::Deliver();
    EXPECT_EQ(sdk->m_failures, 97);

    std::string journal;
    for (const std::string& call : ServiceCalls::Journal())
        journal += call + "\n";
    // The count of retries starts at 0, so 2 belongs to the third and last attempt.
    EXPECT_THAT(journal, testing::HasSubstr(
                             fmt::format(R"("user_id":"{}","label":"dwarf","map":"ford"}} retryCount: 2)", TrackingAnalytics::TempGUID)));
    // Covers both the key from game.json and the token of the device, which contains the same
    // word.
    EXPECT_THAT(journal, testing::Not(testing::HasSubstr("secret")));
}

TEST_F(TrackingAnalyticsTest, ReportsRetreatsAndPractices)
{
    auto& battles = SceneObject::Create("Battle").AddComponent<TrackingBattleAnalytics>();
    Session::_now.m_map = m_forest;
    Session::SetState(UserState::PlayingActive);
    const auto result = std::make_shared<BattleResult>(BattleType::RaidPVP, BattleStatus::ActiveLose, 0, 3, true);
    // The two battles below cross the limit of field 16: the ninth is written as 09, the tenth as
    // 10+.
    TrackingAnalytics::NbBattle = 8;
    // Drops what the preparation reported.
    TakeReports();
    battles.BattleEnd(*result, -1, 100);
    // One battle gives a line for each side: the attack lost, with value 0 and L, and the defence
    // won, with value 1 and W. Only the attack line carries the fields 9, 11 and 16. Other reports
    // may come along, so the two need only be among them.
    EXPECT_THAT(TakeReports(),
                testing::IsSupersetOf(
                    {"event Battle Result \"Attack Quit\" value=0 1=Raid PvP 2=MapForest 6=L 7=Squads 0 8=Fair 9=Battle 001 11=Boss 02 "
                     "12=-1 -1 14=Power 00 16=09 18= metric3=? metric4=? metric5=0 metric6=0",
                     "event Battle Result \"Defense Quit\" value=1 1=Raid PvP 2=MapForest 6=W 7=Squads 0 8=Fair 12=-1 -1 14=Power 00 18= "
                     "metric3=? metric4=? metric5=0 metric6=0 metric7=?"}));
    // The same result counts as a new battle. Field 9 goes from 001 to 002 with the number stored
    // in gab.dat, while field 16 follows NbBattle, which began at 8.
    battles.BattleEnd(*result, -1, 100);
    // Both fields must stand in the same line, not just somewhere in the reports.
    EXPECT_THAT(TakeReports(), testing::Contains(testing::AllOf(testing::HasSubstr("9=Battle 002"), testing::HasSubstr("16=10+"))));
    EXPECT_EQ(LocalFile::Read(m_folder / "gab.dat")["battle"].AsText(), "2");

    Session::SetPractice(true);
    EXPECT_THAT(
        ReportsOf(BattleObservationPhaseEvent()),
        ElementsAre("event Plan Practice 2=MapForest 14=Power 00", R"(publisher practice_plan "army_power":"Power 00","map":"MapForest")"));
    // In a practice only the plan is reported; the end of the battle gives nothing.
    EXPECT_THAT(ReportsOf(BattleEndEvent{result}), IsEmpty());
}

TEST(GAKey, ArmiesAreComparedInSinglePrecision)
{
    // The label depends on the first army divided by the second: 0.74 is Dumb, 0.82 Easy, 100/82
    // or about 1.22 Fair, 100/74 or 1.35 Unfair, and 100/73 or 1.37 Atrocious. Armies of zero have
    // labels too: two of them are Fair, and a single one gives the outermost label on its side.
    const std::vector<std::tuple<int, int, std::string>> cases = {
        {74, 100, "Dumb"},      {82, 100, "Easy"}, {100, 82, "Fair"},   {100, 74, "Unfair"},
        {100, 73, "Atrocious"}, {0, 0, "Fair"},    {5, 0, "Atrocious"}, {0, 5, "Dumb"},
    };
    for (const auto& [own, other, label] : cases)
        EXPECT_EQ(GAKey::Fairness(own, other), label) << own << " against " << other;
    // The share is given in tenths, so 50 of 100 is 05. An army of zero still counts as 01, and 7
    // of 1, which is more than the whole, gives 00.
    EXPECT_EQ(GAKey::GAArmyPower(50, 100), "Power 05");
    EXPECT_EQ(GAKey::GAArmyPower(100, 100), "Power 10");
    EXPECT_EQ(GAKey::GAArmyPower(0, 100), "Power 01");
    EXPECT_EQ(GAKey::GAArmyPower(7, 1), "Power 00");
}
} // namespace
