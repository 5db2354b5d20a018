/*
 * Drives upgrades and trainings from the fixed step. Each step first updates the buildings and
 * notes which one is still upgrading, then the unit evolutions, and last the squads' training
 * times, which read the state of the camps just updated. The result is left in m_buildingUpgrading
 * and in the squads for others to read.
 */
#include "base/TimerBuildingSystem.h"

#include "army/Army.h"
#include "army/UnitEvolutionsContainer.h"
#include "base/Camp.h"
#include "base/Mine.h"
#include "base/Storage.h"
#include "core/storage/PathManager.h"
#include "engine/object/World.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <ranges>

namespace
{
/// Loops by index, because handlers of a finished upgrade may change the list.
template <class T>
void UpdateAll(const std::vector<std::shared_ptr<T>>& p_buildings)
{
    for (std::size_t i = 0; i < p_buildings.size(); ++i)
    {
        // Holds its own reference, so the building outlives a handler that removes it from the
        // list.
        const std::shared_ptr<Building> building = p_buildings[i];
        building->UpdateTime();
        // Asked after UpdateTime, so an upgrade that ends in this step no longer counts as
        // running.
        if (building->InConstruction())
            TimerBuildingSystem::m_buildingUpgrading = building;
    }
}
} // namespace

void TimerBuildingSystem::Awake()
{
    World::Current().KeepAcrossScenes(Owner());
}

void TimerBuildingSystem::FixedUpdate()
{
    if (!PathManager::IsInitialized())
        return;
    // Cleared first, or a finished upgrade would stay set, since the loops only ever set it.
    m_buildingUpgrading = nullptr;
    const auto user = Session::UserCurrent();
    UpdateAll(user->m_camps);
    UpdateAll(user->m_storages);
    UpdateAll(user->m_mines);
    UnitEvolutionsContainer::UpdateTime();
    UpdateSquadTimes();
}

void TimerBuildingSystem::UpdateSquadTimes()
{
    const User& user = *Session::UserCurrent();
    // The order decides who gets troops first, so sorting must come before the times are computed.
    user.ActiveArmy()->SortSquads();
    // If two camps train the same troops, the first one counts. It comes last, so that its times replace the other's.
    for (const auto& camp : user.m_camps | std::views::reverse)
        UpdateSquadTimes(*camp);
}

void TimerBuildingSystem::UpdateSquadTimes(const Camp& p_camp)
{
    const Army& army = *Session::UserCurrent()->ActiveArmy();
    const auto data = p_camp.Data();
    const auto level = p_camp.EvolutionCurrent();
    if (!data || !level)
        return;
    const auto& unit = data->m_unit;
    // Here the rate is the time for one unit, so multiplying it by a number of units gives a
    // duration.
    const auto rate = static_cast<float>(level->m_productionRate);
    const auto stock = p_camp.Stock();
    bool isTraining = stock && stock->UnitInProduction();
    int placed = 0;
    for (const auto& squad : army.m_squads)
        placed += static_cast<int>(std::ranges::count(squad->m_units, unit));
    // Places still free in the camp's population. Without a stock nothing can be added, and each
    // squad can reach no more than it has.
    int available = stock ? level->m_maxPopulation - placed : 0;
    double time = 0;
    double timeMax = 0;
    for (const auto& squad : army.m_squads)
    {
        if (squad->UnitType() != unit)
            continue;
        const int present = static_cast<int>(squad->m_units.size());
        // With 8 places free, a squad of 5 that may hold 10 reaches 10 and leaves 3. The next,
        // with 7 of 12, then reaches only 10.
        const int reachable = std::min(Squad::MaxNumberOfUnit(squad->m_hero, unit), available + present);
        available += present - reachable;
        squad->m_timeMax = rate * static_cast<float>(reachable);
        squad->m_time = rate * static_cast<float>(present);
        // The unit in training goes to the first squad that isn't full.
        if (isTraining && squad->m_time < squad->m_timeMax)
        {
            // Adds the part of the training already done: at 30 per unit with 12 left, 18 more.
            // The flag is cleared so that no second squad gets it too.
            squad->m_time += rate - stock->TrainingTimeLeft();
            isTraining = false;
        }
        // Running totals over the squads of this unit: times of 168 and 210 give 168 and 378.
        squad->m_timeCumulated = time += squad->m_time;
        squad->m_timeMaxCumulated = timeMax += squad->m_timeMax;
    }
}
