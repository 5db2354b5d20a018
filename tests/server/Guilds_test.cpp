// What players can do in guilds, with each other and with the server's neighbours.
#include "server/Member.h"
#include "server/ServerFixture.h"

namespace
{
// Plays guild requests against a running server with two accounts, and checks the codes of its
// refusals and what it reports afterwards. The base class has the server up before the two members
// sign in, so a test starts with players who have ids and tokens but no guild. Member's calls give
// 0 or a refusal code, while sessions, lists and money are read back in separate requests. Both
// players share one server and its clock, which tests move forward where an answer or a waiting
// time depends on it.
class GuildsTest : public ServerFixture
{
protected:
    Member m_ada{m_server->Address(), "Ada"};
    Member m_bert{m_server->Address(), "Bert"};

    /// Ada founds a guild, and accepts Bert.
    void Gather()
    {
        ASSERT_EQ(m_ada.Found("The Lanterns"), 0);
        ASSERT_EQ(m_bert.Join(m_ada.Guild()["id"]), 0);
        ASSERT_EQ(m_ada.About("accept", m_bert.m_id), 0);
    }
};
} // namespace

TEST_F(GuildsTest, FoundingIsPaidOnceAndARefusalCostsNothing)
{
    // The whole purse is kept, so the comparison after the five refusals covers each currency in
    // it.
    const Value before = m_ada.Money();
    EXPECT_EQ(m_ada.Found("the night MILLERS"), 623) << "the neighbours' name";
    EXPECT_EQ(m_ada.Found(" \xE2\x80\xAE "), 623) << "nobody could see it";
    EXPECT_EQ(m_ada.Found("The Lanterns", Value::Of({{"banner", 99}})), 400);
    EXPECT_EQ(m_ada.Found("The Lanterns", Value::Of({{"filter_league_name_key", "cheese"}})), 400);
    EXPECT_EQ(m_ada.Found("The Lanterns", Value::Of({{"complete_with_premium", false}})), 402);
    EXPECT_EQ(m_ada.Money(), before);

    // The newline arrives as a space and the invisible character at the end is dropped, but the
    // tag stays part of the name.
    EXPECT_EQ(m_ada.Found("The\n<b>Lanterns\xE2\x80\xAE"), 0);
    EXPECT_LT(m_ada.Money()["Freemium1"].AsInt(), before["Freemium1"].AsInt());
    EXPECT_EQ(m_ada.Guild()["name"].AsText(), "The <b>Lanterns") << "markup is for the client to show as text";
    EXPECT_EQ(m_ada.Guild()["rank"].AsText(), "commander");
    EXPECT_EQ(m_ada.Found("Another"), 417) << "she has one";

    const Value edited = Value::Of({{"message", "Light the way."}, {"complete_with_premium", true}});
    const Value money = m_ada.Money();
    EXPECT_EQ(m_ada.Ask("edit", edited), 0);
    EXPECT_EQ(m_ada.Guild()["message"].AsText(), "Light the way.");
    const Value paid = m_ada.Money();
    EXPECT_NE(paid, money);
    EXPECT_EQ(m_ada.Ask("edit", edited), 0) << "the first answer may have been lost";
    EXPECT_EQ(m_ada.Money(), paid);
}

TEST_F(GuildsTest, NamesIgnoreCaseInEveryScript)
{
    ASSERT_EQ(m_ada.Found("Волки"), 0);
    // Lower case, upper case, and a space in front with an invisible U+3164 behind: each counts as
    // the name already taken.
    for (const char* const name : {"волки", "ВОЛКИ", " волки\u3164"})
        EXPECT_EQ(m_bert.Found(name), 623) << name;
    EXPECT_EQ(m_ada.List("search", Value::Of({{"name", "олк"}})).Size(), 1u);
    EXPECT_EQ(m_ada.List("search", Value::Of({{"name", "ВОЛК"}}))[0]["name"].AsText(), "Волки");
    // Greek has two small sigmas: this name ends with the final form, while lower-casing the
    // capital letter by itself gives the other one. The search below finds the guild when both
    // count as the same letter.
    EXPECT_EQ(m_bert.Found("Οδυσσεύς"), 0);
    EXPECT_EQ(m_ada.List("search", Value::Of({{"name", "ΟΔΥΣΣΕΎΣ"}})).Size(), 1u);
}

TEST_F(GuildsTest, AManagerAcceptsARequestToJoin)
{
    ASSERT_EQ(m_ada.Found("The Lanterns"), 0);
    const Value guild = m_ada.Guild()["id"];
    EXPECT_EQ(m_bert.Join(guild), 0);
    EXPECT_EQ(m_bert.Join(guild), 620);
    EXPECT_EQ(m_bert.About("accept", m_bert.m_id), 417) << "he is no manager";
    EXPECT_EQ(m_ada.List("requesters")[0]["nick"].AsText(), "Bert");
    EXPECT_EQ(m_bert.List("requesters").Size(), 0u) << "an empty list, for it rides with other requests";
    EXPECT_EQ(m_ada.About("accept", m_bert.m_id), 0);
    EXPECT_EQ(m_bert.Guild()["rank"].AsText(), "knight");
    EXPECT_EQ(m_ada.List("requesters").Size(), 0u);

    Restart();
    // A new client with Bert's old token finds him in a guild of two, so the account and the
    // membership both outlast the restart.
    Player again(m_server->Address());
    again.m_token = m_bert.m_token;
    EXPECT_EQ(again.Send("GET", "session/get")["success"]["user"]["team"]["size"].AsInt(), 2);
}

