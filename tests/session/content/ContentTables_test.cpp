/*
 * Feeds hand-written replies into the content tables and checks what the game then reads from
 * them: prices, leagues, costs, timings and battle rewards. The tables are static members of the
 * system, so a test starts the system and then fills a table directly through Fill, without a
 * server. Two later tests take the longer ways, through the cache file with a restart and through
 * a sync with the test server. Many replies are partial or damaged on purpose, because the rule in
 * question is how much of the older table survives them. The last test reads single upgrades and
 * needs no running system.
 */
#include "battle/flow/BattleReward.h"
#include "core/storage/LocalFile.h"
#include "economy/Upgrade.h"
#include "session/SessionFixture.h"
#include "session/content/ContentRevisionSystem.h"
#include "social/League.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

class ContentTablesTest : public SessionFixture
{
public:
    using System = ContentRevisionSystem;

    // The base fixture is built before this body runs, so the world that StartSystem advances
    // already exists.
    ContentTablesTest() { StartSystem(); }

    /// Starts the system as a new run of the program does.
    void StartSystem()
    {
        m_object = SceneObject::Create("Content");
        m_object->AddComponent<System>();
        // The frame has no length: the world gets one turn while the clock stands still.
        m_world.Frame(0);
    }
    // Plays the end of one run and the start of the next. The old object goes first, so that two
    // systems don't live side by side. Tables that were only in memory are lost, and those in the
    // cache file return.
    void Restart()
    {
        Destroy(m_object.Get());
        StartSystem();
    }
    static void Fill(ContentRevision& p_table, const char* p_reply) { p_table.ParseData(ReadJson(p_reply).m_value, true); }
    // Each object maps an amount to its premium price, as points of a curve. The three resources
    // cover different shapes: two points for Freemium1, a single one for Freemium2 and none for
    // Freemium3. The expected prices in the tests are worked out from these numbers.
    static void FillEconomy()
    {
        Fill(System::m_economyData, R"({"last_update_at": 5, "seconds": {"60": 1, "3600": 20, "86400": 200},
                                        "freemium1": {"100": 1, "1000": 5}, "freemium2": {"50": 7}, "freemium3": {}})");
    }
    // The tiers are out of order on purpose. One has no trophy limit (null) and one has a limit
    // that is no number, to show that the first is kept and the second dropped.
    static void FillLeagues()
    {
        Fill(System::m_leagueData, R"({"last_update_at": 6, "data": [
            {"name_key": "iron", "min_trophies": 500, "stage_unlock_type": "feature", "stage_unlock": "team"},
            {"name_key": "legend", "min_trophies": null, "stage_unlock_type": "unit", "stage_unlock": "shop"},
            {"name_key": "broken", "min_trophies": "many"},
            {"name_key": "wood", "min_trophies": 0, "rewards": [{"max_rank": 3, "reward": {"Premium": 10}},
                                                                {"max_rank": null, "reward": {"Freemium1": 5}}, {"max_rank": 9}]},
            {"name_key": "gold", "min_trophies": 1500}]})");
    }

    Ref<SceneObject> m_object;
};

TEST_F(ContentTablesTest, TimeHasItsPrice)
{
    // Without a table the price is 1 and not 0, so missing data doesn't make a speed-up free.
    EXPECT_EQ(EconomyContent::GetPremiumPriceForTime(100, 1000), 1) << "no table yet";
    FillEconomy();
    // Between two points the price follows a straight line and is cut to a whole number: 1800
    // seconds give 1 + 1740 * 19 / 3540, about 10.3, so 10. Past the last point the last line goes
    // on: 200 + 13600 * 180 / 82800 is about 229.6, so 229. Time that is left costs at least 1,
    // and none left costs nothing.
    const struct
    {
        int m_left, m_total, m_price;
    } cases[] = {
        {0, 3600, 0},
        {-5, 3600, 0},
        {1, 3600, 1},
        {30, 30, 1},
        {1800, 3600, 10},
        {3600, 3600, 20},
        {100000, 0, 229}, // beyond the last point, and beyond the stated total
        // Here double precision would give another price.
        {32580, 32580, 83},
        {57420, 57420, 136},
    };
    // The last two rows fix the rounding as well. On paper the line gives 20 + 28980 / 460 = 83
    // and 20 + 53820 / 460 = 137, yet the second price is 136, because a tiny rounding error
    // before the cut takes off a whole unit. Reordering the arithmetic can change such prices.
    for (const auto& [left, total, price] : cases)
        EXPECT_EQ(EconomyContent::GetPremiumPriceForTime(left, total), price) << left << " of " << total;
}

