// The seasons of the leagues and of the world ranking: how they end, and what the players get.
#include "server/ServerFixture.h"

#include <gmock/gmock.h>

namespace
{
// In seconds. The tests expect a league season to end at a multiple of kDay on the server's clock,
// and one of the world ranking at a multiple of kWeek.
constexpr int kDay = 24 * 3600, kWeek = 7 * kDay;

// Lets Anna play through seasons by moving the server's clock. A test sets her points and trophies
// in the stored account, moves the clock past the end, and then asks. Moving the clock alone ends
// nothing: the next request that needs the season does, and it may come from another player.
class SeasonsTest : public ServerFixture
{
protected:
    SeasonsTest()
    {
        m_player->Create("Anna");
        Get("league/get"); // starts the season
    }
    Value Get(const char* p_path) { return m_player->Send("GET", p_path)["success"]; }
    /// Asks for status and league together, as the map's poll and the sign-in do. Returns the status.
    Value Poll() { return m_player->Send({Player::Entry("GET", "league/status"), Player::Entry("GET", "league/get")})[0]["success"]; }
    // Asks for the status alone. Unlike Poll, it gets the result of the league season again after
    // it has been told.
    Value Status() { return Get("league/status")["season_result"]; }
    int Trophies() { return Get("user/trophies")["trophies"].AsInt(); }
    // Changes the stored account, which restarts the server. The clock is read before and set
    // again afterwards, so that no season ends through the restart. The player is made anew for
    // the server's address and keeps only the token; a number set before is gone.
    void Change(const std::function<void(Value& p_account)>& p_change)
    {
        const std::int64_t now = m_server->Clock().Now();
        ChangeAccount(p_change);
        m_server->Clock().Set(now);
        // A copy is needed because emplace destroys the old player before it builds the new one.
        const std::string token = m_player->m_token;
        m_player.emplace(m_server->Address()).m_token = token;
    }
    // Replaces both values rather than adding to them: without the second argument the trophies
    // become 0.
    void EarnPoints(int p_points, int p_trophies = 0)
    {
        Change(
            [&](Value& p_account)
            {
                p_account.Set("league_points", p_points);
                p_account["user"].AsDictionary()->Set("trophies", p_trophies);
            });
    }
    // Goes to one second after the next midnight. From 100000, the division gives 1, so the clock
    // is set to 2 * 86400 + 1 = 172801.
    void EndSeason() { m_server->Clock().Set((m_server->Clock().Now() / kDay + 1) * kDay + 1); }

    // The same with weeks: 100000 leads to 604801. As a week is seven whole days, this passes the
    // end of a league season, too.
    void EndRanking() { m_server->Clock().Set((m_server->Clock().Now() / kWeek + 1) * kWeek + 1); }

