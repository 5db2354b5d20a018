#pragma once
// Shows its object in one state of the tutorial only. Decided when it starts; it doesn't follow later changes.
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
