// Bert takes all he can from Ann while she is away. Afterwards both games show what the server has stored.
#include "app/BattleCommander.h"
#include "app/StageAttack.h"
#include "app/WorldText.h"
#include "app/popups/CampVisit.h"
#include "plan/replay/Replay.h"
#include "session/SessionState.h"
#include "world/Outpost.h"
#include "world/StagesContainer.h"
#include "world/attack/BattleLaunch.h"

#include <regex>

namespace
{
// Ann and Bert play in turn against one server, so what one does reaches the other only through
// what the server has stored. PrepareAnn() writes Ann's account, Take() starts the game of one of
// them, and Conquer() and Win() start and finish a battle. World() read before and after another
// Take() compares what the game worked out by itself with what it is told on its return.
class Rivals : public CampVisit
{
protected:
    /// Ends the game, and gives Ann a full storage for wood, and an outpost with a full mine. One hero guards each of her places.
    void PrepareAnn()
    {
        // The accounts are edited in their file, so game and server end first, and Restart() comes
        // after the file is written.
        EndGame();
        m_server.reset();
        const auto file = m_folder / "accounts.json";
        const Value all = Server::ReadContentFile(file);
        const auto& [id, account] = *all[Server::kAccounts].Members().begin();
        account["storages"].AsList()->push_back(
            Value::Of({{"resource_type", "Freemium2"}, {"index", 0}, {"level", 1}, {"next_level_at", {}}}));
        Value(account["money"]).Set("Freemium2", 1500);
        // A Value made from another one refers to the same data, so the changes to meadow reach
        // "all", which is written below. Only ford needs Copy(): without it, its new name and id
        // would rename the meadow too.
        Value meadow = account["battle_plans"][0];
        Value guard = meadow["squads"][0];
        guard.Set("units", Value::NewList());
        meadow.Set("squads", Value::List{guard});
        Value ford = meadow.Copy();
        ford.Set("outpost_name_key", "MapFord");
        ford.Set("id", "ford");
        account["battle_plans"].AsList()->push_back(ford);
        Value(all["outposts"]["wood"]).Set("MapFord", Value::Of({{"owner", id}, {"captured_at", 0}, {"last_harvest_at", 0}}));
        std::ofstream(file) << WriteJson(all);
        Restart();
    }
    void Take(const std::string& p_device)
    {
        TakeDevice(p_device);
        ComeHome();
        BattleCommander::Create();
    }
    // A failed ASSERT leaves only this method: the test goes on, but without the five seconds that
    // follow the battle.
    void Win()
    {
        ASSERT_EQ(FinishBattle(), BattleStatus::ActiveWin);
        Live(5);
    }
    static void Conquer(const std::string& p_map)
    {
        // The loop walks over a copy of the list, which stays valid even if the start of a battle
        // changes the outposts. A name that no outpost has starts nothing and reports nothing
        // here.
        for (const auto& outpost : std::vector(StagesContainer::Outposts()))
            if (outpost->GetMapName() == p_map)
                std::make_shared<BattleLaunch>(outpost, p_map)->Start(false);
    }
    /// The text of all that the game knows, without what changes as time passes.
    static std::string World()
    {
        // The first two patterns drop the words with the numbers, up to the next punctuation mark
        // or the end of the line. The last one looks ahead and keeps the name: "5 Peasant" becomes
        // "...Peasant".
        static const std::regex kTimes("(holds|ends in|protected for) [\\w ]+|, \\d+ of \\d+ troops.*|\\d+ (?=Peasant|Archer)");
        return std::regex_replace(DescribeWorld(), kTimes, "...");
    }
    static int Balance(CurrencyType p_currency) { return Session::UserCurrent()->Bank().Get(p_currency); }
};

TEST_F(Rivals, BothGamesShowTheServersStateAfterARaidAndAConquest)
{
    using enum CurrencyType;
    PrepareAnn();
    Take("");
    // These are Ann's balances before Bert comes; the end of the test measures her losses against
    // them.
    const int gold = Balance(Freemium1), wood = Balance(Freemium2);
    TakeDevice("Bert");
    {
        const auto player = ::NewPlayer::Create("Bert");
        ComeHome();
    }
    Take("Bert");
    AttackStage("Ann");
    Win();
    std::string shown = World();
    Take("Bert");
    EXPECT_EQ(World(), shown) << "the raid";
    Conquer("MapFord");
    Win();
    shown = World();
    Take("Bert");
    EXPECT_EQ(World(), shown) << "the conquest";

    Take("");
    const auto& log = Session::Replays();
    ASSERT_EQ(log.size(), 2u);
    int trophies = 0;
    Price gains;
    for (const auto& attack : log)
    {
        EXPECT_EQ(attack->m_userActiveName, "Bert");
        trophies += attack->m_battleType == BattleType::RaidPVP ? attack->m_trophies : 0;
        // What lay unharvested in her mines counts for her and the loot against her: 30
        // unharvested and 100 looted change her balance by -70.
        gains.AddPrice(attack->m_unharvestedMoney);
        gains.SubPrice(attack->m_passiveUserLoot);
    }
    EXPECT_EQ(trophies, 0) << "she had none to lose";
    EXPECT_EQ(Session::UserCurrent()->Trophies(), 0);
    // Without this check, the next one would also pass if the raid had taken nothing.
    EXPECT_LT(Balance(Freemium1), gold);
    EXPECT_EQ(Balance(Freemium1), gold + gains.Value(Freemium1));
    EXPECT_EQ(Balance(Freemium2), wood + gains.Value(Freemium2)) << "her storage took no more of what the mine held";
}
} // namespace