    // Optional so that Change can replace the player in place.
    std::optional<Player> m_player{m_server->Address()};
};

TEST_F(SeasonsTest, WithoutPointsAPlayerIsNotRankedAndKeepsTheLeague)
{
    EndSeason();
    for (int i = 0; i < 2; ++i)
    {
        const Value status = Poll()["season_result"];
        EXPECT_TRUE(status["not_ranked"].AsBool()) << "again and again: nothing else stops his game from asking";
        EXPECT_EQ(status["new_league_name_key"].AsText(), "wood");
        // The clock stands just after midnight, so the end of the new season is the next midnight,
        // not the one that has passed.
        EXPECT_EQ(status["new_season_end_at"].AsLong(), (m_server->Clock().Now() / kDay + 1) * kDay);
    }
}

TEST_F(SeasonsTest, AWonSeasonPaysOnceAndLeadsUpTheLadder)
{
    EarnPoints(300, 40);
    EXPECT_EQ(Get("league/get")["league"]["leaderboard"][0]["nick"].AsText(), "Anna");
    const int crystals = Get("user/money-get")["money"]["Premium"].AsInt();
    EndSeason();
    EXPECT_EQ(Trophies(), 40) << "until he is told: his game shows the change";

    const Value told = Poll()["season_result"];
    EXPECT_EQ(told["rank"].AsInt(), 1);
    EXPECT_EQ(told["previous_season_score"].AsInt(), 300);
    // The points of the season are added to the trophies, and a bonus on top: 40 + 300 + bonus.
    EXPECT_EQ(told["trophies"].AsInt(), 40 + 300 + told["trophy_bonus"].AsInt());
    EXPECT_TRUE(told["promotion"].AsBool());
    EXPECT_EQ(told["previous_league_name_key"].AsText(), "wood");
    EXPECT_EQ(told["new_league_name_key"].AsText(), "bronze") << "over stone";
    EXPECT_GT(told["leaderboard"].Size(), 5u);

    // Poll asks for the league as well and gets an empty status once the result has been told.
    // Status, which asks for nothing else, still gets it.
    EXPECT_EQ(Poll().Size(), 0u) << "a second one would wipe out the result that waits in the game";
    EXPECT_EQ(Status()["rank"].AsInt(), 1) << "the first answer may have been lost";
    // Changes nothing, but restarts the server, so that it must know from the file that the result
    // has been told.
    Change([](Value&) {});
    EXPECT_EQ(Poll().Size(), 0u) << "after a restart, too";
    EXPECT_EQ(Trophies(), told["trophies"].AsInt());
    // By now several requests have asked for the result, yet the reward has been added a single
    // time.
    EXPECT_EQ(Get("user/money-get")["money"]["Premium"].AsInt(), crystals + told["previous_season_reward"]["Premium"].AsInt());
    EXPECT_EQ(Get("league/get")["league"]["name_key"].AsText(), "bronze");
    const Value features = Get("session/get")["user"]["unlocked"]["features"];
    EXPECT_THAT(features.Items(), testing::IsSupersetOf({Value("team"), Value("editplans")}));
    const Value events = Get("event-log/get")["events"];
    ASSERT_EQ(events.Size(), 1u);
    // The clock was set a second past midnight, so the time of the request would leave a remainder
    // here.
    EXPECT_EQ(events[0]["updated_at"].AsLong() % kDay, 0) << "the log dates the season's end, not the sign-in";

    EndSeason();
    EXPECT_TRUE(Status()["not_ranked"].AsBool());
}

/// Requests that only ask can change the account, too: the first answer after a season tells its result, the next ones don't.
TEST_F(SeasonsTest, TheResultIsNotLostWithAServerThatEndsBeforeItsAnswerArrives)
{
    EarnPoints(50);
    EndSeason();
    // The number marks the request, so that it can be repeated after the restart.
    m_player->m_number = "a1";
    const Value status = Poll();
    EXPECT_TRUE(status.Has("season_result"));
    Change([](Value&) {}); // restarts the server
    // Change has replaced the player and with it the number. Without it, this would be a new
    // request and get an empty status, as the result has been told.
    m_player->m_number = "a1";
    EXPECT_EQ(WriteJson(Poll()), WriteJson(status));
}

/// The game shows the larger treasury at once, before it asks the server for anything.
TEST_F(SeasonsTest, ATreasuryThatHasGrownMeanwhileTakesTheWholeReward)
{
    EarnPoints(300);
    // The storage's next level is due one second from now, long before the season ends, and no
    // request in between tells the server that it is finished.
    const std::int64_t grown = m_server->Clock().Now() + 1;
    Change(
        [&](Value& p_account)
        {
            Value(p_account["money"]).Set("Freemium1", 4200);
            Value(p_account["storages"][0]).Set("next_level_at", grown);
        });
    EndSeason();
    const Value told = Status();
    // The whole 1000 fits only if the server counts the finished level before it works out the
    // room for the reward.
    EXPECT_EQ(told["previous_season_reward"]["Freemium1"].AsInt(), 1000);
    EXPECT_EQ(told["lost_season_reward"].Size(), 0u);
}

/// The raids came in the night, and the game asks for the season before it asks for the money.
TEST_F(SeasonsTest, MoneyLostToRaidersMakesRoomForTheReward)
{
    EarnPoints(300);
    Change(
        [](Value& p_account)
        {
            Value(p_account["money"]).Set("Freemium1", 4200);
            // The loss is noted but not yet taken from the money. Taken first, it leaves 4200 -
            // 420 = 3780, so 420 of the reward fit and the treasury is at 4200 again.
            p_account.Set("owed", Value::Of({{"Freemium1", -420}}));
        });
    EndSeason();
    EXPECT_EQ(Status()["previous_season_reward"]["Freemium1"].AsInt(), 420);
    EXPECT_EQ(Get("user/money-get")["money"]["Freemium1"].AsInt(), 4200);
}

TEST_F(SeasonsTest, EnoughTrophiesLeadUpWithoutLeaguePointsToo)
{
    EarnPoints(0, 320);
    // Counts the rows with Anna's name, so that 1 also means that she isn't listed twice.
    const auto isListed = [](const Value& p_table)
    { return std::ranges::count(p_table.Items(), "Anna", [](const Value& p_row) { return p_row["nick"].AsText(); }); };
    EXPECT_EQ(isListed(Get("league/get")["league"]["leaderboard"]), 0) << "she has not fought for a place";
    EndSeason();
    const Value told = Poll()["season_result"];
    EXPECT_TRUE(told["promotion"].AsBool());
    EXPECT_EQ(told["new_league_name_key"].AsText(), "bronze");
    EXPECT_EQ(told["trophies"].AsInt(), 320);
    EXPECT_EQ(isListed(told["leaderboard"]), 1);
    // With no points she comes last in the table of the result, so her rank equals its length.
    EXPECT_EQ(told["rank"].AsInt(), static_cast<int>(told["leaderboard"].Size()));
    EXPECT_EQ(Get("league/get")["league"]["name_key"].AsText(), "bronze");
    EndSeason();
    EXPECT_TRUE(Status()["not_ranked"].AsBool()) << "she stays where she is";
}

/// The game was closed while two seasons ended.
TEST_F(SeasonsTest, APromotionIsNotLostWhenAnotherSeasonEnds)
{
    // 120 trophies are enough for stone, while the 320 of the test before lead to bronze.
    EarnPoints(0, 120);
    Player other = NewPlayer();
    other.Create("Bert");
    // Bert's requests end both seasons while Anna asks for nothing. The second one brings her no
    // promotion, and it must not replace the result of the first, which she hasn't seen.
    for (int day = 0; day < 2; ++day)
    {
        EndSeason();
        other.Send("GET", "league/get");
    }
    EXPECT_TRUE(Poll()["season_result"]["promotion"].AsBool());
    EXPECT_EQ(Get("league/get")["league"]["name_key"].AsText(), "stone");
}

TEST_F(SeasonsTest, TheLastTableHoldsWhatEverybodyHadAtTheEnd)
{
    EarnPoints(1);
    EndSeason();
    Player other = NewPlayer();
    other.Create("Bert");
    other.Send("GET", "league/get"); // another player's request ends the season
    // More days pass before Anna asks. She must still get the table as it was when Bert's request
    // ended her season, not one with later scores.
    m_server->Clock().Set(m_server->Clock().Now() + 3 * kDay);
    const Value told = Poll()["season_result"];
    EXPECT_EQ(told["rank"].AsInt(), static_cast<int>(told["leaderboard"].Size())) << "late, but not lost";
    EXPECT_EQ(told["leaderboard"][0]["nick"].AsText(), "Sergeant Plum");
    EXPECT_EQ(told["leaderboard"][0]["score"].AsInt(), 82);
    EXPECT_FALSE(told["promotion"].AsBool() || told["demotion"].AsBool());
}

TEST_F(SeasonsTest, TheMinesOfOutpostsPayOutAndStayBehindWithTheOldLeague)
{
    // Begins a new season just after midnight, so that the mine has almost a whole day to yield
    // before the next end.
    EndSeason();
    const Value battle =
        m_player->Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}))["success"]["game_id"];
    m_player->Send("POST", "conquest-pve/battle-result", Value::Of({{"game_id", battle}, {"control_points_secured", 3}}));
    Change(
        [](Value& p_account)
        {
            p_account.Set("league_points", 150);
            // Adds a storage for Freemium2, the resource that the mine is expected to pay out
            // below.
            p_account["storages"].AsList()->push_back(Value::Of({{"resource_type", "Freemium2"}, {"index", 0}, {"level", 1}}));
        });
    EndSeason();
    const Value told = Poll()["season_result"];
    EXPECT_GT(told["unharvested_money"]["Freemium2"].AsInt(), 0);
    EXPECT_TRUE(told["promotion"].AsBool());
    // In the new league she holds the permanent outposts and no others: MapFord stayed with the
    // old one.
    for (const Value& outpost : Get("league/get")["league"]["outposts"].Items())
        EXPECT_EQ(outpost["controlled_by_me"].AsBool(), outpost["permanent"].AsBool()) << outpost["name_key"].AsText();
}

