/*
 * Forwards each call under the given name; the methods differ in the receiver and in whether the
 * animator is this object's own or m_animator.
 */
#include "sequence/engine/DispatchNotification.h"

#include "core/event/NotificationCenter.h"
#include "engine/animation/Animator.h"
#include "sequence/engine/SequenceSystem.h"

void DispatchNotification::EventAnimation(const std::string& p_event)
{
    SequenceSystem::EventAnimation(GetComponent<Animator>(), p_event);
}

void DispatchNotification::EventAnimationOnAnimator(const std::string& p_event)
{
    SequenceSystem::EventAnimation(m_animator, p_event);
}

void DispatchNotification::Notification(const std::string& p_name)
{
    Quorvel::NotificationCenter::Notify(GetComponent<Animator>(), p_name);
}
