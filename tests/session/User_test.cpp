/*
 * Checks what a User holds: plans for each map, unlocks, the free hero, rights in a guild and the
 * two encrypted local files. User's static functions work on the current player, so plans added
 * through them are found in Player(). The file tests load into a fresh User, so that its values
 * can only come from the files. Id, password, token and language are kept outside the user and
 * have to be emptied before loading for the same reason.
 */
#include "session/User.h"

#include "army/Roster.h"
#include "core/storage/CryptoSystem.h"
#include "core/storage/LocalFile.h"
#include "plan/Zerkavon.h"
#include "services/PushManager.h"
#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "world/CampaignStage.h"
#include "world/PVEStageData.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class UserTest : public SessionFixture
{
public:
    std::shared_ptr<Army> AddPlan(const std::shared_ptr<Map>& p_map)
    {
        auto plan = std::make_shared<Army>(p_map);
        User::AddPlan(plan);
        return plan;
    }
    /// The file's text, decrypted; "none" without a file.
    static std::string Content(const std::string& p_file)
    {
        return LocalFile::ReadText(p_file) ? CryptoSystem::Decryption(*LocalFile::ReadText(p_file)) : "none";
    }
};

TEST_F(UserTest, EachMapHasItsOwnPlans)
{
    EXPECT_EQ(User::GetPlan("MapForest", 0), nullptr);
    EXPECT_EQ(User::GetZerkavon("MapForest")->m_mapName, "MapForest");
    EXPECT_TRUE(Player().m_plans.empty()) << "asking adds nothing";

    const auto first = AddPlan(m_forest);
    const auto other = AddPlan(m_harbour);
    const auto second = AddPlan(m_forest);
    // A plan without a map and a missing plan are both ignored, so the count below stays at two
    // maps.
    AddPlan(nullptr);
    User::AddPlan(nullptr);
    ASSERT_EQ(Player().m_plans.size(), 2u);
    EXPECT_EQ(User::GetPlan("MapForest", 1), second);
    // An index without a plan, whether too high or -1, gives the first plan of the map.
    EXPECT_EQ(User::GetPlan("MapForest", 5), first);
    EXPECT_EQ(User::GetPlan("MapForest", -1), first);
    EXPECT_EQ(User::GetPlan("MapHarbour", 0), other);

    // The map has plans now, so this is the stored object and the new order stays. UpdatePlanIndex
    // then numbers the plans by their place in the list.
    User::GetZerkavon("MapForest")->m_plans = {second, first};
    User::UpdatePlanIndex("MapForest");
    EXPECT_EQ(second->m_index, 0);
    EXPECT_EQ(first->m_index, 1);
}

TEST_F(UserTest, UnlocksComeFromTheServer)
{
    // The dragon is not among the units of the fixture and 3 is no name, so only the archer is
    // unlocked. Zero turtles is raised to one.
    const Value unlocks = ReadJson(R"({"units": ["unit.archer.name", "unit.dragon.name", 3], "turtles": 0, "features": ["plan_2"],
                                       "buildings": ["mine.Freemium1", "mine.freemium1"]})")
                              .m_value;
    Player().ParseUnlocks(unlocks);
    EXPECT_THAT(Player().m_unlockedUnits, ElementsAre(Session::FindTroop("unit.archer.name")));
    EXPECT_EQ(Player().NbTurtleUnlocked(), 1);
    // Buildings are counted without regard to case. The two entries unlock number 1 but not number
    // 2, and -1 asks whether there is any at all.
    EXPECT_TRUE(User::BuildingIsUnlocked("mine.FREEMIUM1", 1));
    EXPECT_FALSE(User::BuildingIsUnlocked("mine.freemium1", 2));
    EXPECT_TRUE(User::BuildingIsUnlocked("mine.freemium1", -1));
    EXPECT_FALSE(User::BuildingIsUnlocked("mine.freemium2", -1));

    // Buildings add up over several answers, so this third entry unlocks number 2. Options are
    // replaced instead: "plan_2" is gone. The 100 turtles are cut to the limit in the settings.
    Player().ParseUnlocks(ReadJson(R"({"turtles": 100, "features": ["plan_3"], "buildings": ["mine.Freemium1"]})").m_value);
    EXPECT_EQ(Player().NbTurtleUnlocked(), m_settings.m_maxNbSquad);
    EXPECT_THAT(Player().OptionsUnlocked(), ElementsAre("plan_3"));
    EXPECT_TRUE(User::BuildingIsUnlocked("mine.freemium1", 2));
    // A value that is no object changes nothing, so the archer is still unlocked afterwards.
    Player().ParseUnlocks(Value("nothing"));
    EXPECT_FALSE(Player().UnlockUnit(Session::FindTroop("unit.archer.name"))) << "it is unlocked already";
}