TEST_F(SeasonsTest, OutpostsOfTheOldLeagueCanBeConqueredAtOnce)
{
    // Sets the clock to 23:00 of the following day: from 100000, 3 * 86400 - 3600 = 255600. So the
    // conquest falls into the last hour, and what it brings, such as protected_until, must not
    // last beyond midnight.
    m_server->Clock().Set((m_server->Clock().Now() / kDay + 2) * kDay - 3600);
    Get("league/get");
    const auto attack = [](Player& p_player) {
        return p_player.Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}));
    };
    m_player->Send("POST", "conquest-pve/battle-result",
                   Value::Of({{"game_id", attack(*m_player)["success"]["game_id"]}, {"control_points_secured", 3}}));
    EarnPoints(150);
    // Bert is made after EarnPoints, because that restarts the server and renews only Anna's
    // player.
    Player bert = NewPlayer();
    bert.Create("Bert");
    EXPECT_EQ(attack(bert)["code"].AsInt(), 417) << "it is hers";
    EndSeason();
    EXPECT_TRUE(Poll()["season_result"]["promotion"].AsBool());
    // He stays in the league that Anna leaves, so he sees the outpost that was hers. The index is
    // checked by name in the next line.
    const Value ford = bert.Send("GET", "league/get")["success"]["league"]["outposts"][1];
    ASSERT_EQ(ford["name_key"].AsText(), "MapFord");
    EXPECT_TRUE(ford["user_nick"].IsNone() && ford["protected_until"].IsNone()) << "nobody has just taken it";
    EXPECT_TRUE(attack(bert).Has("success"));
}

