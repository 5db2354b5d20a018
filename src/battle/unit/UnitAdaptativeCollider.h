#pragma once
// Makes units easier to hit with a finger: the fewer there are together and the farther away the camera is, the larger the
// ball around each.
#include "engine/object/Component.h"

class SphereCollider;
class Unit;

class UnitAdaptativeCollider : public Component
{
public:
    /// Takes the collider from the model.
    void Init(const std::shared_ptr<Unit>& p_unit, SceneObject* p_model);
    /// For attacks: the size depends on the camera and on the group.
    void AdaptColliderActive();
    /// For everything else: the size depends only on the group.
    void AdaptColliderGroup();

private:
    /// How much larger the ball is in a small group, as a factor; 0 without a group.
    float GroupFactor() const;

    Ref<SphereCollider> _sphere;
    float _base = 0;
    Ref<Unit> _unit;

    BOOST_DESCRIBE_CLASS(UnitAdaptativeCollider, (Component), (AdaptColliderActive, AdaptColliderGroup), (), ())
};
