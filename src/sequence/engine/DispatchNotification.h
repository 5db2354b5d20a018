#pragma once
// Lets animations speak to sequences: their events name an operation of this component, with the sequence's event as text.
// The SequenceSystem puts one on the object of every animated owner.
#include "engine/object/Component.h"

#include <string>

class Animator;

class DispatchNotification : public Component
{
public:
    Ref<Animator> m_animator; ///< for EventAnimationOnAnimator

    /// To the sequences of whoever is bound to the animator of this object,
    void EventAnimation(const std::string& p_event);
    /// or to the other one.
    void EventAnimationOnAnimator(const std::string& p_event);
    /// To the observers of the notification of this name; the sender is this object's animator.
    void Notification(const std::string& p_name);

private:
    BOOST_DESCRIBE_CLASS(DispatchNotification, (Component), (m_animator, EventAnimation, EventAnimationOnAnimator, Notification), (), ())
};
