#pragma once
// Passes events of animations on to sequences and observers: each calls an operation of this component, with a name as text. The
// SequenceSystem adds this component to the animators that it binds.
#include "engine/object/Component.h"

#include <string>

class Animator;

class DispatchNotification : public Component
{
public:
    Ref<Animator> m_animator; ///< for EventAnimationOnAnimator

    /// Raises the event on the sequences that are bound to this object's animator.
    void EventAnimation(const std::string& p_event);
    /// Raises the event on the sequences that are bound to m_animator.
    void EventAnimationOnAnimator(const std::string& p_event);
    /// Notifies the observers of p_name; the sender is this object's animator.
    void Notification(const std::string& p_name);

private:
    BOOST_DESCRIBE_CLASS(DispatchNotification, (Component), (m_animator, EventAnimation, EventAnimationOnAnimator, Notification), (), ())
};
