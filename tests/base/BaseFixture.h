#pragma once
// The player of ArmyFixture with a mine and two storages of Freemium1, on a clock that tests move.
//
// Every kind of building has the levels 1 to 3; a level takes 60 seconds. The mine makes 100, 200, 400 an hour and holds 500.
#include "army/ArmyFixture.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "base/TimerBuildingSystem.h"

class BaseFixture : public ArmyFixture
{
public:
    BaseFixture()
    {
        m_data->m_minesData = {MakeData<MineData>(
            [](MineEvolution& p_level, int p_number)
            {
                p_level.m_productionRate = 50.0f * static_cast<float>(1 << p_number);
                p_level.m_storageLocal = 500;
            })};
        m_data->m_storagesData = {
            MakeData<StorageData>([](StorageEvolution& p_level, int p_number) { p_level.m_storageCapacity = 1000 * p_number; })};
        for (const auto& camp : m_data->m_campDataBase->m_unitCamps)
            for (const int level : {2, 3})
            {
                camp->m_evolutions.push_back(std::make_shared<CampEvolution>(*camp->m_evolutions.front()));
                camp->m_evolutions.back()->m_upgrade.m_level = level;
                camp->m_evolutions.back()->m_upgrade.m_duration = 60;
            }
        m_user->m_camps = {std::make_shared<Camp>("camp.peasant", 1, -1), std::make_shared<Camp>("camp.archer", 1, -1)};
        m_user->m_mines = {std::make_shared<Mine>(CurrencyType::Freemium1, 0, 1, -1, kNow, "")};
        m_user->m_storages = {std::make_shared<Storage>(CurrencyType::Freemium1, 0, 1, -1),
                              std::make_shared<Storage>(CurrencyType::Freemium1, 1, 1, -1)};
        m_user->Bank().Set(CurrencyType::Freemium1, 0, false);
        m_user->Bank().Set(CurrencyType::Premium, 100, false);
        SceneObject::Create("Timer").AddComponent<TimerBuildingSystem>();
    }

    template <class Data>
    static std::shared_ptr<Data> MakeData(auto p_fill)
    {
        auto data = std::make_shared<Data>();
        for (const int number : {1, 2, 3})
        {
            auto level = std::make_shared<typename BuildingOf<Data>::Evolution>();
            level->m_upgrade.m_level = number;
            level->m_upgrade.m_duration = 60;
            p_fill(*level, number);
            data->m_evolutions.push_back(level);
        }
        return data;
    }

    /// Runs one fixed step, this many seconds after the start of the test.
    void StepAt(int p_seconds)
    {
        m_world.GetClock().SetDeviceDate(kNow + p_seconds);
        m_world.Frame(m_world.GetClock().FixedStep());
    }
    static int LevelOf(const Building& p_building) { return p_building.EvolutionCurrent()->m_upgrade.m_level; }

    /// The sent requests, as JSON.
    std::vector<std::string> Sent() const
    {
        std::vector<std::string> sent;
        for (const auto& call : m_server.Calls())
            for (const Value& request : ReadJson(call.body).m_value["requests"].Items())
                sent.push_back(WriteJson(request));
        return sent;
    }
};
