#pragma once
// Shows a unit that is far away as a flat picture, or as itself. Optional: only scenes that call it need it.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

#include <vector>

class SpriteRenderer;
class Unit;

class UnitLOD : public Component
{
public:
    Ref<Unit> m_unit;

    /// Finds the picture and the bodies below.
    void Init();
    /// Needs both. A unit that is a picture doesn't move its limbs.
    void SetLOD(bool p_isDummy);

private:
    Ref<SpriteRenderer> _unitDummy;
    std::vector<Ref<SceneObject>> _unitRendererObjs;

    BOOST_DESCRIBE_CLASS(UnitLOD, (Component), (Init, SetLOD), (), ())
};
