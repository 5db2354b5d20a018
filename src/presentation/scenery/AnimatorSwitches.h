#pragma once
// Small scripts that vary animations, and switch state machines off that have nothing more to show.
// Kept for content: no scene, template or code uses them yet.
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
    /// After so many seconds of the game's time.
    void SetAnimatorActive(bool p_active, float p_delay);

private:
    Routine SwitchLater(bool p_active, float p_delay);

    Ref<Animator> _animator;

    BOOST_DESCRIBE_CLASS(AutoDisableAnimator, (Component), (EnableAnimator, DisableAnimator, DisableAnimatorAfterDelay), (), ())
};

/// Chooses among the variants of an animation: an integer parameter gets a number from m_IndexMin up to, without it, m_IndexMax.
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
