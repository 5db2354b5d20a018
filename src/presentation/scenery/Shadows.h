#pragma once
// Shadows that are pictures on the ground, for objects that cast none. Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"

/// Lies under a unit's chest. Its length is 0 while the chest is at its height at rest, and grows as the chest rises or sinks.
class CharacterShadow : public Component
{
public:
    Ref<SceneObject> m_unitObject;

    void Start() override;
    void LateUpdate() override;

private:
    Ref<SceneObject> _chest;
    float _baseScale = 1;

    BOOST_DESCRIBE_CLASS(CharacterShadow, (Component), (m_unitObject), (), ())
};

/// Moves its object a little away from the parent, and draws it over the shadows of lower objects.
class PositionShadow : public Component
{
public:
    void Awake() override;

    BOOST_DESCRIBE_CLASS(PositionShadow, (Component), (), (), ())
};
