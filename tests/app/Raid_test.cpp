// Two players on one server: one raids the other, who finds the battle in his log.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "battle/flow/BattleSystem.h"
#include "core/event/NotificationCenter.h"

namespace
{
using RaidTest = GameFixture;

TEST_F(RaidTest, APlayersPlanIsFoughtAndHeFindsTheBattle)
{
    Player bert(m_server->Address());
    bert.Create("Bert");
    const auto player = NewPlayer::Create("Ann");
    InstallEverything();
    BattleCommander::Create();
    ASSERT_TRUE(ReachCamp());

    AttackStage("anybody");
    const auto isOver = [] { return BattleSystem::Status() >= BattleStatus::ActiveWin; };
    for (int i = 0; i < 10'000 && !isOver(); ++i)
        Frame(0.04);
    ASSERT_TRUE(isOver());
    const bool isWon = BattleSystem::Status() == BattleStatus::ActiveWin;
    Live(2);
    Quorvel::NotificationCenter::Notify(nullptr, "Exit");
    ASSERT_TRUE(ReachCamp());

    const Value replay = bert.Send("GET", "replays/get")["success"]["replays"][0];
    EXPECT_EQ(replay["active_user"].AsText(), "Ann");
    EXPECT_EQ(replay["passive_user_is_victorious"].AsBool(), !isWon);
    EXPECT_EQ(replay["map_name_key"].AsText(), "MapMeadow");

    Player ann(m_server->Address());
    ann.m_token = Quorvel::RequestManager::Instance().Token();
    const Value money = ann.Send("GET", "user/money-get")["success"]["money"];
    EXPECT_EQ(Session::UserCurrent()->Bank().Get(CurrencyType::Freemium1), money["Freemium1"].AsInt());
    for (const auto& line : m_log.Lines())
        EXPECT_EQ(line.m_level, LogLevel::Info) << line.m_text;
}
} // namespace
