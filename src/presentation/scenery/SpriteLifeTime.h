#pragma once
// Changes a picture's size over its life. Its colour changes, too, if it is a SpriteRenderer. Starts whenever the object is enabled.
#include "core/widget/TextLifeTime.h"

class SpriteLifeTime : public Component
{
public:
    float m_lifetime = 1; ///< seconds
    AnimationCurve m_scale;
    Gradient m_spriteColor;
    Ref<SceneObject> m_transform; ///< carries the picture
    LifeEnd lifeEnd = LifeEnd::destroy;

    void OnEnable() override;

private:
    Routine Live();

    BOOST_DESCRIBE_CLASS(SpriteLifeTime, (Component), (m_lifetime, m_scale, m_spriteColor, m_transform, lifeEnd), (), ())
};