TEST_F(ContentTablesTest, ResourcesHaveTheirPrice)
{
    EXPECT_EQ(EconomyContent::GetPremiumPriceForFreemium(Money{CurrencyType::Freemium1, 100}), 1) << "no table yet";
    FillEconomy();
    // Freemium1 follows its line: 550 gives 1 + 450 * 4 / 900 = 3, and 2000 gives 5 + 1000 * 4 /
    // 900, about 9.4, so 9. With the single point of Freemium2 there is no slope: below 50 the
    // price is 1, and far above it stays 7. The empty table of Freemium3 gives 1, and Premium
    // isn't converted.
    const struct
    {
        Money m_money;
        int m_price;
    } cases[] = {
        {{CurrencyType::Freemium1, 0}, 0},    {{CurrencyType::Freemium1, 50}, 1},   {{CurrencyType::Freemium1, 550}, 3},
        {{CurrencyType::Freemium1, 1000}, 5}, {{CurrencyType::Freemium1, 2000}, 9}, {{CurrencyType::Freemium2, 49}, 1},
        {{CurrencyType::Freemium2, 5000}, 7}, {{CurrencyType::Freemium3, 10}, 1},   {{CurrencyType::Premium, 100}, 0},
    };
    for (const auto& [money, price] : cases)
        EXPECT_EQ(EconomyContent::GetPremiumPriceForFreemium(money), price) << static_cast<int>(money.m_currency) << " " << money.m_value;
    // A mixed price is the sum of its parts: 3 for 550 of Freemium1 and 7 for 60 of Freemium2.
    EXPECT_EQ(EconomyContent::GetPremiumPriceForFreemium({{CurrencyType::Freemium1, 550}, {CurrencyType::Freemium2, 60}}), 10);
    // For a whole price the lower limit of 1 holds even when nothing in it is converted, unlike
    // the 0 for a single Premium amount above.
    EXPECT_EQ(EconomyContent::GetPremiumPriceForFreemium({{CurrencyType::Premium, 550}}), 1);
}

TEST_F(ContentTablesTest, AnIncompleteRevisionLeavesTheOldPrices)
{
    FillEconomy();
    // freemium3 is missing here, and that rejects the whole reply: neither the timestamp 9 nor the
    // empty curves are taken over.
    Fill(System::m_economyData, R"({"last_update_at": 9, "seconds": {}, "freemium1": {}, "freemium2": {}})");
    EXPECT_EQ(System::m_economyData.Timestamp(), 5);
    EXPECT_EQ(EconomyContent::GetPremiumPriceForTime(3600, 3600), 20);
    // All four curves are present now, so the reply counts, though without last_update_at the
    // timestamp stays 5. Within a curve only the bad points are skipped: "x" is no number and []
    // is no price, but the text "2" is read as 2. The one point left at 10 seconds makes 60
    // seconds cost 2 instead of 1.
    Fill(System::m_economyData, R"({"seconds": {"x": 1, "10": "2", "20": []}, "freemium1": {}, "freemium2": {}, "freemium3": {}})");
    EXPECT_EQ(System::m_economyData.Timestamp(), 5);
    EXPECT_EQ(EconomyContent::GetPremiumPriceForTime(60, 60), 2);
}

