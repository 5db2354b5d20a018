// Players on one server raid each other.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/NotificationCenter.h"
#include "engine/ui/text/Text.h"
#include "plan/replay/Replay.h"
#include "plan/replay/ReplayEvents.h"
#include "world/PVPStage.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"

#include <gmock/gmock.h>

namespace
{
// Lets several players share one server, in two ways. SitDownAt changes the device, so that one
// process plays one person after the other, each with a stored identity of its own. Where the
// other side needs no game, a plain client called bert sends the requests directly. After the
// raids the gold in the game is compared with the server's own count, which the game can't
// influence.
class RaidTest : public GameFixture
{
protected:
    /// Restarts the game on another device: with a data folder of its own, on the same server.
    void SitDownAt(const std::string& p_device)
    {
        // The game ends before the folders change, so that nothing it saves at the end lands on
        // the other device. Coming back to a device finds its folder as it was left, and with it
        // the same player; create_directories accepts a folder that exists.
        EndGame();
        const auto folder = m_folder / p_device;
        std::filesystem::create_directories(folder);
        DeviceStorage::SetDataFolder(folder);
        PlayerPrefs::SetFolder(folder);
        StartGame();
        InstallEverything();
        BattleCommander::Create();
    }
    static std::vector<std::string> PlayersOnTheMap()
    {
        std::vector<std::string> names;
        for (const auto& player : StagesContainer::PVPStages())
            names.push_back(player->GetName());
        return names;
    }
    /// The last attack on the player; null for none.
    static std::shared_ptr<Replay> LastAttack() { return Session::Replays().empty() ? nullptr : Session::Replays().front(); }

    /// Runs a battle or its replay to the end, and returns to the camp.
    BattleStatus SeeItThrough()
    {
        // Holds for each way a battle can end, because all final statuses come from ActiveWin on.
        // The loop below allows 10,000 frames of 0.04 s, which is 400 s.
        const auto isOver = [] { return BattleSystem::Status() >= BattleStatus::ActiveWin; };
        for (int i = 0; i < 10'000 && !isOver(); ++i)
            Frame(0.04);
        EXPECT_TRUE(isOver());
        // Remembered before leaving, because the status belongs to the battle that the exit
        // closes.
        const BattleStatus end = BattleSystem::Status();
        Live(2);
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        EXPECT_TRUE(ReachCamp());
        Live(1);
        return end;
    }
    void ExpectTheServersBalance() const
    {
        // Asks with the game's token but past the game itself, so the answer is the server's view
        // of the same account.
        Player player(m_server->Address());
        player.m_token = Quorvel::RequestManager::Instance().Token();
        const Value money = player.Send("GET", "user/money-get")["success"]["money"];
        EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), money["Freemium1"].AsInt());
    }
};

TEST_F(RaidTest, TwoPlayersRaidEachOtherAndWatchIt)
{
    constexpr double kUntilTheNextRaid = 1300;
    SitDownAt("Bert's");
    {
        const auto player = NewPlayer::Create("Bert");
        ASSERT_TRUE(ReachCamp());
    }
    AttackStage("anybody"); // attacks a neighbour, so that Bert's map has room for Ann
    SeeItThrough();

    SitDownAt("Ann's");
    {
        const auto player = NewPlayer::Create("Ann");
        ASSERT_TRUE(ReachCamp());
    }
    // Ann can attack Bert only if the server has placed him on her map, which is why he made room
    // before.
    ASSERT_THAT(PlayersOnTheMap(), testing::Contains("Bert"));
    AttackStage("Bert");
    const BattleStatus raid = SeeItThrough();
    EXPECT_THAT(PlayersOnTheMap(), testing::Not(testing::Contains("Bert"))) << "he is left alone now";
    EXPECT_FALSE(LastAttack()) << "she suffered nothing";
    ExpectTheServersBalance();

    EndGame();
    // The clock moves while no game is running, far enough that Ann stands on Bert's map again and
    // can be raided in return.
    m_now += kUntilTheNextRaid;
    SitDownAt("Bert's");
    ASSERT_TRUE(ReachCamp());
    Live(1);
    ASSERT_TRUE(LastAttack());
    EXPECT_EQ(LastAttack()->m_userActiveName, "Ann");
    // The replay is told from the defender's side: Bert has won exactly if Ann, the attacker, has
    // lost. The test accepts either outcome.
    EXPECT_EQ(LastAttack()->m_userPassiveWin, raid == BattleStatus::ActiveLose);
    LastAttack()->Watch(DefenseLogOrigin::List);
    Live(2);
    EXPECT_EQ(m_world->ActiveScene(), "MapMeadow");
    EXPECT_EQ(SeeItThrough(), raid) << "the recording ends as the battle did";

    ASSERT_THAT(PlayersOnTheMap(), testing::Contains("Ann"));
    AttackStage("Ann");
    SeeItThrough();
    ExpectTheServersBalance();

    SitDownAt("Ann's");
    ASSERT_TRUE(ReachCamp());
    Live(1);
    ASSERT_TRUE(LastAttack());
    EXPECT_EQ(LastAttack()->m_userActiveName, "Bert");
    // Stricter than a search for errors: a single warning fails the test too.
    for (const auto& line : m_log.Lines())
        EXPECT_EQ(line.m_level, LogLevel::Info) << line.m_text;
}

