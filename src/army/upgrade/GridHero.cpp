/*
 * Creates one cell for each hero in Start and from then on only refills those cells, so the choice
 * and order of heroes are settled at Start. A Refresh that comes earlier finds no cells and does
 * nothing. Training events and re-enabling the object run the same refill, which passes the hero
 * to whichever display components the cell template has.
 */
#include "army/upgrade/GridHero.h"

#include "army/Roster.h"
#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitStockDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/HeroChoice.h"
#include "army/upgrade/HeroUpgrade.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "session/SessionState.h"

void GridHero::Start()
{
    NotificationSystem::Subscribe(this);
    const auto squad = EditSquadSystem::SquadEdited();
    OptionalParts::Draw(m_selectedHero, squad && squad->m_hero ? squad->m_hero->ImageFull() : nullptr);
    if (m_grid && m_cellHero)
        for (const auto& hero : Heroes())
            _cells.push_back({&Instantiate(*m_cellHero, m_grid.Get()), hero});
    Refresh();
}

std::vector<std::shared_ptr<UnitData>> GridHero::Heroes() const
{
    std::vector<std::shared_ptr<UnitData>> heroes = m_unorderedHeroes ? Session::AllUnits() : Session::OrderedHeroes();
    // Heroes that are announced but not yet released stay in the list, since only availability No
    // drops them. Ownership counts only in the ordered list.
    std::erase_if(heroes,
                  [this](const auto& p_unit)
                  {
                      return !p_unit->m_isHero || p_unit->m_availability == UnitData::Availability::No ||
                             (!m_unorderedHeroes && m_hideHeroesNotOwned && !Roster::GetStock(p_unit));
                  });
    return heroes;
}

void GridHero::Refresh()
{
    for (const Cell& cell : _cells)
        if (cell.m_object)
            UpdateCellDisplay(*cell.m_object, cell.m_hero);
}

void GridHero::UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitData>& p_hero)
{
    if (auto* const card = p_cell.GetComponent<UnitDataDisplay>())
        card->SetUnitData(p_hero, true, false);
    const auto squad = EditSquadSystem::SquadEdited();
    if (auto* const stock = p_cell.GetComponent<UnitStockDisplay>())
        stock->SetUnitData(p_hero, Session::State() == UserState::EditingPassive || !EditSquadSystem::EditMode());
    // The test of p_hero matters: without it, a cell with no hero would count as chosen in a squad
    // with no hero.
    if (auto* const choice = p_cell.GetComponent<HeroChoice>())
        choice->Init(p_hero, *this, p_hero && squad && squad->m_hero == p_hero);
    if (auto* const upgrade = p_cell.GetComponent<HeroUpgrade>())
        upgrade->Init(p_hero);
}
