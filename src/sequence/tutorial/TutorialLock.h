#pragma once
// Keeps something from the player until the tutorial has come so far: a collider can't be touched, an object is hidden. It
// goes on listening while it hides the object that it sits on.
// Kept for content: no scene, template or code uses it yet.
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"
#include "events/TutorialState.h"

#include <vector>

class Collider;

class TutorialLock : public Component,
                     public Hears<TutorialLock, TutorialStateUpdateEvent>
{
public:
    Ref<Collider> m_collider; ///< none: the whole object is hidden
    TutorialState m_lockBefore = TutorialState::Undefined;
    std::vector<TutorialState> m_unlockException; ///< earlier states that leave it as it is

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent& p_event);

private:
    void UpdateLock();

    BOOST_DESCRIBE_CLASS(TutorialLock, (Component), (m_collider, m_lockBefore, m_unlockException), (), ())
};
