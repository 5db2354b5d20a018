#pragma once
// The ring under a unit of the selected squad, and the area where a finger finds it.
#include "engine/object/Component.h"

class Renderer;
class SphereCollider;
class Unit;

class UnitSelection : public Component
{
public:
    Ref<SceneObject> m_selectableTransform; ///< carries the collider
    Ref<SphereCollider> m_selectableCollider;
    Ref<SceneObject> m_selection; ///< the ring
    Ref<Renderer> m_selectionRenderer;
    Ref<Unit> m_unit;

    void Init();
    void UpdateSelectableArea();
    /// The ring blinks.
    void Animate(bool p_animate);

private:
    bool _animate = false;

    BOOST_DESCRIBE_CLASS(UnitSelection, (Component), (m_selectableTransform, m_selectableCollider, m_selection, m_selectionRenderer), (),
                         ())
};
