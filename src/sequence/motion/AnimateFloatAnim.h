#pragma once
// Takes one decimal of an animation's state machine to another value, little by little. One for each of its decimals, beside
// the Animator; it removes itself when the value is reached.
#include "engine/object/Component.h"

#include <string>

class Animator;

class AnimateFloatAnim : public Component
{
public:
    std::string m_floatName;

    /// From what it is now, in so many seconds. A blend that runs for the same decimal turns to the new value.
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
