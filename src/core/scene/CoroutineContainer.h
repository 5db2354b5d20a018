#pragma once
// Runs the routines of code that is no component itself: CoroutineContainer::Instance()->StartRoutine(Restore(camera)).
// It is never made on demand: the first scene brings it on its persistent root. Null before that.
#include "engine/object/Component.h"

class CoroutineContainer : public Component
{
public:
    void Awake() override;

    /// The host that woke last; null when none has, or when it was destroyed.
    static CoroutineContainer* Instance();

private:
    BOOST_DESCRIBE_CLASS(CoroutineContainer, (Component), (), (), ())
};