TEST_F(SeasonsTest, TheWorldRankingListsEverybodyByTrophies)
{
    EarnPoints(0, 500);
    const Value ranking = Get("world-ranking/top")["world_ranking"];
    EXPECT_EQ(ranking["ended_at"].AsLong(), (m_server->Clock().Now() / kWeek + 1) * kWeek);
    EXPECT_EQ(ranking["size"].AsInt(), static_cast<int>(ranking["users"].Size()));
    EXPECT_GT(ranking["top_reward_1"]["Premium"].AsInt(), ranking["top_reward_3"]["Premium"].AsInt());
    EXPECT_FALSE(ranking.Has("previous_world_ranking_id")) << "the first season runs";
    const auto& rows = ranking["users"].Items();
    const auto own = std::ranges::find(rows, Value("Anna"), [](const Value& p_row) { return p_row["nick"]; });
    ASSERT_NE(own, rows.end());
    // Needs a row on either side of hers, which 500 trophies provide. The comparisons let an equal
    // player stand below her, but not above.
    EXPECT_GT((own - 1)->operator[]("trophies").AsInt(), 500);
    EXPECT_LE((own + 1)->operator[]("trophies").AsInt(), 500);
    EXPECT_EQ((*own)["position"].AsInt(), own - rows.begin() + 1);
}

