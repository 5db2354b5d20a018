/*
 * Finds or adds the component for a float, restarts it from the present value, and then writes the
 * mixed value each frame until the time is up.
 */
#include "sequence/motion/AnimateFloatAnim.h"

#include "engine/animation/Animator.h"
#include "engine/object/World.h"

#include <glm/common.hpp>

namespace
{
// Reuses a running blend, so that no two write the same float. One already marked as destroyed is
// passed over, since a blend restarted on it would vanish with it.
AnimateFloatAnim& BlendOf(SceneObject& p_object, const std::string& p_floatName)
{
    for (const auto& component : p_object.Components())
        if (auto* const blend = dynamic_cast<AnimateFloatAnim*>(component.get());
            blend && !blend->IsDestroyed() && blend->m_floatName == p_floatName)
            return *blend;
    return p_object.AddComponent<AnimateFloatAnim>();
}
} // namespace

void AnimateFloatAnim::Blend(Animator& p_animator, const std::string& p_floatName, float p_value, float p_time)
{
    AnimateFloatAnim& blend = BlendOf(p_animator.Owner(), p_floatName);
    blend.m_floatName = p_floatName;
    blend._animator = p_animator;
    blend._time = p_time;
    blend._value = p_value;
    blend._currentTime = 0;
    blend._originValue = p_animator.GetFloat(p_floatName);
}

void AnimateFloatAnim::Update()
{
    if (!_animator || m_floatName.empty())
        return;
    _currentTime += Clock::Current().DeltaTime();
    // From 0 to 10 in 2 s, the float is 2.5 after 0.5 s. A time of 0 skips this branch, and with
    // it the division.
    if (_currentTime < _time)
    {
        _animator->SetFloat(m_floatName, glm::mix(_originValue, _value, _currentTime / _time));
        return;
    }
    _animator->SetFloat(m_floatName, _value);
    Destroy(this);
}
