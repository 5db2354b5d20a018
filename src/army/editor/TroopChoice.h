#pragma once
// A troop that the player can choose for the squad in the editor.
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
    Ref<SceneObject> m_tutoArrow;                     ///< optional

    void Init(const std::shared_ptr<UnitData>& p_troop, GridTroop& p_grid, bool p_selected);
    /// Called by a tap.
    void Choose();

private:
    bool MayChoose() const;
    void Follow(Squad& p_squad);

    std::shared_ptr<UnitData> _unit;
    Ref<GridTroop> _grid;

    BOOST_DESCRIBE_CLASS(TroopChoice, (Component), (m_selectionObjects, m_tutoArrow, Choose), (), ())
};
