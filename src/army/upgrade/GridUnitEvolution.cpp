#include "army/upgrade/GridUnitEvolution.h"

#include "army/UnitData.h"
#include "army/UnitEvolutionsContainer.h"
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

void GridUnitEvolution::Refresh()
{
    if (!_unitData)
        return;
    const auto lines = UnitEvolutionsContainer::GetUnitEvolutions(_unitData, m_sortType, false);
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
}
