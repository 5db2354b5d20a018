#pragma once
// Hides its object when it starts, unless the tutorial is in the state m_unlockIf. Later changes have no effect.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"
#include "events/TutorialState.h"

class TutorialEnable : public Component
{
public:
    TutorialState m_unlockIf = TutorialState::Undefined;

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(TutorialEnable, (Component), (m_unlockIf), (), ())
};
