// The replies about guilds, profiles, the defence log, the daily mission and news.
#include "core/util/Utils.h"
#include "net/parser/ParserGuild.h"
#include "net/parser/ParserMission.h"
#include "net/parser/ParserNews.h"
#include "net/parser/ParserReplays.h"
#include "plan/EventLogLeagueResult.h"
#include "plan/replay/Replay.h"
#include "session/SessionFixture.h"
#include "social/Guild.h"
#include "social/GuildApplyListContainer.h"
#include "social/GuildEvents.h"
#include "social/LeagueResult.h"
#include "social/UserProfile.h"
#include "world/DailyMission.h"
#include "world/NewObject.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

// Runs the parsers on replies as text. Their results lie in two places: in the session and the
// player, and in the answer that is handed on.
class SocialParsersTest : public SessionFixture
{
public:
    /// Whether the parser reports success; it must report once. The object that it hands on stays in m_answer.
    bool Parse(RequestParser p_parser, const std::string& p_reply)
    {
        // The callback writes to this local list, so the parser has to report before it returns.
        // With no report at all, at(0) throws and the test fails instead of reading past the end.
        std::vector<bool> answers;
        p_parser(ReadJson(p_reply).m_value,
                 [&](const Value& p_answer, bool p_success)
                 {
                     m_answer = p_answer;
                     answers.push_back(p_success);
                 });
        EXPECT_EQ(answers.size(), 1u);
        return answers.at(0);
    }
    static std::string Team(const std::string& p_id)
    {
        return R"({"team": {"id": ")" + p_id + R"(", "name": "Owls", "banner": 3, "symbol": 2}})";
    }
    // Builds a replay that is complete by default. It uses "True" as text and a loot of 4, on
    // which the sum in the replay test relies.
    static std::string ReplayJson(const std::string& p_id, int p_date, const std::string& p_map = "MapForest",
                                  const std::string& p_more = {})
    {
        return R"({"id": ")" + p_id + R"(", "map_name_key": ")" + p_map + R"(", "created_at": )" + std::to_string(p_date) +
               R"(, "passive_user_is_victorious": "True", "active_user": "Ada", "url": "u", "passive_user_loot": {"Freemium1": 4})" +
               p_more + "}";
    }

    Value m_answer;
};

TEST_F(SocialParsersTest, ThePlayerFoundsAndLeavesAGuild)
{
    // A guild without a name can't be parsed, so the founding fails and the player stays without
    // one.
    EXPECT_FALSE(Parse(&ParserGuild::team_create, R"({"team": {"id": "a"}})"));
    EXPECT_FALSE(Player().Guild());
    const auto created = Counter<GuildCreationEvent>::Make();
    EXPECT_TRUE(Parse(&ParserGuild::team_create, Team("a")));
    EXPECT_EQ(created->Take(), 1);
    // The reply names no rank; whoever founds a guild is its commander.
    EXPECT_EQ(Player().GuildPermissionRank(), GuildPermissionRank::Commander);
    const auto own = Player().Guild();
    EXPECT_TRUE(own->IsUserGuild());

    EXPECT_TRUE(Parse(&ParserGuild::team_get, Team("b")));
    EXPECT_EQ(Player().Guild(), own) << "only looked at";
    ASSERT_TRUE(m_answer["team"].As<Guild>());
    EXPECT_EQ(m_answer["team"].As<Guild>()->ID(), "b");
    EXPECT_TRUE(Parse(&ParserGuild::team_get, Team("a")));
    // A reply with the id of the player's guild replaces the guild object of the player. Pointers
    // to the former one are out of date from then on.
    EXPECT_EQ(Player().Guild(), m_answer["team"].As<Guild>());
    EXPECT_NE(Player().Guild(), own);

    EXPECT_FALSE(Parse(&ParserGuild::team_get, R"({"team": {"id": "a", "team": 3}})"));
    // On failure the answer is the inner object without its own "team" entry, so {"id":"a"} is
    // left of the first reply and nothing of the second.
    EXPECT_EQ(WriteJson(m_answer), R"({"id":"a"})");
    EXPECT_FALSE(Parse(&ParserGuild::team_get, R"({"team": 3})"));
    EXPECT_EQ(WriteJson(m_answer), "{}");
    EXPECT_FALSE(Parse(&ParserGuild::team_get, "null"));

    // Leaving needs no content: even a null reply counts as success and clears the guild.
    EXPECT_TRUE(Parse(&ParserGuild::team_quit, "null"));
    EXPECT_FALSE(Player().Guild());
}