TEST_F(UserTest, AFreeHeroWaitsInTheShopFromItsStageOn)
{
    const auto opponent = std::make_shared<PVEStageData>();
    opponent->m_name = "shop";
    opponent->m_unlockHeroShop = true;
    const auto unlocking = std::make_shared<CampaignStage>(), next = std::make_shared<CampaignStage>();
    // The stage finds its opponent by this name, and the opponent carries the flag that opens the
    // shop.
    unlocking->m_nameKey = "shop";
    next->m_ordering = 1;
    m_settings.m_PVE = {opponent};
    m_settings.m_campaign = {unlocking, next};
    const auto wolf = Session::FindHero("unit.wolf.name");
    Player().UnlockUnit(wolf);

    EXPECT_FALSE(Player().TutoShop()) << "before the sign-in";
    // The stage that opens the shop has to be passed first; being on it is not enough.
    Session::SetCampaignCurrent(unlocking);
    EXPECT_FALSE(Player().TutoShop());
    // The null stage stands for a finished campaign, in which the hero must still be on offer.
    for (const auto& stage : {next, std::shared_ptr<CampaignStage>()})
    {
        Session::SetCampaignCurrent(stage);
        EXPECT_TRUE(Player().TutoShop()) << (stage ? "in the campaign" : "after it");
        // The wolf is the only unlocked hero, so owning it leaves nothing to offer. The stock goes
        // back to 0 afterwards for the next round.
        Player().UnitRoster()->SetStock(wolf, 1, -1);
        EXPECT_FALSE(Player().TutoShop()) << "no hero is left";
        Player().UnitRoster()->SetStock(wolf, 0, -1);
    }
    Player().m_tutorialCompleted = {"hero_shop_first_purchase"};
    EXPECT_FALSE(Player().TutoShop());
}

TEST_F(UserTest, RanksDecideWhoManagesWhom)
{
    // The player's own id matters below: nobody can manage himself, not even a Commander.
    AuthenticationSystem::SetUserID("me");
    const auto can = [&](GuildPermissionRank p_mine, const char* p_id, GuildPermissionRank p_rank, GuildPermissions p_action)
    {
        Player().SetGuildPermissionRank(p_mine);
        return Player().CanManageMember(GuildMember(p_id, p_rank), p_action);
    };
    using enum GuildPermissionRank;
    using enum GuildPermissions;
    EXPECT_TRUE(can(Commander, "a", Lieutnant, Promote));
    EXPECT_FALSE(can(Lieutnant, "a", Lieutnant, Promote)) << "nobody lifts others to his own rank";
    // An equal rank is enough to kick a member but not to promote one, and a higher rank is out of
    // reach.
    EXPECT_TRUE(can(Lieutnant, "a", Lieutnant, Kick));
    EXPECT_FALSE(can(Lieutnant, "a", Commander, Kick));
    EXPECT_FALSE(can(Commander, "me", Knight, Kick));
    // Two limits of the lowest pairings: a Knight cannot kick even another Knight, and a Knight
    // cannot be demoted even by a Commander.
    EXPECT_FALSE(can(Knight, "a", Knight, Kick));
    EXPECT_FALSE(can(Commander, "a", Knight, Demote));
    EXPECT_FALSE(Player().CanAccessGuildSettings()) << "without a guild";
}