TEST_F(ContentTablesTest, LeaguesAreOrderedByTheirTrophies)
{
    EXPECT_EQ(LeagueContent::FirstLeague(), nullptr);
    EXPECT_EQ(LeagueContent::Next(nullptr), nullptr);
    FillLeagues();
    std::string names;
    for (const auto& league : LeagueContent::Leagues())
        names += league->m_name + " ";
    // The tier "broken" is gone, and the null limit of "legend" sorts after every number.
    EXPECT_EQ(names, "wood iron gold legend ");
    // A tier begins exactly at its limit, so 499 trophies are still wood and 500 are iron. Below
    // the lowest limit there is no tier.
    EXPECT_EQ(LeagueContent::Reward(499)->m_name, "wood");
    EXPECT_EQ(LeagueContent::Reward(500)->m_name, "iron");
    EXPECT_EQ(LeagueContent::Reward(-1), nullptr);

    // This pointer is kept across the second fill to act as a tier from an older revision, such as
    // one that a screen still holds.
    const auto iron = LeagueContent::Reward("iron");
    FillLeagues();
    EXPECT_NE(LeagueContent::Reward("iron"), iron) << "a revision replaces all tiers";
    // The lookup can't go by address, since the old object isn't in the new table. Position 1 and
    // the next tier are still found for it.
    EXPECT_EQ(LeagueContent::IndexOf(iron), 1);
    EXPECT_EQ(LeagueContent::Next(iron)->m_name, "gold");
    EXPECT_EQ(LeagueContent::Next(LeagueContent::LastLeague()), nullptr);
    // A tier that the table doesn't contain leads to the first league, while the last league leads
    // to null. Callers have to tell these two cases apart.
    EXPECT_EQ(LeagueContent::Next(std::make_shared<LeagueReward>("tin", std::vector<LeagueRewardInfo>(), "", 0)),
              LeagueContent::FirstLeague());
    EXPECT_EQ(LeagueContent::LeagueUnlockingOption("team")->m_name, "iron");
    // "shop" does stand in the table, but with the type "unit"; only the type "feature" is found
    // by this lookup.
    EXPECT_EQ(LeagueContent::LeagueUnlockingOption("shop"), nullptr);
}

TEST_F(ContentTablesTest, LeaguesRewardRanks)
{
    FillLeagues();
    const std::vector<LeagueRewardInfo>& rewards = LeagueContent::FirstLeague()->m_rewardList;
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_EQ(rewards[0].m_maxRank, 3);
    EXPECT_EQ(rewards[0].m_reward.Value(CurrencyType::Premium), 10);
    EXPECT_EQ(rewards[1].m_maxRank, std::nullopt);
    EXPECT_EQ(rewards[1].m_reward.Value(CurrencyType::Freemium1), 5);
    // An entry without a reward keeps its place in the list but loses its rank too: the 9 isn't
    // taken over.
    EXPECT_TRUE(!rewards[2].m_maxRank && !rewards[2].m_reward.HasValue());
}

TEST_F(ContentTablesTest, HeroesAndGuildsHaveTheirPrice)
{
    Fill(System::m_unitData,
         R"({"data": [{"name_key": "unit.wolf.name", "build_cost": {"Premium": 20}}, {"name_key": "unit.bear.name"}]})");
    // An empty list removes nothing. Unit prices are merged into the table by name, unlike
    // leagues, which are replaced as a whole.
    Fill(System::m_unitData, R"({"data": []})");
    EXPECT_EQ(UnitContent::PriceForUnit("unit.wolf.name").Value(CurrencyType::Premium), 20);
    EXPECT_FALSE(UnitContent::PriceForUnit("unit.bear.name").HasValue());
    EXPECT_FALSE(UnitContent::PriceForUnit("unit.fox.name").HasValue());

    Fill(System::m_guildData, R"({"data": {"build_cost": {"Freemium1": 1000}, "max_size": 20, "max_banner": 4, "max_symbol": 6}})");
    // The guild table is merged field by field. The second reply adds edit_cost, and its
    // unreadable max_size leaves the earlier 20 in place.
    Fill(System::m_guildData, R"({"data": {"edit_cost": {"Freemium2": 100}, "max_size": "no"}})");
    EXPECT_EQ(System::m_guildData.GuildCreationPrice().Value(CurrencyType::Freemium1), 1000);
    EXPECT_EQ(System::m_guildData.GuildEditionPrice().Value(CurrencyType::Freemium2), 100);
    EXPECT_EQ(System::m_guildData.GuildMaxSize(), 20);
    EXPECT_EQ(System::m_guildData.MaxBannerCount(), 4);
    EXPECT_EQ(System::m_guildData.MaxSymbolCount(), 6);
}