TEST_F(SocialParsersTest, RequestsToJoin)
{
    // Only the first entry has both an id and a nick; a null nick counts as missing. The id 5 is
    // kept as the text "5".
    EXPECT_TRUE(Parse(&ParserGuild::team_requesters, R"({"users": [{"id": 5, "nick": "Bo"}, {"id": "6"}, 3, {"id": "7", "nick": null}]})"));
    ASSERT_EQ(GuildApplyListContainer::GuildApplyList().size(), 1u);
    EXPECT_EQ(GuildApplyListContainer::GuildApplyList()[0]->ID(), "5");
    // An object instead of a list is an error and keeps the former requests, whereas an empty list
    // is a valid reply and clears them.
    EXPECT_FALSE(Parse(&ParserGuild::team_requesters, R"({"users": {}})"));
    EXPECT_EQ(GuildApplyListContainer::GuildApplyList().size(), 1u);
    EXPECT_TRUE(Parse(&ParserGuild::team_requesters, R"({"users": []})"));
    EXPECT_TRUE(GuildApplyListContainer::GuildApplyList().empty());
}

TEST_F(SocialParsersTest, ReplaysOfDefences)
{
    const auto get = [&](const std::string& p_replays)
    { return Parse(&ParserReplays::replays_get, R"({"replays": [)" + p_replays + "]}"); };
    Player().m_replayTimestampLastReceived = 50;
    // An unknown map, missing fields and a plain 4: each entry is dropped, yet the reply succeeds.
    // With no replay left, the time 50 isn't touched.
    EXPECT_TRUE(get(ReplayJson("far", 99, "MapMoon") + R"(, {"id": "x"}, 4)"));
    EXPECT_FALSE(Player().m_replayNew);
    EXPECT_EQ(Player().m_replayTimestampLastReceived, 50);

    EXPECT_TRUE(get(
        ReplayJson("a", 60, "MapForest", R"(, "game_type": "conquest:pvp", "passive_user_league_points": -5, "battle_plan_index": "1")") +
        ", " + ReplayJson("b", 70, "MapHarbour", R"(, "game_type": "raid:practice", "passive_user_league_points": null)")));
    ASSERT_EQ(Session::Replays().size(), 2u);
    // The later replay comes first: b with 70 before a with 60.
    const Replay &b = *Session::Replays()[0], &a = *Session::Replays()[1];
    EXPECT_EQ(a.m_battleType, BattleType::ConquestPVP);
    EXPECT_TRUE(a.m_userPassiveWin && a.m_map == m_forest && a.m_type == EventLog::EventType::Replay);
    // The three values cancel out: -5 league points, the index 1 sent as text, and a loot of 4.
    EXPECT_EQ(a.m_leaguePoint + a.m_index + a.m_passiveUserLoot.Value(CurrencyType::Freemium1), 0);
    EXPECT_TRUE(b.m_challenge && b.m_battleType == BattleType::RaidPVP);
    EXPECT_TRUE(Player().m_replayNew);
    // The filter keeps the time that was last received before this reply, so that both replays, 60
    // and 70, count as new. The last received time then moves on to 70.
    EXPECT_EQ(Player().m_replayNewFilter, 50);
    EXPECT_EQ(Player().m_replayTimestampLastReceived, 70);

    EXPECT_TRUE(get(ReplayJson("later", 80)));
    EXPECT_EQ(Player().m_replayNewFilter, 50) << "the popup hasn't shown the first two yet";

    Player().m_replayNew = false;
    // 20 is older than the 80 received before, so nothing is new. The stored time still follows
    // the reply, even backwards.
    EXPECT_TRUE(get(ReplayJson("c", 20)));
    EXPECT_FALSE(Player().m_replayNew);
    EXPECT_EQ(Player().m_replayTimestampLastReceived, 20);

    // 85 is newer than 20, but during the login it is neither announced nor stored as received;
    // the time is still 20 further down.
    Player().SetLoginState(LoginStatus::CurrentlyLogin);
    EXPECT_TRUE(get(ReplayJson("late", 85)));
    EXPECT_FALSE(Player().m_replayNew) << "it would be saved with the empty preferences of a session that starts over";

    const auto reports = Counter<ReportUpdatedEvent>::Make();
    EXPECT_TRUE(Parse(&ParserReplays::replays_outpost_get, R"({"replays": [)" + ReplayJson("d", 90) + ", " + ReplayJson("e", 91) + "]}"));
    // Both replays are from the same map, which is flagged once. The outpost reply doesn't touch
    // the time of the other replays.
    EXPECT_THAT(Player().m_replayFlags, ElementsAre(m_forest));
    EXPECT_EQ(Player().m_replayTimestampLastReceived, 20);
    EXPECT_FALSE(Parse(&ParserReplays::replays_outpost_get, "{}") || Parse(&ParserReplays::replays_get, "{}"));
    // Only the successful outpost reply publishes the event; the two failed ones below it add
    // nothing.
    EXPECT_EQ(reports->Take(), 1);
}

