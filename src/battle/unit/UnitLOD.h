#pragma once
// Switches a unit between its model and a flat picture, which is enough when it is far away. Kept for content: no scene, template or code
// uses it yet.
#include "engine/object/Component.h"

#include <vector>

class SpriteRenderer;
class Unit;

class UnitLOD : public Component
{
public:
    Ref<Unit> m_unit;

    /// Finds the picture and the models among the children.
    void Init();
    /// Shows the picture (p_isDummy) or the models, if the unit has both. In any case p_isDummy stops the animator.
    void SetLOD(bool p_isDummy);

private:
    Ref<SpriteRenderer> _unitDummy;
    std::vector<Ref<SceneObject>> _unitRendererObjs;

    BOOST_DESCRIBE_CLASS(UnitLOD, (Component), (Init, SetLOD), (), ())
};