TEST_F(SeasonsTest, TheBestOfTheWorldArePaidOnceAndTheirTrophiesAboveAllLeaguesBecomeWorldTrophies)
{
    EarnPoints(0, 4300);
    // Starts the season of the ranking, as league/get does for the league, so that there is one to
    // end.
    Get("world-ranking/top");
    const int crystals = Get("user/money-get")["money"]["Premium"].AsInt();
    EXPECT_EQ(Get("world-ranking/status").Size(), 0u) << "nothing is over yet";
    EndRanking();

    const Value told = Get("world-ranking/status")["world_ranking_result"];
    EXPECT_EQ(told["rank"].AsInt(), 2);
    EXPECT_EQ(told["previous_ranking_trophies"].AsInt(), 4300);
    // What exceeds 3500 is turned into world trophies: 4300 - 3500 = 800.
    EXPECT_EQ(told["trophies"].AsInt(), 3500);
    EXPECT_EQ(told["imperial_trophies"].AsInt(), 800);
    EXPECT_EQ(told["diff_imperial_trophies"].AsInt(), 800);
    // This result is told once, while league/status repeats its own.
    EXPECT_EQ(Get("world-ranking/status").Size(), 0u);
    EXPECT_EQ(Trophies(), 3500);
    EXPECT_EQ(Get("user/money-get")["money"]["Premium"].AsInt(), crystals + told["previous_ranking_top_reward"]["Premium"].AsInt());

    const Value ranking = Get("world-ranking/top")["world_ranking"];
    EXPECT_EQ(ranking["previous_world_ranking_id"], told["previous_ranking_id"]);
    EXPECT_EQ(ranking["previous_users"][1]["nick"].AsText(), "Anna");
    const Value last = m_player->Send("GET", "world-ranking/previous-top", Value::Of({{"world_ranking_id", told["previous_ranking_id"]}}));
    // The old table keeps the 4300 of the season's end, although the account now has 3500.
    EXPECT_EQ(last["success"]["world_ranking"]["users"][1]["trophies"].AsInt(), 4300);
    const Value profile =
        m_player->Send("GET", "user/get", Value::Of({{"user_id", ranking["previous_users"][1]["id"]}}))["success"]["user"];
    EXPECT_EQ(profile["best_world_ranking_rank"].AsInt(), 2);
    EXPECT_EQ(profile["imperial_trophies"].AsInt(), 800);
}

/// Both seasons end at the same midnight: the trophies that the league brings count for the next season of the world ranking.
TEST_F(SeasonsTest, TheWorldsResultTellsTheTrophiesOfItsTable)
{
    EarnPoints(20, 3590);
    Get("world-ranking/top");
    EndRanking();
    // The league's result is asked for first, so its trophies are in the account before the
    // ranking's result is worked out. With a bonus of 5, added would be 25 and the account at
    // 3615.
    const Value league = Poll()["season_result"];
    const int added = 20 + league["trophy_bonus"].AsInt();
    EXPECT_EQ(league["trophies"].AsInt(), 3590 + added);
    const Value told = Get("world-ranking/status")["world_ranking_result"];
    const Value table = m_player->Send("GET", "world-ranking/previous-top", Value::Of({{"world_ranking_id", told["previous_ranking_id"]}}));
    // Ranks begin at 1, rows at 0.
    const Value row = table["success"]["world_ranking"]["users"][static_cast<std::size_t>(told["rank"].AsInt() - 1)];
    EXPECT_EQ(row["nick"].AsText(), "Anna");
    EXPECT_EQ(row["trophies"].AsInt(), 3590);
    EXPECT_EQ(told["previous_ranking_trophies"].AsInt(), 3590);
    EXPECT_EQ(told["diff_imperial_trophies"].AsInt(), 90);
    // Only the 90 above 3500 at the season's end are taken away, not what the league has added
    // since: with that bonus, 3615 - 90 = 3525.
    EXPECT_EQ(told["trophies"].AsInt(), 3500 + added);
    EXPECT_EQ(Trophies(), 3500 + added);
}

