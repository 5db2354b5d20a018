#pragma once
// A kind of troop that the player can give to the squad in the editor.
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class GridTroop;
class Squad;
class UnitData;

class TroopChoice : public Component
{
public:
    std::vector<Ref<SceneObject>> m_selectionObjects; ///< shown for the troop that the squad has
    Ref<SceneObject> m_tutoArrow;                     ///< may be absent

    void Init(const std::shared_ptr<UnitData>& p_troop, GridTroop& p_grid, bool p_selected);
    /// Bound to the tap.
    void Choose();

private:
    bool MayChoose() const;
    void Follow(Squad& p_squad);

    std::shared_ptr<UnitData> _unit;
    Ref<GridTroop> _grid;

    BOOST_DESCRIBE_CLASS(TroopChoice, (Component), (m_selectionObjects, m_tutoArrow, Choose), (), ())
};
