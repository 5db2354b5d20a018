// Battles of the campaign, as the client starts and reports them.
#include "server/GameData.h"
#include "server/ServerFixture.h"

namespace
{
// Plays campaign battles as a new player and compares the server's replies with the game data in
// assets/data. A test starts a battle for a stage, reports the returned game id with a number of
// captured points, then reads stage, gold, troops and rewards back by further requests. All
// requests of a test come from one player, so what one report changes is where the next begins.
class CampaignRulesTest : public ServerFixture
{
protected:
    CampaignRulesTest() { m_player.Create("Anna"); }

    Value Get(const char* p_path) { return m_player.Send("GET", p_path)["success"]; }
    std::string Start(int p_stage)
    {
        return m_player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", p_stage}}))["success"]["game_id"].AsText();
    }
    /// Reports the battle's result. Returns the code of the refusal, 0 without one.
    int Report(const std::string& p_battle, int p_points, int p_deadPeasants = 0)
    {
        Value dead = Value::NewList();
        dead.Add(Value::Of({{"unit_name_key", "unit.peasant.name"}, {"quantity", p_deadPeasants}}));
        return m_player
            .Send("POST", "campaign/battle-result",
                  Value::Of({{"game_id", p_battle}, {"control_points_secured", p_points}, {"casualties", dead}}))["code"]
            .AsInt();
    }
    // Looks up the stage's map and then that map's number of capture points. A report with this
    // number is a victory, and one above it is refused.
    int Points(int p_stage) const
    {
        return m_game.m_capturePoints[m_game.m_campaign[static_cast<std::size_t>(p_stage)]["m_map"].AsText()].AsInt();
    }
    // The default of -1 keeps a missing index from passing as stage 0.
    int Stage() { return Get("world-map/get")["world_map"]["current_campaign_stage_index"].AsInt(-1); }

    Player m_player = NewPlayer();
    const Server::GameData m_game{"assets/data"};
};

TEST_F(CampaignRulesTest, AVictoryPaysUnlocksAndLeadsOn)
{
    const int first = Stage();
    const int gold = Get("user/money-get")["money"]["Freemium1"].AsInt();
    const int peasants = Get("troops/get")["troops"][0]["quantity"].AsInt();
    // Read before the battle, because after a victory the map shows the next stage's reward.
    const Value reward = Get("world-map/get")["world_map"]["battle_reward"]["perfect_victory"];
    const std::string battle = Start(first);
    const int points = Points(first);
    ASSERT_EQ(points, 3);
    // Four of three points are refused, yet the battle stays open: the same id is accepted below.
    EXPECT_EQ(Report(battle, points + 1), 400);
    EXPECT_EQ(Report("another", points), 409);

    // The reply may be lost on its way: the same report again changes nothing.
    for (int i = 0; i < 2; ++i)
    {
        EXPECT_EQ(Report(battle, points, 3), 0);
        EXPECT_EQ(Stage(), first + 1);
        // Two equal reports change the gold only once, by the reward less 20.
        EXPECT_EQ(Get("user/money-get")["money"]["Freemium1"].AsInt(), gold - 20 + reward["Freemium1"].AsInt());
        EXPECT_EQ(Get("troops/get")["troops"][0]["quantity"].AsInt(), peasants - 3);
    }
}

TEST_F(CampaignRulesTest, TheFirstTreasuryHoldsTheMinesGiftAndAPerfectVictory)
{
    const auto gold = [this] { return Get("user/money-get")["money"]["Freemium1"].AsInt(); };
    const int first = gold();
    m_player.Send("POST", "mines/harvest", Value::Of({{"index", 0}, {"resource_type", "Freemium1"}}));
    EXPECT_EQ(gold(), first + 1800);
    const int reward = Get("world-map/get")["world_map"]["battle_reward"]["perfect_victory"]["Freemium1"].AsInt();
    // The arguments may be evaluated in either order. That doesn't matter here, since starting a
    // battle leaves the stage as it is.
    ASSERT_EQ(Report(Start(Stage()), Points(Stage())), 0);
    EXPECT_EQ(gold(), first + 1800 - 20 + reward);
}

TEST_F(CampaignRulesTest, AVictoryPaysWhatTheStagesMineMakesInAQuarterOfAnHour)
{
    int before = 0;
    for (int stage = Stage(); stage < static_cast<int>(m_game.m_campaign.Size()); ++stage)
    {
        // The stage names a mine level, and that level an hourly rate. The integer division drops
        // the remainder: a rate of 1003 would pay 250.
        const int level = m_game.m_campaign[static_cast<std::size_t>(stage)]["m_mineLevel"].AsInt();
        const int gold = Get("world-map/get")["world_map"]["battle_reward"]["victory"]["Freemium1"].AsInt();
        EXPECT_EQ(gold, Server::GameData::Level(m_game.m_mines["Freemium1"], level)["m_productionRate"].AsInt() / 4) << stage;
        EXPECT_GE(gold, before) << stage;
        before = gold;
        ASSERT_EQ(Report(Start(stage), Points(stage)), 0);
    }
    // After the last victory the map still shows a reward, equal to that of the last stage.
    EXPECT_EQ(Get("world-map/get")["world_map"]["battle_reward"]["victory"]["Freemium1"].AsInt(), before);
}

TEST_F(CampaignRulesTest, OnlyAVictoryInTheNextStageLeadsOn)
{
    const int first = Stage();
    // One of three points is no victory, but the report itself is valid and ends without a
    // refusal.
    EXPECT_EQ(Report(Start(first), 1), 0);
    EXPECT_EQ(Report(Start(first + 1), 3), 0);
    EXPECT_EQ(Stage(), first);
    // No battle begins for stage 100, so the reply has no game id and the text is empty.
    EXPECT_EQ(Start(100), "");
}

TEST_F(CampaignRulesTest, TheWholeCampaignCanBeWon)
{
    for (int stage = Stage(); stage < static_cast<int>(m_game.m_campaign.Size()); ++stage)
    {
        ASSERT_EQ(Stage(), stage);
        ASSERT_EQ(Report(Start(stage), Points(stage)), 0);
    }
    const Value user = Get("session/get")["user"];
    EXPECT_EQ(user["master_lock_level"].AsInt(), 6);
    EXPECT_EQ(user["unlocked"]["turtles"].AsInt(), 6);
    EXPECT_EQ(user["unlocked"]["units"].Size(), 10u);
    const Value heroes = Get("heroes/get")["heroes"];
    EXPECT_EQ(heroes[heroes.Size() - 1]["name_key"].AsText(), "unit.bluemagician.name") << "the spire's";
}
} // namespace