TEST_F(SeasonsTest, EachMissedSeasonOfTheWorldRankingIsPaid)
{
    EarnPoints(0, 4300);
    Get("world-ranking/top");
    Player other = NewPlayer();
    other.Create("Bert");
    const int crystals = Get("user/money-get")["money"]["Premium"].AsInt();
    // Bert's request ends each of the two weeks, so Anna has two results waiting when she asks.
    for (int week = 0; week < 2; ++week)
    {
        EndRanking();
        other.Send("GET", "world-ranking/top");
    }
    EXPECT_EQ(Get("world-ranking/status")["world_ranking_result"]["rank"].AsInt(), 4) << "he began the second one lower";
    // The first season ended with 4300 trophies and pays 100. It left her 3500 for the second,
    // where rank 4 pays 20. The status tells the later rank, but both rewards are paid.
    EXPECT_EQ(Get("user/money-get")["money"]["Premium"].AsInt(), crystals + 100 + 20);
}

TEST_F(SeasonsTest, AnOldAccountGetsTheFeaturesOfNewOnes)
{
    // Stands for an account that was stored without the features; session/get has to add what its
    // league allows.
    Change([](Value& p_account) { p_account["user"]["unlocked"].AsDictionary()->Set("features", Value::NewList()); });
    EXPECT_EQ(Get("session/get")["user"]["unlocked"]["features"], Value(Value::List{"team"}));
}

TEST_F(SeasonsTest, AClockThatWasBehindEndsNoSeason)
{
    // Noon of the third day of the next week, far enough from midnight and from the week's end
    // that small steps of the clock end nothing by themselves.
    const std::int64_t noon = (m_server->Clock().Now() / kWeek + 1) * kWeek + 2 * kDay + kDay / 2;
    m_server->Clock().Set(noon);
    Get("league/get");
    EarnPoints(30, 40);
    const Value finished = Get("world-ranking/top")["world_ranking"]["previous_world_ranking_id"];
    // The first step leads to 23:59 of the day before, the second to half a day before the week
    // began. So the clock falls behind the start of the league season, then behind that of the
    // ranking, and at last by many years.
    for (const std::int64_t behind : {kDay / 2 + 60, 3 * kDay, 9 * kDay, 7000 * kDay})
    {
        SCOPED_TRACE(behind);
        m_server->Clock().Set(noon - behind);
        Get("league/get");
        m_server->Clock().Set(noon);
        const Value table = Get("league/get")["league"]["leaderboard"];
        // Her row shows that the season with her 30 points still runs after the clock went back
        // and forth.
        EXPECT_EQ(std::ranges::count(table.Items(), "Anna", [](const Value& p_row) { return p_row["nick"].AsText(); }), 1);
        EXPECT_EQ(Get("world-ranking/top")["world_ranking"]["previous_world_ranking_id"], finished);
    }
    EndSeason();
    // The season that outlasted all the jumps ends as usual, with the points earned before them.
    EXPECT_EQ(Status()["previous_season_score"].AsInt(), 30);
    EndSeason();
    EXPECT_TRUE(Status()["not_ranked"].AsBool());
}

TEST_F(SeasonsTest, ASeasonFromAClockThatRanAheadEndsWithTheDay)
{
    const std::int64_t now = m_server->Clock().Now();
    // The season that begins here would end more than three days after the true time.
    m_server->Clock().Set(now + 3 * kDay);
    Get("league/get");
    m_server->Clock().Set(now);
    Get("league/get");
    EarnPoints(30, 40);
    // Goes to the first midnight after the true time. The result must be there already, instead of
    // waiting for the end that the wrong clock had set.
    EndSeason();
    EXPECT_EQ(Status()["previous_season_score"].AsInt(), 30);
}
} // namespace
