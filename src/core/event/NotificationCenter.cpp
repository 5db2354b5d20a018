/*
 * Keeps lists of observers by name and calls them when that name is notified. Adding and removing
 * change the shared map, while Notify works on its own copy of one list, so handlers may call back
 * into this class. Observers hold their targets weakly and are skipped once these are gone.
 */
#include "core/event/NotificationCenter.h"

#include <algorithm>
#include <map>

namespace Quorvel
{
namespace
{
/// Observers by name, oldest first. Never freed: objects that are destroyed at the end of the process still unregister.
auto& Notifiers()
{
    static auto& notifiers = *new std::map<std::string, std::vector<Observer>, std::less<>>;
    return notifiers;
}
} // namespace

void Observer::Run(const Notification& p_notification) const
{
    // The lock holds the target until its method returns, even if that method drops the last other
    // reference to it.
    if (const std::shared_ptr<Object> target = _target.Lock())
        _call(*target, p_notification);
}

void NotificationCenter::AddObserver(std::string_view p_eventName, const Observer& p_action)
{
    std::vector<Observer>& observers = Notifiers().try_emplace(std::string(p_eventName)).first->second;
    // Dead entries of this name are cleared here, so repeated adding doesn't pile them up.
    std::erase_if(observers, [](const Observer& p_each) { return p_each.IsDead(); });
    observers.push_back(p_action);
}

void NotificationCenter::RemoveObserver(std::string_view p_notificationName, const Observer& p_action)
{
    const auto notifier = Notifiers().find(p_notificationName);
    if (notifier == Notifiers().end())
        return;
    std::vector<Observer>& observers = notifier->second;
    // Searched from the back to find the latest entry. In A, B, A, removing A leaves A, B. The
    // base of a reverse iterator is one place after its element, hence the std::next before the
    // erase.
    const auto latest = std::find(observers.rbegin(), observers.rend(), p_action);
    if (latest != observers.rend())
        observers.erase(std::next(latest).base());
    if (observers.empty())
        Notifiers().erase(notifier);
}

void NotificationCenter::Notify(const Ref<Object>& p_sender, std::string_view p_notificationName,
                                std::shared_ptr<NotificationParameter> p_parameters)
{
    const auto notifier = Notifiers().find(p_notificationName);
    if (notifier == Notifiers().end())
        return;
    // Lets handlers use the parameters without a null check.
    if (!p_parameters)
        p_parameters = std::make_shared<NotificationParameter>();
    const Notification notification{std::string(p_notificationName), std::move(p_parameters), p_sender};
    // A copy, because the calls may add and remove observers.
    const std::vector<Observer> observers = notifier->second;
    for (const Observer& observer : observers)
        observer.Run(notification);
}

void NotificationCenter::ClearObservers(std::string_view p_notificationName)
{
    if (const auto notifier = Notifiers().find(p_notificationName); notifier != Notifiers().end())
        Notifiers().erase(notifier);
}

void NotificationCenter::ClearAll()
{
    // A delivery already running still finishes, since it goes through its copy.
    Notifiers().clear();
}
} // namespace Quorvel
