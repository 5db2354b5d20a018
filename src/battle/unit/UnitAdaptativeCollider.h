#pragma once
// Makes units easier to hit with a finger: the fewer there are together and the farther away the camera is, the larger the
// ball around each.
#include "engine/object/Component.h"

class SphereCollider;
class Unit;

class UnitAdaptativeCollider : public Component
{
public:
    /// The collider is that of the model.
    void Init(const std::shared_ptr<Unit>& p_unit, SceneObject* p_model);
    /// In an attack,
    void AdaptColliderActive();
    /// and everywhere else, where the camera doesn't count.
    void AdaptColliderGroup();

private:
    /// How much larger for so few units; 0 without a group.
    float GroupFactor() const;

    Ref<SphereCollider> _sphere;
    float _base = 0;
    Ref<Unit> _unit;

    BOOST_DESCRIBE_CLASS(UnitAdaptativeCollider, (Component), (AdaptColliderActive, AdaptColliderGroup), (), ())
};