TEST_F(SocialParsersTest, SeasonEndsStandInTheDefenceLog)
{
    // The log is an object of lists, and a value that is no list, such as b, is skipped. A
    // league_end is kept even without data, so a and c give one entry each.
    EXPECT_TRUE(Parse(&ParserReplays::event_log_get,
                      R"({"a": [{"event_type": "league_end", "updated_at": "77", "data": {"season_result": {"rank": 3}}},
        {"event_type": "party"}, {}, 5], "b": 3, "c": [{"event_type": "league_end"}]})"));
    ASSERT_EQ(Session::EventLogs().size(), 2u);
    const auto end = std::dynamic_pointer_cast<EventLogLeagueResult>(Session::EventLogs()[0]);
    ASSERT_TRUE(end && end->m_leagueResult);
    EXPECT_EQ(end->m_date, 77);
    EXPECT_EQ(end->m_leagueResult->m_rank, 3);
    // Here an empty reply is a success and clears the log, unlike the replays, where a missing
    // list is an error.
    EXPECT_TRUE(Parse(&ParserReplays::event_log_get, "{}"));
    EXPECT_TRUE(Session::EventLogs().empty());
}

TEST_F(SocialParsersTest, PhasesOfTheDailyMission)
{
    using namespace ZerkavonsDailyMission;
    struct Case
    {
        int m_points;
        int m_next; ///< seconds from now
        const char* m_started;
        std::string m_phase;
    };
    // In turn: the waiting time is over, so the mission runs; it isn't over yet; it isn't over,
    // but the mission has started; the goal of 5 is reached after a start; and the goal is reached
    // without a start, which counts as waiting and not as completed.
    for (const Case& each : {Case{0, -1, "null", "ongoing"}, Case{0, 10, "null", "waiting"}, Case{0, 10, "5", "ongoing"},
                             Case{5, 10, "5", "completed"}, Case{5, -1, "null", "waiting"}})
    {
        ASSERT_TRUE(Parse(&ParserMission::mission_status,
                          R"({"mission": {"mission_points": )" + std::to_string(each.m_points) + R"(, "next_at": )" +
                              std::to_string(kNow + each.m_next) + R"(, "goal": "5", "started_at": )" + each.m_started +
                              R"(, "rewards": [{"id": 1, "reward_type": "Premium", "reward_amount": 9}, {"id": 2}]}})"));
        const DailyMission& mission = *Session::MissionCurrent();
        EXPECT_EQ(mission.Completed() ? "completed" : mission.Ongoing() ? "ongoing" : "waiting", each.m_phase);
        // The time isn't limited to 0: a moment that passed a second ago gives -1.
        EXPECT_EQ(mission.TimeUntilNext(), each.m_next) << "to the second";
        // The second reward has neither type nor amount and is dropped without failing the
        // mission.
        ASSERT_EQ(mission.m_rewards.size(), 1u);
        EXPECT_EQ(mission.m_rewards[0].m_amount, 9);
    }
    EXPECT_FALSE(Parse(&ParserMission::mission_status, R"({"mission": {"next_at": 5, "goal": 5, "mission_points": 1}})"));
    EXPECT_FALSE(Parse(&ParserMission::mission_status, R"({"mission": null})"));
    // Both failed replies leave the mission from the loop in place.
    EXPECT_TRUE(Session::MissionCurrent());
}

