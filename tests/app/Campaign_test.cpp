// Every stage of the campaign, fought without a window by the army that a player has by then.
#include "app/BattleCommander.h"
#include "app/GameFixture.h"
#include "app/StageAttack.h"
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "battle/flow/BattleResult.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/map/Objective.h"
#include "battle/unit/Unit.h"
#include "core/event/NotificationCenter.h"
#include "engine/navigation/NavMesh.h"
#include "server/GameData.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>

namespace
{
class Results : public Object,
                public Hears<Results, BattleEndEvent>
{
public:
    void HandleEvent(const BattleEndEvent& p_event) { m_results.push_back(p_event.m_result); }
    std::vector<std::shared_ptr<BattleResult>> m_results;
};

class CampaignTest : public GameFixture
{
protected:
    using Losses = std::map<std::string, int>;
    struct Outcome
    {
        std::shared_ptr<BattleResult> m_result;
        float m_time = 0;
        Losses m_losses; ///< of the player's troops
        int m_troops = 0;
    };

    CampaignTest() { NotificationSystem::Subscribe(m_results.get()); }

    /// In the camp, with all that the stages before this one unlock. p_training: levels above those of the opponent.
    void Prepare(int p_stage, int p_training)
    {
        if (m_newAccounts.IsNone())
        {
            const auto player = ::NewPlayer::Create("Ann");
            ASSERT_TRUE(ReachCamp());
            m_newAccounts = Accounts();
        }
        Use(m_newAccounts);
        ASSERT_TRUE(ReachCamp());
        Player player(m_server->Address());
        player.m_token = Quorvel::RequestManager::Instance().Token();
        for (int stage = 0; stage < p_stage; ++stage)
            ASSERT_TRUE(Win(player, stage));
        const Value accounts = Accounts();
        Train(accounts.Members().begin()->second, p_stage, p_training);
        Use(accounts);
        InstallEverything();
        BattleCommander::Create();
        ASSERT_TRUE(ReachCamp());
        Muster();
    }

    Outcome Fight(const std::string& p_stage)
    {
        Outcome outcome;
        std::map<std::string, int> before;
        for (const auto& stock : Session::UserCurrent()->UnitRoster()->Stocks())
            before[stock->UnitData()->m_nameKey] = stock->Number();
        for (const auto& squad : Session::UserCurrent()->ActiveArmy()->m_squads)
            outcome.m_troops += static_cast<int>(squad->m_units.size());
        TakeRequests();
        m_results->m_results.clear();
        AttackStage(p_stage);
        constexpr int kLongest = 200 * 25;
        for (int i = 0; i < kLongest && m_results->m_results.empty(); ++i)
        {
            Frame(0.04);
            if (BattleSystem::Status() != BattleStatus::InBattle)
                continue;
            outcome.m_time = TimerSystem::TimeCurrent();
            if (i % 25 == 0)
                ExpectEverybodyOnLand(p_stage);
        }
        EXPECT_EQ(m_results->m_results.size(), 1u) << p_stage << " does not end";
        if (m_results->m_results.empty())
            return outcome;
        outcome.m_result = m_results->m_results[0];
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_team == TeamPlayer::Active && !unit->m_unitData->m_isHero && unit->HasFlag(UnitFlag::Dead))
                ++outcome.m_losses[unit->m_unitData->m_nameKey];
        for (const auto& stock : Session::UserCurrent()->UnitRoster()->Stocks())
            if (const std::string& name = stock->UnitData()->m_nameKey; !stock->UnitData()->m_isHero)
                EXPECT_EQ(stock->Number(), before[name] - outcome.m_losses[name]) << p_stage << " " << name;
        return outcome;
    }

    std::vector<Value> Stages() const { return {m_game.m_campaign.Items().begin(), m_game.m_campaign.Items().end()}; }

