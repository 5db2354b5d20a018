#pragma once
// A hero that the player can choose for the squad in the editor. In the camp, an existing squad can also take the hero of another squad:
// the two heroes change places.
#include "engine/object/Component.h"

#include <memory>

class GridHero;
class Squad;
class UnitData;

class HeroChoice : public Component
{
public:
    Ref<SceneObject> m_tutoArrow; ///< optional
    Ref<SceneObject> m_selected;

    void Init(const std::shared_ptr<UnitData>& p_hero, GridHero& p_grid, bool p_selected);
    /// Called by a tap.
    void Choose();

private:
    void Lead(Squad& p_squad);
    bool MayChoose(const Squad* p_squad) const;

    std::shared_ptr<UnitData> _unit;
    Ref<GridHero> _grid;

    BOOST_DESCRIBE_CLASS(HeroChoice, (Component), (m_tutoArrow, m_selected, Choose), (), ())
};
