/*
 * Holds the stock of troops and heroes in one list and works out how many of a unit are owned,
 * free or allowed. The attack army is counted against stock. Defence plans count troops against
 * the camp's maximum population, and heroes against stock. HasUnit brings these numbers together
 * with the squad being edited. The static methods go through the session's current user, so they
 * need one.
 */
#include "army/Roster.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
#include "army/editor/EditSquadSystem.h"
#include "base/Camp.h"
#include "session/SessionState.h"
#include "session/User.h"
#include "world/Map.h"

// Compares pointers, not name keys: another UnitData object with the same key is not found.
std::shared_ptr<UnitStock> Roster::FindStock(const std::shared_ptr<UnitData>& p_unit) const
{
    const auto found = std::ranges::find(_stocks, p_unit, [](const auto& p_stock) -> auto& { return p_stock->UnitData(); });
    return found == _stocks.end() ? nullptr : *found;
}

std::shared_ptr<UnitStock> Roster::GetStock(const std::shared_ptr<UnitData>& p_unit)
{
    return Session::UserCurrent()->UnitRoster()->FindStock(p_unit);
}

void Roster::SetStock(const std::shared_ptr<UnitData>& p_unit, int p_quantity, int p_nextAt)
{
    RemoveStock(p_unit);
    _stocks.push_back(std::make_shared<UnitStock>(p_unit, p_quantity, p_nextAt));
}

void Roster::RemoveStock(const std::shared_ptr<UnitData>& p_unit)
{
    std::erase(_stocks, GetStock(p_unit));
}

// A hero already in stock only gets a higher count. The starting evolution is given just once,
// with the first copy, so the progress of a known hero isn't parsed over.
void Roster::AddHero(const std::shared_ptr<UnitData>& p_hero)
{
    if (const auto stock = Roster::GetStock(p_hero))
        return stock->SetNumber(stock->Number() + 1);
    Session::UserCurrent()->UnitRoster()->SetStock(p_hero, 1, -1);
    Value evolutions = Value::NewList();
    evolutions.Add(Value::Of({{"name_key", "leadership_peasant_1"}, {"completed_at", 0}}));
    UnitEvolutionsContainer::ParseUnitEvolutions(p_hero, evolutions);
}

// Does nothing for a unit without a stock entry; it never creates one.
void Roster::RefillStock(const std::shared_ptr<UnitData>& p_unit, int p_quantity)
{
    if (const auto stock = GetStock(p_unit))
        stock->SetNumber(stock->Number() + p_quantity);
}

void Roster::ClearTroops()
{
    std::erase_if(_stocks, [](const auto& p_stock) { return !p_stock->UnitData()->m_isHero; });
}
void Roster::ClearHeroes()
{
    std::erase_if(_stocks, [](const auto& p_stock) { return p_stock->UnitData()->m_isHero; });
}

// Without a map, the attack army's units are taken off the stock: 10 in stock and 4 in the army
// leave 6. With a map, a troop counts by its camp: a population of 30 and 12 in the selected plan
// leave 18, whatever the stock is.
int Roster::NumberOfUnit(const std::shared_ptr<UnitData>& p_unit, bool p_availableOnly, const std::shared_ptr<Map>& p_map) const
{
    const auto stock = FindStock(p_unit);
    const auto& user = *Session::UserCurrent();
    if (!p_map)
    {
        if (!stock)
            return 0;
        return stock->Number() - (p_availableOnly ? user.ActiveArmy()->NumberOfUnit(p_unit->m_nameKey) : 0);
    }
    const int owned = !p_unit->m_isHero ? CampPopulation(p_unit) : stock ? stock->Number() : 0;
    const auto plan = p_availableOnly ? User::GetPlan(p_map->m_nameKey, user.IndexPlanSelected()) : nullptr;
    return owned - (plan ? plan->NumberOfUnit(p_unit->m_nameKey) : 0);
}

int Roster::AvailableHeroes(const std::shared_ptr<Map>& p_map) const
{
    int number = 0;
    for (const auto& stock : _stocks)
        if (stock->UnitData()->m_isHero)
            number += NumberOfUnit(stock->UnitData(), true, p_map);
    return number;
}

// Sorts a copy, highest level first, so the roster's own order stays. Heroes of equal level keep
// that order among themselves.
std::vector<std::shared_ptr<UnitStock>> Roster::Heroes() const
{
    auto heroes = _stocks;
    std::erase_if(heroes, [](const auto& p_stock) { return !p_stock->UnitData()->m_isHero; });
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const auto& p_stock) { return UnitEvolutionsContainer::GetUnitLevel(p_stock->UnitData()); });
    return heroes;
}

// A camp without a current evolution is passed over, so its troop counts as having no camp and a
// population of 0.
std::shared_ptr<Camp> Roster::CampOf(const std::shared_ptr<UnitData>& p_unit)
{
    for (const auto& camp : Session::UserCurrent()->m_camps)
        if (camp->Data() && camp->Data()->m_unit == p_unit && camp->EvolutionCurrent())
            return camp;
    return nullptr;
}

int Roster::CampPopulation(const std::shared_ptr<UnitData>& p_unit)
{
    const auto camp = CampOf(p_unit);
    return camp ? camp->EvolutionCurrent()->m_maxPopulation : 0;
}

// Heroes already placed in squads are included, because p_availableOnly is false.
int Roster::MaxUnitPopulation(const std::shared_ptr<UnitData>& p_unit)
{
    if (!p_unit->m_isHero)
        return CampPopulation(p_unit);
    const auto army = Session::UserArmy();
    return Session::UserCurrent()->UnitRoster()->NumberOfUnit(p_unit, false, army ? army->m_map : nullptr);
}

// Returns the reasons against using the unit, combined as flags; None means there are none.
RosterError Roster::HasUnit(const std::shared_ptr<UnitData>& p_unit)
{
    RosterError errors = RosterError::None;
    const int population = MaxUnitPopulation(p_unit);
    const auto& army = Session::State() == UserState::EditingPassive && Session::PlanEdited() ? Session::PlanEdited()
                                                                                              : Session::UserCurrent()->ActiveArmy();
    // A population of 0 is left to the checks below; otherwise an army needing 0 would count as
    // having used all. With a population of 20, an army with room for 20 sets the flag.
    if (population >= 1 && army->MaxNumberOfUnit(p_unit) >= population)
        errors = errors | RosterError::AllUnitsUsed;
    // Heroes have no camp, so they leave before the camp and squad checks.
    if (p_unit->m_isHero)
        return population == 0 ? errors | RosterError::NoUnit : errors;

    if (!CampOf(p_unit))
        return errors | RosterError::NoCamp;
    // These two checks apply only while a squad is being edited, and both can add their flag to
    // AllUnitsUsed.
    if (const auto squad = EditSquadSystem::SquadEdited())
    {
        if (squad->IsCampTooSmall(p_unit, false))
            errors = errors | RosterError::CampTooSmall;
        if (squad->m_hero && Squad::MaxNumberOfUnit(squad->m_hero, p_unit) == 0)
            errors = errors | RosterError::CannotTakeUnit;
    }
    return errors;
}
