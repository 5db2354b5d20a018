#pragma once
// Locks something until the tutorial reaches m_lockBefore: a collider can't be touched, or this object is hidden. The lock receives events
// even while the object is hidden.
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
    std::vector<TutorialState> m_unlockException; ///< earlier states that don't change the lock

    void Start() override;
    void HandleEvent(const TutorialStateUpdateEvent& p_event);

private:
    void UpdateLock();

    BOOST_DESCRIBE_CLASS(TutorialLock, (Component), (m_collider, m_lockBefore, m_unlockException), (), ())
};