TEST_F(SocialParsersTest, NewsComeNewestFirst)
{
    // Text may be null and the button empty, but button_link has to be there: the item "bad" lacks
    // it and is dropped.
    const auto item = [](const std::string& p_title, const std::string& p_more)
    { return R"({"title": ")" + p_title + R"(", "text": null, "icon": "i", "button": "", )" + p_more + "}"; };
    EXPECT_TRUE(Parse(&ParserNews::news, R"({"news": [)" + item("old", R"("button_link": "l", "published_at": 5)") + ", " +
                                             item("bad", R"("published_at": 5)") + ", 3, " +
                                             item("new", R"("button_link": "l", "published_at": "5000000000")") + "]}"));
    ASSERT_EQ(Session::News().size(), 2u);
    EXPECT_EQ(Session::News()[0]->m_title, "new");
    // The time is larger than 32 bits can hold and comes as text, so it must not pass through an
    // int.
    EXPECT_EQ(Session::News()[0]->PublishedTime(), 5'000'000'000);
    EXPECT_EQ(Session::UnreadNews(), 2);
    EXPECT_FALSE(Parse(&ParserNews::news, "{}"));
    EXPECT_EQ(Session::News().size(), 2u);
}

TEST_F(SocialParsersTest, AProfileWithHeroesThatTheGameLacks)
{
    const auto profile = UserProfile::ParseProfile(
        ReadJson(
            R"({"id": 7, "nick": "Ada", "trophies": "30", "imperial_trophies": null, "best_world_ranking_rank": 5, "best_hero": "unit.bear.name",
                     "team": {"id": "g", "name": "Owls", "banner": 2}, "heroes": [{"hero": "unit.wolf.name", "troop": "unit.archer.name",
                     "troop_quantity": 8}, 3, {"hero": "unit.dragon.name"}]})")
            .m_value);
    ASSERT_TRUE(profile);
    EXPECT_EQ(profile->m_trophies, 30);
    EXPECT_TRUE(profile->HasWorldRankingData());
    EXPECT_EQ(profile->m_bestHero, Session::FindHero("unit.bear.name"));
    ASSERT_TRUE(profile->m_team);
    // The team has no symbol here. A profile accepts that, while a full guild would be refused.
    EXPECT_EQ(profile->m_team->m_guildBanner, 2);
    // The plain 3 is dropped, but the hero that the game lacks keeps its place with an empty
    // m_hero, so users of the line-up must check for that.
    ASSERT_EQ(profile->m_heroesLineUp.size(), 2u);
    EXPECT_EQ(profile->m_heroesLineUp[0].m_troopQuantity, 8);
    EXPECT_FALSE(profile->m_heroesLineUp[1].m_hero);
    EXPECT_FALSE(UserProfile::ParseProfile(ReadJson(R"({"id": 7})").m_value));
}
