#pragma once
// Code that runs when an Animator enters or leaves a state; a restart or a new controller only enters. The state lists it as
// {"type": "CancelTrigger", "triggerName": "Open"}. One object serves every Animator with that controller, so it keeps settings only.
// Register subclasses with RegisterType. Both methods run in the Animation phase, never while a pose is made.
#include "engine/object/Object.h"

#include <boost/describe/class.hpp>

class Animator;

class StateBehaviour : public Object
{
public:
    virtual void Enter(Animator& p_animator) {}
    virtual void Exit(Animator& p_animator) {}

private:
    BOOST_DESCRIBE_CLASS(StateBehaviour, (), (), (), ())
};
