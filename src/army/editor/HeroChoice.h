#pragma once
// A hero whom the player can give to the squad in the editor. In the camp an existing squad also gets one who leads another:
// the two heroes change places.
#include "engine/object/Component.h"

#include <memory>

class GridHero;
class Squad;
class UnitData;

class HeroChoice : public Component
{
public:
    Ref<SceneObject> m_tutoArrow; ///< may be absent
    Ref<SceneObject> m_selected;

    void Init(const std::shared_ptr<UnitData>& p_hero, GridHero& p_grid, bool p_selected);
    /// Bound to the tap.
    void Choose();

private:
    void Lead(Squad& p_squad);
    bool MayChoose(const Squad* p_squad) const;

    std::shared_ptr<UnitData> _unit;
    Ref<GridHero> _grid;

    BOOST_DESCRIBE_CLASS(HeroChoice, (Component), (m_tutoArrow, m_selected, Choose), (), ())
};
