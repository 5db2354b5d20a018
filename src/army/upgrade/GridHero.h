#pragma once
// The heroes in a grid, by default the player's own first.
#include "army/UnitEvolution.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class Image;
class UnitData;

class GridHero : public Component,
                 public Hears<GridHero, HeroUpgradeEvent>
{
public:
    std::shared_ptr<SceneObject> m_cellHero;
    Ref<SceneObject> m_grid;   ///< parent of the cells
    Ref<Image> m_selectedHero; ///< the hero of the squad in the editor; optional
    bool m_hideHeroesNotOwned = false;
    bool m_unorderedHeroes = false; ///< keeps the content's order, and ignores m_hideHeroesNotOwned

    void Start() override;
    /// A training started or ended.
    void HandleEvent(const HeroUpgradeEvent&) { Refresh(); }
    void OnEnable() override { Refresh(); }
    void Refresh();

private:
    std::vector<std::shared_ptr<UnitData>> Heroes() const;
    void UpdateCellDisplay(SceneObject& p_cell, const std::shared_ptr<UnitData>& p_hero);

    struct Cell
    {
        Ref<SceneObject> m_object;
        std::shared_ptr<UnitData> m_hero;
    };
    std::vector<Cell> _cells;

    BOOST_DESCRIBE_CLASS(GridHero, (Component), (m_cellHero, m_grid, m_selectedHero, m_hideHeroesNotOwned, m_unorderedHeroes), (), ())
};
