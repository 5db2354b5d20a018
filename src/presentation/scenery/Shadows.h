#pragma once
// Shadows that are pictures on the ground, for what casts none by itself.
// Kept for content: no scene, template or code uses them yet.
#include "engine/object/Component.h"

/// Lies under a unit's chest, and stretches while that rises or sinks.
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

/// Steps a little aside from its parent, and is drawn over the shadows of what stands lower.
class PositionShadow : public Component
{
public:
    void Awake() override;

    BOOST_DESCRIBE_CLASS(PositionShadow, (Component), (), (), ())
};
