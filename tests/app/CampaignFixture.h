#pragma once
// The campaign as players meet it: each stage with the army that a player has by then.
#include "app/BattleCommander.h"
#include "app/CampaignWins.h"
#include "app/GameFixture.h"
#include "army/Army.h"
#include "army/Roster.h"
#include "army/UnitData.h"
#include "battle/group/SquadGroup.h"
#include "plan/order/ActiveOrderSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

class CampaignFixture : public GameFixture
{
protected:
    /// Starts over before a stage, with all that earlier ones unlock. p_training: the army's levels above the opponent's; may be negative.
    void Prepare(const std::string& p_stage, int p_training)
    {
        const std::vector<Value> stages = Stages();
        const auto stage = std::ranges::find(stages, p_stage, [](const Value& p_each) { return p_each["m_nameKey"].AsText(); });
        Prepare(static_cast<int>(stage - stages.begin()), p_training);
    }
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
        {
            ASSERT_TRUE(CampaignWins::Win(player, m_game, stage));
            TakeLesson(player, stage);
        }
        const Value accounts = Accounts();
        Train(accounts[Server::kAccounts].Members().begin()->second, p_stage, p_training);
        Use(accounts);
        InstallEverything();
        BattleCommander::Create();
        ASSERT_TRUE(ReachCamp());
        Muster();
    }

    /// Uses the power of each attacking hero who is ready and near an enemy hero, as if the player had ordered it.
    static void UsePowers()
    {
        const auto groups = SquadGroup::m_allGroups;
        for (const auto& group : groups)
            for (const auto& foe : groups)
                if (ActiveOrderSystem::CanUsePower(*group) && foe->m_team == TeamPlayer::Passive && foe->m_hero &&
                    glm::distance(group->m_move->Centroid(), foe->m_move->Centroid()) < 6)
                {
                    group->AddFlag(UnitFlag::ChargeCompleted, false);
                    group->SetActiveOrder(foe->m_move->Centroid());
                    group->RemoveFlag(UnitFlag::ChargeCompleted, false);
                }
    }

    std::vector<Value> Stages() const { return {m_game.m_campaign.Items().begin(), m_game.m_campaign.Items().end()}; }

    const Server::GameData m_game{"assets/data"};

private:
    /// Ends game and server, which keep copies of their own, and returns the stored accounts.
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
    /// Takes the free hero that the shop offers after some stages.
    static void TakeLesson(Player& p_player, int p_stage)
    {
        const char* const lesson = p_stage == 4 ? "first" : p_stage == 10 ? "second" : nullptr;
        if (lesson)
            p_player.Send("PUT", "tutorial/update",
                          Value::Of({{"step", std::string("hero_shop_") + lesson + "_purchase"},
                                     {"data", p_stage == 4 ? "unit.priestess.name" : "unit.jumper.name"}}));
    }
    /// Fills the camps, and trains all units up to the opponent's level plus p_training, but not the heroes' powers.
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
    /// Makes a squad for each turtle as long as there are heroes, with different troops where possible.
    static void Muster()
    {
        const auto user = Session::UserCurrent();
        const auto army = user->ActiveArmy();
        army->Clear(); // a new player's army is one squad of peasants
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

    Value m_newAccounts; ///< the accounts when the player has just begun
};
