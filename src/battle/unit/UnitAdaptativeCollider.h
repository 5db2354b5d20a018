#pragma once
// Makes units easier to hit with a finger, by a ball around each. It is larger in a small group and, in attacks, when the camera is far
// away.
#include "engine/object/Component.h"

class SphereCollider;
class Unit;

class UnitAdaptativeCollider : public Component
{
public:
    /// Takes the collider from the model, and adapts its size now and every second.
    void Init(const std::shared_ptr<Unit>& p_unit, SceneObject* p_model);
    /// Sets the size for attacks, by camera and group.
    void AdaptColliderActive();
    /// Sets the size for everything else, by the group alone.
    void AdaptColliderGroup();

private:
    /// How much larger the ball is in a small group, as a factor; 0 without a group or a collider.
    float GroupFactor() const;

    Ref<SphereCollider> _sphere;
    float _base = 0;
    Ref<Unit> _unit;

    BOOST_DESCRIBE_CLASS(UnitAdaptativeCollider, (Component), (AdaptColliderActive, AdaptColliderGroup), (), ())
};