TEST_F(GuildsTest, RanksDecideWhichMembersAPlayerMayManage)
{
    Gather();
    const std::string &ada = m_ada.m_id, &bert = m_bert.m_id;
    EXPECT_EQ(m_bert.About("promote", bert, "lieutenant"), 417) << "a knight";
    // The request carries the rank to reach, not a number of steps: from knight, lieutenant is the
    // next one and commander the one after.
    EXPECT_EQ(m_ada.About("promote", bert, "commander"), 417) << "two steps at once";
    EXPECT_EQ(m_ada.About("promote", bert, "lieutenant"), 0);
    EXPECT_EQ(m_bert.About("demote", ada, "lieutenant"), 417) << "she stands above him";
    EXPECT_EQ(m_bert.About("kick", ada), 417);
    EXPECT_EQ(m_bert.Ask("edit", Value::Of({{"message", "Mine!"}})), 417) << "only commanders";
    // This makes two commanders, so the demotion below is one between equals.
    EXPECT_EQ(m_ada.About("promote", bert, "commander"), 0);
    EXPECT_EQ(m_bert.About("demote", ada, "lieutenant"), 0) << "equals can";
    EXPECT_EQ(m_bert.RankOf(ada), "lieutenant");
    EXPECT_EQ(m_bert.About("kick", bert), 417) << "nobody acts on himself";
    EXPECT_EQ(m_bert.About("kick", ada), 0);
    EXPECT_TRUE(m_ada.Guild().IsNone());
    // Reading the session above leaves the news of her dismissal pending; this refused request
    // uses it up, so the status below reports false.
    EXPECT_EQ(m_ada.Ask("quit"), 626) << "her game does not know yet: it tells her, and loads anew";
    EXPECT_FALSE(m_ada.Status()["dismissed"].AsBool()) << "once";
}

TEST_F(GuildsTest, PromotionsAndDismissalsReachTheMember)
{
    Gather();
    EXPECT_EQ(m_bert.Status()["team"]["rank"].AsText(), "knight");
    EXPECT_EQ(m_ada.About("promote", m_bert.m_id, "lieutenant"), 0);
    EXPECT_EQ(m_bert.Status()["team"]["rank"].AsText(), "lieutenant");
    EXPECT_EQ(m_ada.About("kick", m_bert.m_id), 0);
    // The first status after the dismissal brings the news and the second does not, while the
    // guild is gone in both.
    for (const bool isNews : {true, false})
    {
        const Value status = m_bert.Status();
        EXPECT_TRUE(status["team"].IsNone());
        EXPECT_EQ(status["dismissed"].AsBool(), isNews);
    }
}

TEST_F(GuildsTest, AGuildOutlivesItsCommanderButNotItsLastPlayer)
{
    Gather();
    const Value guild = m_ada.Guild()["id"];
    EXPECT_EQ(m_ada.Ask("quit"), 0);
    EXPECT_EQ(m_bert.Guild()["rank"].AsText(), "commander");
    EXPECT_EQ(m_ada.Join(guild), 625) << "she has just left";
    m_server->Clock().Move(300);
    EXPECT_EQ(m_ada.Join(guild), 0);
    // Ada's new request has not been accepted, so Bert is the last member, and the guild ends with
    // him although somebody is waiting to join.
    EXPECT_EQ(m_bert.Ask("quit"), 0);
    EXPECT_EQ(m_bert.List("search", Value::Of({{"name", "lantern"}})).Size(), 0u);
    EXPECT_TRUE(m_ada.Send("GET", "team/get", Value::Of({{"team_id", guild}})).Has("success")) << "others ride with it";
}

TEST_F(GuildsTest, NeighboursAnswerAfterAMinuteAndOneAsks)
{
    EXPECT_EQ(m_ada.List("top").Size(), 3u);
    EXPECT_EQ(m_ada.List("suggest", Value::Of({{"language", "french"}})).Size(), 2u) << "the third wants a better league";
    const Value millers = m_ada.List("search", Value::Of({{"name", "MILL"}}))[0]["id"];
    EXPECT_EQ(m_ada.Join("guild.crows"), 622);
    EXPECT_EQ(m_ada.Join(millers), 0);
    // Bert's guild has to exist before the clock moves, since the one minute serves two checks:
    // Ada gets the answer of the Millers, and Fenn asks to join the Lanterns.
    ASSERT_EQ(m_bert.Found("The Lanterns"), 0);
    EXPECT_TRUE(m_ada.Guild().IsNone());
    m_server->Clock().Move(60);
    EXPECT_EQ(m_ada.Guild()["name"].AsText(), "The Night Millers");

    const Value fenn = m_bert.List("requesters")[0];
    EXPECT_EQ(fenn["nick"].AsText(), "Fenn the Wayfarer");
    EXPECT_EQ(m_bert.About("decline", fenn["id"].AsText()), 0);
    EXPECT_EQ(m_bert.List("requesters").Size(), 0u) << "he does not ask again";
}

TEST_F(GuildsTest, PlayersAndNeighboursHaveProfiles)
{
    Gather();
    const auto profile = [&](const Value& p_id) {
        return m_bert.Send("GET", "user/get", Value::Of({{"user_id", p_id}}))["success"]["user"];
    };
    const Value ada = profile(m_ada.m_id);
    EXPECT_EQ(ada["team"]["rank"].AsText(), "commander");
    EXPECT_EQ(ada["heroes"].Size(), 1u);
    EXPECT_EQ(ada["nb_heroes"].AsInt(), 2);
    // A token is what signs a player in, so it must not appear in a profile that others can read.
    EXPECT_FALSE(ada.Has("tokens"));
    EXPECT_EQ(profile("neighbour:Old Bertram")["team"]["name"].AsText(), "The Night Millers");
    EXPECT_EQ(m_bert.Send("GET", "user/get", Value::Of({{"user_id", "nobody"}}))["code"].AsInt(), 404);
}