TEST_F(RaidTest, AnEmptiedPlanCostsTheAttackerNothing)
{
    ::Player bert(m_server->Address());
    bert.Create("Bert");
    SitDownAt("Ann's");
    const auto ann = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    Live(1);
    ASSERT_THAT(PlayersOnTheMap(), testing::Contains("Bert"));
    const auto target = *std::ranges::find(StagesContainer::PVPStages(), "Bert", &PVPStage::GetName);
    // Bert empties his plan only after Ann's map has loaded, so her game still offers a target
    // that the server will refuse.
    Value plan = bert.Send("GET", "user-zerkavons/get")["success"]["battle_plans"][0];
    plan.Set("squads", Value::NewList());
    ASSERT_TRUE(bert.Send("PUT", "user-zerkavons/update", plan).Has("success"));

    const int gold = Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1);
    std::make_shared<BattleLaunch>(target, target->m_id)->Start(false);
    Live(1);
    const auto texts = m_world->FindComponents<Text>();
    // The message is looked for after one second, and the return to the camp after two more.
    EXPECT_TRUE(std::ranges::any_of(texts, [](const auto& p_text) { return p_text->m_text.starts_with("This place can't be attacked"); }));
    Live(2);
    EXPECT_EQ(m_world->ActiveScene(), "CampScene");
    EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), gold);
    EXPECT_THAT(PlayersOnTheMap(), testing::Not(testing::Contains("Bert")));
    ExpectTheServersBalance();
}

TEST_F(RaidTest, AnAttackDuringTheGameMovesMoneyAndTrophiesInTheBar)
{
    SitDownAt("Ann's");
    const auto ann = NewPlayer::Create("Ann");
    ASSERT_TRUE(ReachCamp());
    ::Player bert(m_server->Address());
    bert.Create("Bert");
    // The first place on Bert's map has to be Ann's, as the raid below is begun with its plan.
    const Value place = bert.Send("GET", "world-map/get")["success"]["world_map"]["pvp_locations"][0];
    ASSERT_EQ(place["player_name"].AsText(), "Ann");
    const Value begun = bert.Send("POST", "raid-pvp/start-battle", Value::Of({{"battle_plan_id", place["battle_plan_id"]}}))["success"];
    // The server gives a full address, while the client wants only the path. Cutting off as many
    // characters as the server's address has leaves it: for an address of 21 characters, the path
    // begins at index 21.
    bert.m_http.Put(begun["upload_url"].AsText().substr(m_server->Address().size()), "the battle", "");
    bert.Send("POST", "raid-pvp/battle-result", Value::Of({{"game_id", begun["game_id"]}, {"control_points_secured", 0}}));
    // Bert's requests went to the server alone, so Ann's game still shows the old number until it
    // asks.
    EXPECT_EQ(Session::UserCurrent()->Trophies(), 0);
    Live(300); // until the game asks the server again
    EXPECT_EQ(Session::UserCurrent()->Trophies(), 10);
    ExpectTheServersBalance();
}
} // namespace
