#pragma once
// Blends one float of an animator's state machine to another value. Each blended float has a component of its own beside the Animator,
// which removes itself when the value is reached.
#include "engine/object/Component.h"

#include <string>

class Animator;

class AnimateFloatAnim : public Component
{
public:
    std::string m_floatName;

    /// Blends the float from its present value to p_value in p_time seconds. Replaces a running blend of the same float.
    static void Blend(Animator& p_animator, const std::string& p_floatName, float p_value, float p_time);

    void Update() override;

private:
    Ref<Animator> _animator;
    float _time = 0;
    float _value = 0;
    float _currentTime = 0;
    float _originValue = 0;

    BOOST_DESCRIBE_CLASS(AnimateFloatAnim, (Component), (m_floatName), (), ())
};