    const Server::GameData m_game{"assets/data"};
    const std::shared_ptr<Results> m_results = std::make_shared<Results>();
    Value m_newAccounts; ///< as they are when the player comes for the first time

private:
    /// Ends game and server, for both keep what they have.
    Value Accounts()
    {
        EndGame();
        m_server.reset();
        return Server::ReadContentFile(m_folder / "accounts.json");
    }
    void Use(const Value& p_accounts)
    {
        EndGame();
        m_server.reset();
        std::ofstream(m_folder / "accounts.json") << WriteJson(p_accounts);
        Restart();
        StartGame();
    }
    bool Win(Player& p_player, int p_stage) const
    {
        const Value battle = p_player.Send("POST", "campaign/start-battle", Value::Of({{"stage_index", p_stage}}))["success"];
        const Value& points = m_game.m_capturePoints[m_game.m_campaign[static_cast<std::size_t>(p_stage)]["m_map"].AsText()];
        return p_player
            .Send("POST", "campaign/battle-result", Value::Of({{"game_id", battle["game_id"]}, {"control_points_secured", points}}))
            .Has("success");
    }
    /// Everything at the level of the opponent, as far as the campaign has unlocked it.
    void Train(Value p_account, int p_stage, int p_training) const
    {
        const Value stage = Server::ReadContentFile("assets/data/stages/" +
                                                    m_game.m_campaign[static_cast<std::size_t>(p_stage)]["m_nameKey"].AsText() + ".json");
        const int level = std::clamp(stage["m_unitsLevel"].AsInt() + p_training, 1, 10);
        const int lock = p_account["user"]["master_lock_level"].AsInt();
        const auto& unlocked = p_account["user"]["unlocked"]["units"].Items();
        const auto evolutions = [&](const Value& p_name)
        {
            Value done = Value::NewList();
            for (const Value& record : m_game.m_units[p_name.AsText()]["m_evolutions"].Items())
                if (record["m_upgrade"]["m_level"].AsInt() <= level && record["m_minMasterLockLevel"].AsInt() <= lock &&
                    record["m_category"].AsText() != "ability")
                    done.Add(Value::Of({{"name_key", record["m_name"]}, {"completed_at", 0}}));
            return done;
        };
        Value camps = Value::NewList(), troops = Value::NewList();
        for (const auto& [name, camp] : m_game.m_camps.Members())
            if (std::ranges::find(unlocked, camp["m_unit"]) != unlocked.end())
            {
                camps.Add(Value::Of({{"name_key", name}, {"level", level}, {"next_level_at", {}}}));
                troops.Add(Value::Of({{"name_key", camp["m_unit"]},
                                      {"quantity", Server::GameData::Level(camp, level)["m_maxPopulation"]},
                                      {"new_unit_at", {}},
                                      {"evolutions", evolutions(camp["m_unit"])}}));
            }
        p_account.Set("camps", camps);
        p_account.Set("troops", troops);
        for (Value hero : p_account["heroes"].Items())
            hero.Set("evolutions", evolutions(hero["name_key"]));
    }
    /// A hero for each turtle, who takes the troops that are left, a different kind each.
    static void Muster()
    {
        const auto user = Session::UserCurrent();
        const auto army = user->ActiveArmy();
        std::vector<std::shared_ptr<UnitData>> troops;
        for (const auto& stock : user->UnitRoster()->Stocks())
            if (!stock->UnitData()->m_isHero)
                troops.push_back(stock->UnitData());
        for (const auto& hero : user->UnitRoster()->Heroes())
            if (const int index = static_cast<int>(army->m_squads.size()); index < user->NbTurtleUnlocked())
            {
                const auto squad = army->AddSquad(TeamPlayer::Active, index);
                squad->SelectHero(hero->UnitData(), false);
                for (std::size_t i = 0; i < troops.size() && squad->m_units.empty(); ++i)
                    squad->Fill(troops[(static_cast<std::size_t>(index) + i) % troops.size()], army, false);
            }
    }
    static void ExpectEverybodyOnLand(const std::string& p_stage)
    {
        const Ref<Objective> goal = Objective::m_allObjectives.at(0);
        for (const auto& unit : Unit::m_allUnits)
            if (unit->m_transform && !unit->HasFlag(UnitFlag::Dead) && !unit->HasFlag(UnitFlag::OnTurtle))
            {
                const glm::vec3 place = unit->m_transform->Position();
                NavMeshPath way;
                NavMesh::CalculatePath(place, goal->Owner().Position(), NavMesh::kAllAreas, way);
                EXPECT_TRUE(NavMesh::SamplePosition(place, 0.5f) && way.m_status == PathStatus::Complete)
                    << p_stage << ": " << unit->m_unitData->m_nameKey << " stands at " << place.x << " " << place.z;
            }
    }
};

/// With the sanitizers a few stages have to do; a build without them fights all twenty in seconds.
TEST_F(CampaignTest, EveryStageIsFoughtToItsEnd)
{
#ifdef __OPTIMIZE__
    constexpr int kEvery = 1;
#else
    constexpr int kEvery = 7;
#endif
    for (int stage = 0; stage < static_cast<int>(Stages().size()); stage += kEvery)
    {
        ASSERT_NO_FATAL_FAILURE(Prepare(stage, 0));
        const Outcome outcome = Fight(Stages()[static_cast<std::size_t>(stage)]["m_nameKey"].AsText());
        ASSERT_TRUE(outcome.m_result);
        EXPECT_TRUE(outcome.m_result->m_accepted);
        EXPECT_TRUE(outcome.m_result->PlayerWin()) << "an army of the opponent's level loses in stage " << stage;
        const auto requests = TakeRequests();
        EXPECT_EQ(std::ranges::count(requests, "campaign_battle_result world_map_refresh world_map_get mission_status"), 1);
        Quorvel::NotificationCenter::Notify(nullptr, "Exit");
        EXPECT_TRUE(ReachCamp());
        for (const auto& line : m_log.Lines())
            EXPECT_NE(line.m_level, LogLevel::Error) << line.m_text;
    }
}

/// For whoever tunes the campaign: --gtest_also_run_disabled_tests --gtest_filter=*Table
TEST_F(CampaignTest, DISABLED_Table)
{
    fmt::print("| stage | army | result | points | seconds | lost |\n|---|---|---|---|---|---|\n");
    for (int stage = 0; stage < static_cast<int>(Stages().size()); ++stage)
        for (const auto& [army, training] : {std::pair("weak", -2), std::pair("fitting", 0), std::pair("strong", 2)})
        {
            ASSERT_NO_FATAL_FAILURE(Prepare(stage, training));
            const std::string name = Stages()[static_cast<std::size_t>(stage)]["m_nameKey"].AsText();
            const Outcome outcome = Fight(name);
            if (!outcome.m_result)
                continue;
            int lost = 0;
            for (const auto& [troop, count] : outcome.m_losses)
                lost += count;
            fmt::print("| {} | {} | {} | {} of {} | {:.0f} | {} of {} |\n", name, army, outcome.m_result->PlayerWin() ? "won" : "lost",
                       outcome.m_result->m_controlPointsSecured, outcome.m_result->m_controlPointsTotal, outcome.m_time, lost,
                       outcome.m_troops);
            std::fflush(stdout);
        }
}
} // namespace