TEST_F(ContentTablesTest, TimingsComeInTwoGroups)
{
    // polling_data comes without polling_plan_update, so that group is refused, and with it the
    // timestamp and the stored JSON. The review chance and the reminder belong to the other group
    // and are taken at once.
    Fill(System::m_settingsData, R"({"last_update_at": 3, "polling_data": 50, "ask_review_chance": 0.2, "first_reminder_push_delay": 7})");
    EXPECT_EQ(SettingsContent::RatePollingRequests(), 200) << "only together with the plans' rate";
    EXPECT_FLOAT_EQ(SettingsContent::AskReviewChance(), 0.2f);
    EXPECT_EQ(SettingsContent::FirstReminder(), 7);
    EXPECT_EQ(System::m_settingsData.Timestamp(), 0);
    EXPECT_EQ(System::m_settingsData.JSON(), "");

    // Both rates are here, so the reply is accepted and its timestamp stored. A number may come as
    // text ("20"), a rate that is missing keeps its default of 10, and the unreadable delay keeps
    // 86400.
    Fill(System::m_settingsData, R"({"last_update_at": 3, "polling_data": 50.5, "polling_plan_update": "20", "ask_review_delay": "soon"})");
    EXPECT_EQ(SettingsContent::RatePollingRequests(), 50.5f);
    EXPECT_EQ(SettingsContent::RateUpdatePlans(), 20);
    EXPECT_EQ(SettingsContent::RateUpdateArmy(), 10);
    EXPECT_EQ(SettingsContent::AskReviewDelay(), 86400);
    EXPECT_EQ(System::m_settingsData.Timestamp(), 3);
}

TEST_F(ContentTablesTest, OutpostBattlesRewardByLeague)
{
    FillLeagues();
    Fill(System::m_conquestRewardData, R"({"conquest:pvp": {"wood": {"victory": {"Freemium1": 300}}},
                                           "conquest:pve": {"wood": {"victory": {"Freemium1": 200}}}})");
    // Only the pve part is sent again: its 200 becomes 250, while the 300 of pvp stays.
    Fill(System::m_conquestRewardData, R"({"conquest:pve": {"wood": {"victory": {"Freemium1": 250}}}})");
    EXPECT_EQ(ConquestRewardContent::Reward(true), nullptr) << "the player is in no league";
    Session::SetLeagueCurrent(std::make_shared<League>("wood", 0, ""));
    // The argument true picks the pve table and false the pvp table.
    EXPECT_EQ(ConquestRewardContent::Reward(true)->ComputeRewardPrice(0.6f).Value(CurrencyType::Freemium1), 250);
    EXPECT_EQ(ConquestRewardContent::Reward(false)->ComputeRewardPrice(0.6f).Value(CurrencyType::Freemium1), 300);
    Session::SetLeagueCurrent(std::make_shared<League>("iron", 0, ""));
    // Iron is a league of its own in the league table, but no battle reward names it, so the
    // result is null and not the reward of a lower tier.
    EXPECT_EQ(ConquestRewardContent::Reward(false), nullptr);
}