TEST_F(UserTest, TheLocalFilesBringAPlayerBack)
{
    AuthenticationSystem::SetUserID("id-1");
    AuthenticationSystem::SetUserPassword("secret");
    RequestManager::Instance().SetToken("token-1");
    PushManager::SetLanguage("French");
    Player().m_chatTimestamp = 11;
    Player().m_chatMessage = "m-1";
    Player().m_globalChatTimestamp = 12;
    Player().m_replayNew = true;
    Player().m_replayNewFilter = 13;
    // This value does not fit into 32 bits, so it shows that the whole number survives saving and
    // loading.
    Player().SetLastNewRead(5'000'000'000);
    const auto changes = Counter<TutorialStateUpdateEvent>::Make();
    Player().SetTutoState(TutorialState::Done);
    // Setting the same state again must not publish a second event.
    Player().SetTutoState(TutorialState::Done);
    EXPECT_EQ(changes->Take(), 1);
    Player().AddAnimationUpgradeData("mine.freemium1", kNow);
    // The entries are stored as name, colon and time. A colon within the name is written to the
    // file, but the entry does not come back as an upgrade when loaded.
    Player().AddAnimationUpgradeData("a:b", kNow);
    Player().AddAnimationUpgradeData("heroes.unit.wolf.name", kNow + 1);
    Player().SaveLocal();

    EXPECT_EQ(Content(User::DataPath()), R"({"id":"id-1","password":"secret"})");
    // Numbers are saved as text, and the upgrades are a JSON list that is itself stored as text,
    // hence the escaped quotes.
    EXPECT_EQ(
        Content(User::DataPathPref()),
        R"({"language":"French","upgrades":"[\"mine.freemium1:1700000000\",\"a:b:1700000000\",\"heroes.unit.wolf.name:1700000001\"]",)"
        R"("chat":"11","chatmessage":"m-1","globalchat":"12","attacks":"13","tuto":"Done","token":"token-1","lastNew":"5000000000"})");

    AuthenticationSystem::SetUserID({});
    AuthenticationSystem::SetUserPassword({});
    RequestManager::Instance().SetToken({});
    PushManager::SetLanguage({});
    User user;
    user.LoadLocal();
    EXPECT_EQ(AuthenticationSystem::UserID(), "id-1");
    EXPECT_EQ(AuthenticationSystem::UserPassword(), "secret");
    EXPECT_EQ(RequestManager::Instance().Token(), "token-1");
    EXPECT_EQ(PushManager::Language(), "French");
    EXPECT_EQ(user.m_chatTimestamp, 11);
    EXPECT_EQ(user.m_chatMessage, "m-1");
    EXPECT_TRUE(user.m_replayNew);
    EXPECT_EQ(user.m_replayNewFilter, 13);
    EXPECT_EQ(user.LastNewRead(), 5'000'000'000);
    EXPECT_EQ(user.TutoState(), TutorialState::Done);
    EXPECT_TRUE(user.ShouldTriggerAnimationUpgrade("mine.freemium1"));
    EXPECT_FALSE(user.ShouldTriggerAnimationUpgrade("a:b"));
    std::shared_ptr<UnitData> hero;
    // The prefix is cut off to find the hero: "heroes.unit.wolf.name" leads to "unit.wolf.name".
    // Its time is kNow + 1, so the clock has to move one second before it is due.
    EXPECT_FALSE(user.ShouldTriggerUnitAnimationUpgrade("heroes.", hero)) << "a second too early";
    m_world.GetClock().SetDeviceDate(kNow + 1);
    EXPECT_TRUE(user.ShouldTriggerUnitAnimationUpgrade("heroes.", hero));
    EXPECT_EQ(hero, Session::FindHero("unit.wolf.name"));

    // Afterwards neither id and password nor the token may be left in the files.
    user.CleanAuth(true, true);
    EXPECT_EQ(Content(User::DataPath()), "{}");
    EXPECT_EQ(Content(User::DataPathPref()).find("token"), std::string::npos);
    // The language is shared, so it is emptied again and does not reach other tests.
    PushManager::SetLanguage({});
}

TEST_F(UserTest, DamagedPartsOfTheFilesAreLeftOut)
{
    LocalFile::Write(User::DataPath(), ReadJson(R"({"id": 7, "password": null})").m_value, LocalFile::Form::Encrypted);
    // One readable value stands among the bad ones in each group: "8" for the global chat and
    // "c:4" in the upgrades. Both must be taken over although their neighbours are dropped.
    LocalFile::Write(
        User::DataPathPref(),
        ReadJson(
            R"({"tuto": "Step99", "chat": "x", "globalchat": "8", "lastNew": "", "token": null, "upgrades": "[3, \"a\", \"b:x\", \"c:4\"]"})")
            .m_value,
        LocalFile::Form::Encrypted);
    User user;
    user.LoadLocal();
    EXPECT_EQ(AuthenticationSystem::UserID(), "");
    // An unknown step gives Undefined, and a text that is no number leaves the timestamp at 0.
    EXPECT_EQ(user.TutoState(), TutorialState::Undefined);
    EXPECT_EQ(user.m_chatTimestamp, 0);
    EXPECT_EQ(user.m_globalChatTimestamp, 8);
    EXPECT_TRUE(user.ShouldTriggerAnimationUpgrade("c"));
    EXPECT_FALSE(user.ShouldTriggerAnimationUpgrade("b"));

    // This cannot be read as an encrypted file at all. Loading must get through it and leave the
    // timestamp at 0.
    WriteBytes(User::DataPathPref(), "rubbish");
    User other;
    other.LoadLocal();
    EXPECT_EQ(other.m_globalChatTimestamp, 0);
}
