/*
 * Makes a fixed set of cells once and refills them from the list of troops. Refresh runs when the
 * grid is enabled and after a hero upgrade; it updates the hero first, then gives each cell a
 * troop or null. UpdateCellDisplay serves only the components that a cell has, so the template
 * m_cellTroop decides what is shown.
 */
#include "army/editor/GridTroop.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "army/card/TroopSquadSizeDisplay.h"
#include "army/card/UnitDataDisplay.h"
#include "army/card/UnitPopup.h"
#include "army/card/UnitStockDisplay.h"
#include "army/editor/EditSquadSystem.h"
#include "army/editor/TroopChoice.h"
#include "core/widget/OptionalParts.h"
#include "engine/object/World.h"
#include "session/SessionState.h"

void GridTroop::Awake()
{
    NotificationSystem::Subscribe(this);
    if (m_grid && m_cellTroop)
        for (int index = 0; index < m_maxCells; ++index)
            _cells.emplace_back(&Instantiate(*m_cellTroop, m_grid.Get()));
}

void GridTroop::Refresh()
{
    // Comes before the check for a squad, so without one the hero's card is still set to null. The
    // cells also need it first, as they read the hero from m_heroDisplay.
    if (m_editSquad)
        ShowHero();
    if (m_editSquad && !EditSquadSystem::SquadEdited())
        return;
    auto troops = Session::AllTroops();
    std::erase_if(troops, [](const auto& p_troop) { return p_troop->m_availability == UnitData::Availability::No; });
    // With 7 troops and 10 cells, cells 0 to 6 are filled and 7 to 9 are hidden. Troops beyond the
    // last cell aren't shown.
    for (std::size_t index = 0; index < _cells.size(); ++index)
        if (const auto cell = _cells[index].Lock())
        {
            cell->SetActive(index < troops.size());
            UpdateCellDisplay(*cell, index < troops.size() ? troops[index] : nullptr);
        }
}

void GridTroop::ShowHero()
{
    const auto squad = EditSquadSystem::SquadEdited();
    const auto hero = squad ? squad->m_hero : nullptr;
    if (m_heroDisplay)
        m_heroDisplay->SetUnitData(hero, true, false);
    if (m_heroStockDisplay)
        m_heroStockDisplay->SetUnitData(hero, true);
}

void GridTroop::UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitData>& p_troop)
{
    const auto squad = EditSquadSystem::SquadEdited();
    if (auto* const card = p_cell.GetComponent<UnitDataDisplay>())
        card->SetUnitData(p_troop, true, false);
    if (auto* const details = p_cell.GetComponent<UnitPopup>())
        OptionalParts::Show(details->m_button, p_troop != nullptr);
    if (auto* const stock = p_cell.GetComponent<UnitStockDisplay>())
        stock->SetUnitData(p_troop, true);
    // p_troop is tested first, because an empty cell would otherwise match a squad whose
    // UnitType() is still null.
    if (auto* const choice = p_cell.GetComponent<TroopChoice>())
        choice->Init(p_troop, *this, p_troop && squad && squad->UnitType() == p_troop);
    auto* const size = p_cell.GetComponent<TroopSquadSizeDisplay>();
    if (size && m_heroDisplay)
        size->SetUnitForHero(m_heroDisplay->m_unit, p_troop);
}
