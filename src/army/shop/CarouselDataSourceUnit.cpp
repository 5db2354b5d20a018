/*
 * Fills a carousel with either the heroes or the other troops, as m_hero says, leaving out those
 * that aren't available. Existing cells are reused in order before any are added or removed.
 */
#include "army/shop/CarouselDataSourceUnit.h"

#include "army/card/UnitDataDisplay.h"
#include "army/shop/BuyHeroCell.h"
#include "core/list/Carousel.h"
#include "session/SessionState.h"

void CarouselDataSourceUnit::UpdateCarouselData(Carousel& p_carousel)
{
    // A copy, so the filter below leaves the session's list alone.
    auto units = Session::AllUnits();
    std::erase_if(units, [this](const auto& p_unit)
                  { return p_unit->m_isHero != m_hero || p_unit->m_availability == UnitData::Availability::No; });
    // Both loops share this position. With 3 cells and 5 units, the first loop fills 3 and the
    // second adds 2; with 5 cells and 3 units, the last 2 cells are removed.
    auto unit = units.begin();
    for (const Ref<SceneObject>& cell : std::vector(p_carousel.Cells())) // a copy: removing one changes the list
        if (unit != units.end())
            UpdateCellDisplay(*cell, *unit++);
        else
            p_carousel.RemoveCell(*cell);
    for (; unit != units.end(); ++unit)
        UpdateCellDisplay(p_carousel.AddCell(), *unit);
}

void CarouselDataSourceUnit::UpdateCellDisplay(const SceneObject& p_cell, const std::shared_ptr<UnitData>& p_unit)
{
    // A cell may have either component or both; each one present gets the unit.
    if (auto* const card = p_cell.GetComponent<UnitDataDisplay>())
        card->SetUnitData(p_unit, true, false);
    if (auto* const cell = p_cell.GetComponent<BuyHeroCell>())
        cell->SetUnitData(p_unit);
}
