#pragma once
// Runs the routines of code that is no component itself, with CoroutineContainer::Instance()->StartRoutine. The first scene contains it, on
// an object that is kept across scenes.
#include "engine/object/Component.h"

class CoroutineContainer : public Component
{
public:
    void Awake() override;

    /// The container that woke last; null when there is none yet or it was destroyed.
    static CoroutineContainer* Instance();

private:
    BOOST_DESCRIBE_CLASS(CoroutineContainer, (Component), (), (), ())
};
