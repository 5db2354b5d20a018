#pragma once
// The cells of a unit's evolution lines, all or those of one kind. Lines that have only starter levels are left out.
#include "army/UnitEvolutionsContainer.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class UnitData;

class GridUnitEvolution : public Component
{
public:
    SortType m_sortType = SortType::All;
    bool m_showSelection = true;
    std::string m_cellIdentifier; ///< copied to the cells and into their selection events
    int m_maxCells = 0;
    std::shared_ptr<SceneObject> m_cellUnitEvolution;
    Ref<SceneObject> m_grid; ///< parent of the cells

    void Awake() override;
    void OnEnable() override { Refresh(); }

    void SetUnitData(const std::shared_ptr<UnitData>& p_unit);
    void Refresh();

protected:
    using Lines = UnitEvolutionsContainer::Lines;

    virtual Lines GetEvolutions() const;

private:
    void UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitEvolution>& p_line) const;

    std::shared_ptr<UnitData> _unitData;
    std::vector<Ref<SceneObject>> _cells;

    BOOST_DESCRIBE_CLASS(GridUnitEvolution, (Component),
                         (m_sortType, m_showSelection, m_cellIdentifier, m_maxCells, m_cellUnitEvolution, m_grid), (), ())
};
