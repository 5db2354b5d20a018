#pragma once
// Resets an animator's trigger when the state with this behaviour ends, so that a trigger set meanwhile can't fire later. Kept for content:
// no scene, template or code uses it yet.
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"

#include <string>

class CancelTrigger : public StateBehaviour
{
public:
    std::string triggerName;

    void Exit(Animator& p_animator) override { p_animator.ResetTrigger(triggerName); }

private:
    BOOST_DESCRIBE_CLASS(CancelTrigger, (StateBehaviour), (triggerName), (), ())
};
