#pragma once
// Cells for the kinds of troops, below the hero of the squad in the editor.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class UnitData;
class UnitDataDisplay;
class UnitStockDisplay;

class GridTroop : public Component,
                  public Hears<GridTroop, HeroUpgradeEvent>
{
public:
    std::shared_ptr<SceneObject> m_cellTroop;
    Ref<SceneObject> m_grid;            ///< parent of the cells
    Ref<UnitDataDisplay> m_heroDisplay; ///< the squad's hero; optional
    Ref<UnitStockDisplay> m_heroStockDisplay;
    int m_maxCells = 10;
    bool m_editSquad = true; ///< also shows the hero of the squad in the editor; without a squad, the cells stay as they are

    void Awake() override;
    void HandleEvent(const HeroUpgradeEvent&) { Refresh(); } ///< a hero may have learnt to lead more troops, or another kind
    void OnEnable() override { Refresh(); }
    void Refresh();

private:
    void ShowHero();
    void UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitData>& p_troop);

    std::vector<Ref<SceneObject>> _cells;

    BOOST_DESCRIBE_CLASS(GridTroop, (Component), (m_cellTroop, m_grid, m_heroDisplay, m_heroStockDisplay, m_maxCells, m_editSquad), (), ())
};
