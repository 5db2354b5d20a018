#pragma once
// Notifications by name, for code and content. The NotificationSystem is for code alone.
//
//     NotificationCenter::AddObserver("Exit", Observe<&BattleSystem::Exit>(this));
//
// Observers are called oldest first, inside the call of Notify. One that was destroyed without unregistering is skipped.
#include "core/event/Notification.h"

namespace Quorvel
{
/// A method bound to its object. Two observers are equal when both object and method are the same.
class Observer
{
public:
    using Call = void (*)(Object& p_target, const Notification& p_notification);
    Observer(Object& p_target, Call p_call) : _target(p_target), _call(p_call) {}

    void Run(const Notification& p_notification) const;
    bool IsDead() const { return !_target; }
    /// By identity, because an object also unregisters while it is being destroyed.
    friend bool operator==(const Observer& p_left, const Observer& p_right)
    {
        return p_left._target.Identity() == p_right._target.Identity() && p_left._call == p_right._call;
    }

private:
    Ref<Object> _target;
    Call _call;
};

/// The class that a method belongs to.
template <class T>
T* MethodClass(void (T::*)(const Notification&));

/// Binds a method "void (const Notification&)".
template <auto Method>
Observer Observe(decltype(MethodClass(Method)) p_target)
{
    return Observer(*p_target, [](Object& p_object, const Notification& p_notification)
                    { (static_cast<decltype(*p_target)>(p_object).*Method)(p_notification); });
}

class NotificationCenter
{
public:
    /// An observer that was added twice is called twice.
    static void AddObserver(std::string_view p_eventName, const Observer& p_action);
    /// Removes the latest entry of the observer.
    static void RemoveObserver(std::string_view p_notificationName, const Observer& p_action);
    /// Calls the name's observers, even those removed meanwhile. An exception ends the delivery and reaches the caller.
    static void Notify(const Ref<Object>& p_sender, std::string_view p_notificationName,
                       std::shared_ptr<NotificationParameter> p_parameters = nullptr);
    static void ClearObservers(std::string_view p_notificationName);
    static void ClearAll();
};
} // namespace Quorvel
