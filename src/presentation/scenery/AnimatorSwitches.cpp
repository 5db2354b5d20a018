/*
 * Picks random controllers and animation numbers, and switches animators on or off. The components
 * look up the Animator on their own object, while the state behaviours act on the one passed to
 * them.
 */
#include "presentation/scenery/AnimatorSwitches.h"

#include "engine/animation/Animator.h"
#include "engine/platform/Random.h"

void SetRandomController::Awake()
{
    auto* const animator = GetComponent<Animator>();
    // Range leaves out its upper end: three controllers give an index from 0 to 2.
    if (animator && !m_controllers.empty())
        animator->SetController(m_controllers[static_cast<std::size_t>(Random::Decor::Range(0, static_cast<int>(m_controllers.size())))]);
}

void AutoDisableAnimator::Start()
{
    _animator = GetComponent<Animator>();
}

void AutoDisableAnimator::SetAnimatorActive(bool p_active, float p_delay)
{
    // A pending switch isn't cancelled by a later call. SwitchLater comes back here with delay 0,
    // which switches at once.
    if (p_delay > 0)
        StartRoutine(SwitchLater(p_active, p_delay));
    else if (_animator)
        _animator->SetEnabled(p_active);
}

Routine AutoDisableAnimator::SwitchLater(bool p_active, float p_delay)
{
    co_await Seconds(p_delay);
    SetAnimatorActive(p_active, 0);
}

void SelectRandomAnimation::Enter(Animator& p_animator)
{
    p_animator.SetInteger(m_parameterName, Random::Decor::Range(m_IndexMin, m_IndexMax));
}

void DisableAnimatorOnEnter::Enter(Animator& p_animator)
{
    p_animator.SetEnabled(false);
}

void DisableAnimatorOnExit::Exit(Animator& p_animator)
{
    p_animator.SetEnabled(false);
}
