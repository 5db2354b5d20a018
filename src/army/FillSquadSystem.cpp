#include "army/FillSquadSystem.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "base/Camp.h"
#include "battle/deployment/DeploymentSystem.h"
#include "core/storage/PathManager.h"
#include "engine/object/World.h"
#include "plan/Zerkavon.h"
#include "session/SessionState.h"
#include "session/User.h"

#include <ranges>

namespace
{
/// Calls p_visit with the level and stock of each camp that has both, and how many of its troops the attack army can have.
template <class Visit>
void ForEachCamp(Visit p_visit)
{
    const User& user = *Session::UserCurrent();
    if (!user.HasActiveArmy())
        return;
    for (const auto& camp : user.m_camps)
    {
        const auto stock = camp->Stock();
        const auto record = camp->EvolutionCurrent();
        if (stock && record)
            p_visit(*record, *stock, std::min(user.ActiveArmy()->MaxNumberOfUnit(stock->UnitData()), record->m_maxPopulation));
    }
}
} // namespace

void FillSquadSystem::Awake()
{
    // Keeps only one when the first scene is loaded again.
    if (_instance)
        return Destroy(this);
    _instance = this;
    World::Current().KeepAcrossScenes(Owner());
}

void FillSquadSystem::Start()
{
    StartRoutine(KeepFilled());
}

Routine FillSquadSystem::KeepFilled()
{
    while (!PathManager::IsInitialized())
        co_await EndOfFrame();
    for (;;)
    {
        // In a replay, leadership is that of the replay's heroes: filling by it would take troops out of the player's squads.
        if (!HasAny(Session::State(), UserState::PlayingActive | UserState::WatchingReplay))
            FillAll();
        co_await Seconds(2);
    }
}

void FillSquadSystem::FillAll()
{
    const auto user = Session::UserCurrent();
    if (Session::State() != UserState::EditingActive || DeploymentSystem::Init())
        FillArmy(user->ActiveArmy());
    for (const auto& set : std::vector(user->m_plans))
        for (const auto& plan : std::vector(set->m_plans))
            FillArmy(plan);
}

void FillSquadSystem::FillActiveArmy()
{
    if (_instance)
        FillArmy(Session::UserCurrent()->ActiveArmy());
}

void FillSquadSystem::FillArmy(const std::shared_ptr<Army>& p_army)
{
    if (!p_army)
        return;
    const bool onScreen = (p_army == Session::UserCurrent()->ActiveArmy() && Session::State() == UserState::EditingActive) ||
                          (p_army == Session::PlanEdited() && Session::State() == UserState::EditingPassive);
    RemoveFallen(p_army);
    const auto squads = p_army->m_squads;
    for (const auto& squad : squads)
        if (const auto type = squad->UnitType())
        {
            // Older games have saved squads with troops that their hero can't lead.
            const auto troop = squad->TroopForHero();
            squad->Fill(troop ? troop : type, p_army, onScreen);
        }
}

void FillSquadSystem::RemoveFallen(const std::shared_ptr<Army>& p_army)
{
    const auto squads = p_army->m_squads;
    // The first squads get new troops first, so the last squads lose theirs first.
    for (const auto& squad : squads | std::views::reverse)
        if (const auto type = squad->UnitType(); type && Squad::FreeUnits(type, p_army) < 0)
            squad->Fill(type, p_army, false);
}

double FillSquadSystem::GetTimeToRefillSquads(std::shared_ptr<UnitData>& p_unit)
{
    float longest = 0;
    p_unit = nullptr;
    ForEachCamp(
        [&](const CampEvolution& p_camp, const UnitStock& p_stock, int p_need)
        {
            const float rate = static_cast<float>(p_camp.m_productionRate);
            float done = rate * static_cast<float>(std::min(p_stock.Number(), p_need));
            if (p_stock.UnitInProduction() && p_stock.Number() < p_need)
                done += static_cast<float>(p_camp.m_productionRate - p_stock.TrainingTimeLeft());
            const float missing = rate * static_cast<float>(p_need) - done;
            if (missing > longest)
            {
                longest = missing;
                p_unit = p_stock.UnitData();
            }
        });
    return longest;
}

std::vector<std::pair<std::shared_ptr<UnitData>, int>> FillSquadSystem::GetMissingTroopsInActiveArmy()
{
    std::vector<std::pair<std::shared_ptr<UnitData>, int>> missing;
    ForEachCamp(
        [&](const CampEvolution&, const UnitStock& p_stock, int p_need)
        {
            if (p_need > 0 && p_stock.Number() < p_need)
                missing.emplace_back(p_stock.UnitData(), p_need - p_stock.Number());
        });
    return missing;
}
