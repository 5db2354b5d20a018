// Raids, conquests and challenges: each begins with its price and ends with its reward, once.
#include "server/ServerFixture.h"

namespace
{
class BattlesTest : public ServerFixture
{
protected:
    BattlesTest() { m_player.Create("Anna"); }

    Value Get(const char* p_path) { return m_player.Send("GET", p_path)["success"]; }
    int Gold() { return Get("user/money-get")["money"]["Freemium1"].AsInt(); }
    /// The code of the refusal; 0 for success.
    int Report(const std::string& p_kind, const Value& p_start, int p_points)
    {
        const Value report = Value::Of({{"game_id", p_start["game_id"]}, {"control_points_secured", p_points}});
        return m_player.Send("POST", p_kind + "/battle-result", report)["code"].AsInt();
    }

    Player m_player = NewPlayer();
};

TEST_F(BattlesTest, ARaidPaysByWhatIsHeldAtTheEnd)
{
    const auto start = [&] {
        return m_player.Send("POST", "raid-pve/start-battle", Value::Of({{"stage_name_key", "raid.poachers"}}))["success"];
    };
    const int gold = Gold();
    const Value first = start();
    EXPECT_TRUE(first.Has("upload_url"));
    EXPECT_EQ(Report("raid-pvp", first, 2), 409) << "another kind of battle";
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_EQ(Report("raid-pve", first, 2), 0);
        EXPECT_EQ(Gold(), gold - 20 + 250) << "two of three points";
    }
    EXPECT_EQ(Report("raid-pve", start(), 0), 0);
    EXPECT_EQ(Gold(), gold - 40 + 250);
    EXPECT_EQ(m_player.Send("POST", "raid-pve/start-battle", Value::Of({{"stage_name_key", "stage.mill"}}))["code"].AsInt(), 404);
}

TEST_F(BattlesTest, AConquestPaysWhatTheLeaguesTablePromises)
{
    const Value table = Get("content-revision/conquest-reward")["conquest:pve"][Get("league/get")["league"]["name_key"].AsText()];
    const int promised = table["perfect_victory"]["Freemium1"].AsInt();
    ASSERT_GT(promised, 0);
    const Value begun = m_player.Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", "MapFord"}}))["success"];
    const int gold = Gold();
    EXPECT_EQ(Report("conquest-pve", begun, 3), 0);
    EXPECT_EQ(Gold(), gold + promised);
}

TEST_F(BattlesTest, AConqueredOutpostIsThePlayers)
{
    const Value outposts = Get("league/get")["league"]["outposts"];
    ASSERT_GE(outposts.Size(), 5u);
    for (const Value& outpost : outposts.Items())
    {
        EXPECT_FALSE(outpost["controlled_by_me"].AsBool());
        const Value begun =
            m_player.Send("POST", "conquest-pve/start-battle", Value::Of({{"outpost_name_key", outpost["name_key"]}}))["success"];
        EXPECT_TRUE(begun["pve_plan_name_key"].AsText().starts_with("conquest.")) << outpost["name_key"].AsText();
        EXPECT_EQ(Report("conquest-pve", begun, 3), 0);
    }
    for (const Value& outpost : Get("league/get")["league"]["outposts"].Items())
        EXPECT_TRUE(outpost["controlled_by_me"].AsBool());
}

TEST_F(BattlesTest, AChallengeMeetsThePlanOfAFriendAndCostsNothing)
{
    Player friendly = NewPlayer();
    friendly.Create("Bert");
    const Value plan = Value::Of({{"squads", Value::NewList()}, {"outpost_name_key", "MapFord"}});
    const Value id = friendly.Send("POST", "user-zerkavons/new", plan)["success"]["battle_plan_id"];
    const int gold = Gold();
    const Value begun = m_player.Send("POST", "challenge/start-battle", Value::Of({{"battle_plan_id", id}}))["success"];
    EXPECT_EQ(begun["owner"].AsText(), "Bert");
    EXPECT_EQ(begun["battle_plan"]["outpost_name_key"].AsText(), "MapFord");
    EXPECT_EQ(Report("challenge", begun, 3), 0);
    EXPECT_EQ(Gold(), gold);
}
} // namespace