TEST_F(ContentTablesTest, TheCacheBringsTheTablesBack)
{
    FillEconomy();
    FillLeagues();
    const std::string economy = System::m_economyData.JSON();
    System::SaveLocal();
    Restart();
    // Comparing the text also checks the order of the points. Sorted as text, "3600" would come
    // before "60" and the curve would be broken.
    EXPECT_EQ(System::m_economyData.JSON(), economy) << "with its points in their order";
    EXPECT_EQ(EconomyContent::GetPremiumPriceForTime(1800, 3600), 10);
    EXPECT_EQ(LeagueContent::Leagues().size(), 4u);
    EXPECT_EQ(System::m_leagueData.Timestamp(), 6);
    EXPECT_EQ(System::m_unitData.Timestamp(), 0);

    // Each table is stored as JSON inside a text. Here one text holds an array instead of an
    // object, one entry isn't a text at all and one is intact; the bad ones must not take the good
    // one with them.
    LocalFile::Write(System::DataPath(), Value::Of({{"economy", "[1]"}, {"unit", 3}, {"league", System::m_leagueData.JSON()}}));
    Restart();
    EXPECT_EQ(System::m_economyData.Timestamp(), 0) << "a damaged table is left out";
    EXPECT_EQ(System::m_leagueData.Timestamp(), 6);

    // The file isn't JSON at all, so the run starts with empty tables, and nothing of the former
    // run is left in the static ones.
    WriteBytes(System::DataPath(), "no cache");
    Restart();
    EXPECT_TRUE(LeagueContent::Leagues().empty());
}

TEST_F(ContentTablesTest, AsksForWhatIsNewer)
{
    FillLeagues();
    // The six answers stand in the order of the six requests that are checked below: prices,
    // leagues, units, battle rewards, guilds and settings.
    m_server.SetAnswer(R"([{"success": {}}, {"success": {"data": [{"name_key": "tin", "min_trophies": 0}], "last_update_at": 8}},
                           {"success": {"data": [{"name_key": "unit.wolf.name"}]}}, {"success": {"conquest:pve": {}}},
                           {"success": {"data": {"max_size": 3}}}, {"success": {}}])");
    System::SyncContent(Note("settings"));
    ASSERT_TRUE(Await([&] { return !m_notes.empty(); }));
    EXPECT_THAT(m_notes, ElementsAre("settings+{}"));
    std::string requests;
    for (const Value& request : ReadJson(m_server.Calls().back().body).m_value["requests"].Items())
        requests += request["path"].AsText() + " " + request["body"]["last_update_at"].ToText() + "\n";
    // Each request carries the timestamp of its table. Only the leagues were filled before, so
    // only they send 6 and the others send 0.
    EXPECT_THAT(requests, testing::MatchesRegex(".*exchange-rate 0\n.*league 6\n.*unit 0\n.*conquest-reward 0\n.*team 0\n.*settings 0\n"));
    EXPECT_EQ(LeagueContent::FirstLeague()->m_name, "tin");
    EXPECT_EQ(System::m_guildData.GuildMaxSize(), 3);

    // SaveLocal isn't called here: the sync itself wrote the cache, and the new league timestamp 8
    // is in it.
    Restart();
    EXPECT_EQ(System::m_leagueData.Timestamp(), 8);
    EXPECT_EQ(System::m_guildData.GuildMaxSize(), 0) << "the cache was written before the guilds' table came";
}

TEST(Upgrade, NeedsItsLevel)
{
    const auto read = [](const char* p_json) { return Upgrade(ReadJson(p_json).m_value); };
    // A build time of null counts as 0, whereas a missing level throws, even if the rest can be
    // read.
    EXPECT_EQ(read(R"({"level": 3, "build_time": null})").m_duration, 0);
    EXPECT_EQ(read(R"({"level": 3, "build_time": 60, "build_cost": {"Premium": 2}})").m_price.Value(CurrencyType::Premium), 2);
    EXPECT_THROW(read(R"({"build_time": 60})"), ReadError);
}
