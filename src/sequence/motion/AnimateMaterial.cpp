/*
 * Counts the time since the start and has ActionSystemMaterial show the matching moment on the
 * target; both the normal and the forced end finish with the material swap.
 */
#include "sequence/motion/AnimateMaterial.h"

#include "engine/object/World.h"
#include "presentation/look/MaterialAnimation.h"

void AnimateMaterial::StartWith(const std::shared_ptr<MaterialAnimation>& p_animation, MaterialTarget p_target)
{
    m_animation = p_animation;
    _target = std::move(p_target);
    _currentTime = 0;
}

void AnimateMaterial::Update()
{
    if (!m_animation)
        return;
    _currentTime += Clock::Current().DeltaTime();
    if (_currentTime <= m_animation->m_time)
    {
        ActionSystemMaterial::AnimMaterial(_target, *m_animation, _currentTime);
        return;
    }
    ActionSystemMaterial::SwapMaterial(_target, m_animation->m_swapAtEnd);
    Destroy(this);
}

void AnimateMaterial::ForceEnd()
{
    if (!m_animation)
        return;
    // Passing the full time shows the last moment even when the animation is cut off halfway. The
    // swap must follow it.
    ActionSystemMaterial::AnimMaterial(_target, *m_animation, m_animation->m_time);
    ActionSystemMaterial::SwapMaterial(_target, m_animation->m_swapAtEnd);
    DestroyNow(this);
}
