/*
 * Makes a fixed pool of m_maxCells cells in Awake and hands them the lines of the virtual
 * GetEvolutions in order on each Refresh. Spare cells are switched off, and surplus lines are not
 * shown: with 4 cells and 6 lines, the last 2 are left out.
 */
#include "army/upgrade/GridUnitEvolution.h"

#include "army/UnitData.h"
#include "army/card/UnitDataDisplay.h"
#include "army/upgrade/UnitEvolutionDisplay.h"
#include "core/list/CellSelectionDisplay.h"
#include "engine/object/World.h"

void GridUnitEvolution::Awake()
{
    if (m_grid && m_cellUnitEvolution)
        for (int index = 0; index < m_maxCells; ++index)
            _cells.emplace_back(&Instantiate(*m_cellUnitEvolution, m_grid.Get()));
}

void GridUnitEvolution::SetUnitData(const std::shared_ptr<UnitData>& p_unit)
{
    _unitData = p_unit;
    Refresh();
}

GridUnitEvolution::Lines GridUnitEvolution::GetEvolutions() const
{
    // Without a unit the list is empty, which makes Refresh switch off the whole pool.
    return _unitData ? UnitEvolutionsContainer::GetUnitEvolutions(_unitData, m_sortType, false) : Lines();
}

void GridUnitEvolution::Refresh()
{
    const Lines lines = GetEvolutions();
    for (std::size_t index = 0; index < _cells.size(); ++index)
        if (_cells[index])
            UpdateCellDisplay(*_cells[index], index < lines.size() ? lines[index] : nullptr);
}

void GridUnitEvolution::UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitEvolution>& p_line) const
{
    p_cell.SetActive(p_line != nullptr);
    if (auto* const selection = p_cell.GetComponent<CellSelectionDisplay>())
    {
        selection->m_showSelection = m_showSelection;
        selection->m_object = p_line;
        selection->m_cellIdentifier = m_cellIdentifier;
    }
    if (auto* const display = p_cell.GetComponent<UnitEvolutionDisplay>())
        display->SetUnitEvolution(p_line);
    // The selection and the line display also receive a null line, which clears the old one. The
    // card is skipped then, because its unit is read from the line.
    if (auto* const card = p_cell.GetComponent<UnitDataDisplay>(); card && p_line)
        card->SetUnitData(p_line->UnitData(), true, true);
}
