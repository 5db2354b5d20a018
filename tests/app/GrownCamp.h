#pragma once
#include "app/CampaignWins.h"
#include "app/popups/CampVisit.h"

#include <algorithm>

/// A player comes home to a camp grown to a given level, with all that the campaign has unlocked by then.
class GrownCamp : public CampVisit
{
protected:
    enum class Mood
    {
        Rich, ///< mines and storages are full, and nothing is being upgraded
        Busy, ///< a building and trainings are under way, and some places are still empty
    };

    void ComeHomeAt(int p_level, Mood p_mood)
    {
        WinUpTo(FirstStageWith(p_level));
        ChangeAccount(
            [&](Value& p_account)
            {
                p_account.Set("camps", Camps(p_account, p_level, p_mood));
                p_account.Set("storages", Yards(p_account, "storage", p_level, p_mood));
                p_account.Set("mines", Yards(p_account, "mine", p_level, p_mood));
                Value user = p_account["user"], money = p_account["money"];
                user.Set("tutorial_completed", Value::List{"account_creation", "forge"});
                for (const auto& [currency, storage] : m_game.m_storages.Members())
                    money.Set(currency, Server::GameData::Level(storage, p_level)["m_storageCapacity"]);
                if (p_mood == Mood::Busy)
                    Train(p_account, p_level);
            });
        ComeBack();
    }

    const Server::GameData m_game{"assets/data"};

private:
    /// The end of an upgrade that takes p_seconds and began a second ago.
    Value EndOf(const Value& p_seconds) const { return static_cast<std::int64_t>(ServerDate()) + p_seconds.AsLong() - 1; }

    /// The player's next stage once buildings may reach this level.
    int FirstStageWith(int p_level) const
    {
        const int lock = Server::GameData::Level(m_game.m_mines["Freemium1"], p_level)["m_minMasterLockLevel"].AsInt();
        const auto& stages = m_game.m_campaign.Items();
        const auto boss = std::ranges::find(stages, lock, [](const Value& p_each) { return p_each["m_masterlockLevel"].AsInt(); });
        return lock == 0 || boss == stages.end() ? m_stage : static_cast<int>(boss - stages.begin()) + 1;
    }
    void WinUpTo(int p_stage)
    {
        Player player(m_server->Address());
        player.m_token = Quorvel::RequestManager::Instance().Token();
        for (; m_stage < p_stage; ++m_stage)
            ASSERT_TRUE(CampaignWins::Win(player, m_game, m_stage));
    }

    Value Camps(const Value& p_account, int p_level, Mood p_mood) const
    {
        const auto& unlocked = p_account["user"]["unlocked"]["units"].Items();
        Value camps = Value::NewList();
        for (const auto& [name, camp] : m_game.m_camps.Members())
            if (std::ranges::count(unlocked, camp["m_unit"]) > 0)
                camps.Add(Value::Of({{"name_key", name}, {"level", p_level}, {"next_level_at", {}}}));
        if (p_mood == Mood::Busy)
            camps.AsList()->pop_back();
        return camps;
    }
    /// The camp's mines or storages. A busy camp may lack some, and upgrades its treasury.
    Value Yards(const Value& p_account, const std::string& p_kind, int p_level, Mood p_mood) const
    {
        const auto& unlocked = p_account["user"]["unlocked"]["buildings"].Items();
        Value yards = Value::NewList();
        for (const int currency : {1, 2, 3})
        {
            const auto count = [&](const std::string& p_what)
            { return std::ranges::count(unlocked, Value(fmt::format("{}.freemium{}", p_what, currency))); };
            const auto built = std::min(count(p_kind), count("mine")) - (p_mood == Mood::Busy && count(p_kind) > 1);
            for (int i = 0; i < built; ++i)
                yards.Add(Value::Of({{"resource_type", fmt::format("Freemium{}", currency)},
                                     {"index", i},
                                     {"level", p_level},
                                     {"next_level_at", {}},
                                     {"last_harvest_at", 1}}));
        }
        if (p_mood == Mood::Busy && p_kind == "storage")
        {
            Value treasury = yards[0];
            const int next = std::max(p_level, 2);
            treasury.Set("level", next - 1);
            treasury.Set("next_level_at", EndOf(Server::GameData::Level(m_game.m_storages["Freemium1"], next)["m_upgrade"]["m_duration"]));
        }
        return yards;
    }
    /// Starts the training of a hero, and empties the camps, which train new soldiers.
    void Train(const Value& p_account, int p_level) const
    {
        const Value hero = p_account["heroes"][0];
        const std::string lesson = fmt::format("strength_{}", std::max(p_level, 3));
        for (const Value& record : m_game.m_units[hero["name_key"].AsText()]["m_evolutions"].Items())
            if (record["m_name"].AsText() == lesson)
                hero["evolutions"].AsList()->push_back(
                    Value::Of({{"name_key", lesson}, {"completed_at", EndOf(record["m_upgrade"]["m_duration"])}}));
        for (Value troop : p_account["troops"].Items())
        {
            troop.Set("quantity", 0);
            troop.Set("new_unit_at", EndOf(20));
        }
    }

    int m_stage = 2; ///< index of the next stage of the campaign
};
