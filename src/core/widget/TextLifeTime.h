#pragma once
// A text that floats up, changes its colour and disappears, such as "Fighting!" over a group. Starts each time its object is enabled.
#include "engine/animation/AnimationCurve.h"
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>

/// What happens to the object at the end.
enum class LifeEnd
{
    destroy = 0,
    disable = 1, ///< it can be enabled again
    none = 2
};
BOOST_DESCRIBE_ENUM(LifeEnd, destroy, disable, none)
void EndLife(SceneObject& p_object, LifeEnd p_end);

class TextLifeTime : public Component
{
public:
    float m_lifetime = 1;         ///< seconds
    AnimationCurve m_yPos;        ///< height above the start, over the lifetime (0 to 1)
    Gradient m_textColor;         ///< over the lifetime (0 to 1)
    Ref<SceneObject> m_transform; ///< object with the Text; it moves, and at the end goes to its parent's position
    LifeEnd lifeEnd = LifeEnd::destroy;

    void OnEnable() override;

private:
    Routine Live();

    BOOST_DESCRIBE_CLASS(TextLifeTime, (Component), (m_lifetime, m_yPos, m_textColor, m_transform, lifeEnd), (), ())
};
