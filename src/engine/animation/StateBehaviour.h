#pragma once
// What happens whenever an Animator enters or leaves a state: {"type": "CancelTrigger", "triggerName": "Open"} in the
// state's list. One object serves every Animator with that controller, so it keeps settings only. Register subclasses
// with RegisterType. Both methods run in the Animation phase, after all poses are made.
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
