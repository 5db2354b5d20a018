#pragma once
// Small scripts that choose random animations, and enable or disable animators. Kept for content: no scene, template or code uses them yet.
#include "engine/animation/StateBehaviour.h"
#include "engine/object/Component.h"

#include <memory>
#include <string>
#include <vector>

class Animator;
class AnimatorController;

class SetRandomController : public Component
{
public:
    std::vector<std::shared_ptr<AnimatorController>> m_controllers;

    void Awake() override;

    BOOST_DESCRIBE_CLASS(SetRandomController, (Component), (m_controllers), (), ())
};

class AutoDisableAnimator : public Component
{
public:
    void Start() override;

    void EnableAnimator() { SetAnimatorActive(true, 0); }
    void DisableAnimator() { SetAnimatorActive(false, 0); }
    void DisableAnimatorAfterDelay(float p_delay) { SetAnimatorActive(false, p_delay); }
    /// Enables or disables the animator after p_delay seconds of game time.
    void SetAnimatorActive(bool p_active, float p_delay);

private:
    Routine SwitchLater(bool p_active, float p_delay);

    Ref<Animator> _animator;

    BOOST_DESCRIBE_CLASS(AutoDisableAnimator, (Component), (EnableAnimator, DisableAnimator, DisableAnimatorAfterDelay), (), ())
};

/// Chooses a random variant of an animation: sets an integer parameter to a number from m_IndexMin to m_IndexMax - 1.
class SelectRandomAnimation : public StateBehaviour
{
public:
    std::string m_parameterName;
    int m_IndexMin = 0, m_IndexMax = 0;

    void Enter(Animator& p_animator) override;

    BOOST_DESCRIBE_CLASS(SelectRandomAnimation, (StateBehaviour), (m_parameterName, m_IndexMin, m_IndexMax), (), ())
};

class DisableAnimatorOnEnter : public StateBehaviour
{
public:
    void Enter(Animator& p_animator) override;

    BOOST_DESCRIBE_CLASS(DisableAnimatorOnEnter, (StateBehaviour), (), (), ())
};

class DisableAnimatorOnExit : public StateBehaviour
{
public:
    void Exit(Animator& p_animator) override;

    BOOST_DESCRIBE_CLASS(DisableAnimatorOnExit, (StateBehaviour), (), (), ())
};
