#include "core/event/NotificationSystem.h"

#include <mutex>
#include <stdexcept>
#include <unordered_map>

namespace
{
struct Subscription
{
    Ref<Object> m_subscriber;
    void (*m_call)(Object& p_subscriber, const void* p_message);
};

struct Topic
{
    std::vector<Subscription> m_subscriptions;
    int m_deliveries = 0; ///< running now, nested in each other
    bool m_hasDead = false;
};

struct Table
{
    std::recursive_mutex m_lock;
    std::unordered_map<std::type_index, Topic> m_topics;
};

/// Never freed: objects that die while the process ends may still publish.
Table& GetTable()
{
    static Table& table = *new Table;
    return table;
}

void ClearDead(Topic& p_topic)
{
    std::erase_if(p_topic.m_subscriptions, [](const Subscription& p_each) { return !p_each.m_subscriber; });
    p_topic.m_hasDead = false;
}

void Add(Topic& p_topic, const Subscription& p_subscription)
{
    // Dead subscribers are removed before the list grows. For a message that is never sent, nothing else removes them.
    if (p_topic.m_deliveries == 0 && p_topic.m_subscriptions.size() == p_topic.m_subscriptions.capacity())
        ClearDead(p_topic);
    p_topic.m_subscriptions.push_back(p_subscription);
}

/// Positions in the list must not shift during a delivery, so the outermost one removes the dead subscribers at its end.
class Delivery
{
public:
    explicit Delivery(Topic& p_topic) : _topic(p_topic) { ++_topic.m_deliveries; }
    ~Delivery()
    {
        if (--_topic.m_deliveries == 0 && _topic.m_hasDead)
            ClearDead(_topic);
    }
    Delivery(const Delivery&) = delete;
    Delivery& operator=(const Delivery&) = delete;

private:
    Topic& _topic;
};
} // namespace

void NotificationSystem::Subscribe(Object* p_subscriber)
{
    if (!p_subscriber)
        throw std::invalid_argument("subscriber");
    if (p_subscriber->weak_from_this().expired())
        throw std::logic_error("NotificationSystem: subscribe after the constructor, when the object is in shared ownership");
    const auto* hearer = dynamic_cast<const Hearer*>(p_subscriber);
    if (!hearer)
        return;
    Table& table = GetTable();
    const std::lock_guard lock(table.m_lock);
    // The newest entry is called first, so the class's own handlers are added before the inherited ones.
    for (const HeardEvents* heard = hearer->Heard(); heard; heard = heard->m_inherited)
        for (const EventHandler& handler : heard->m_handlers)
            Add(table.m_topics[handler.m_message], {p_subscriber, handler.m_call});
}

void NotificationSystem::Deliver(std::type_index p_class, const void* p_message)
{
    Table& table = GetTable();
    const std::lock_guard lock(table.m_lock);
    const auto found = table.m_topics.find(p_class);
    if (found == table.m_topics.end())
        return;
    Topic& topic = found->second;
    const Delivery delivery(topic);
    // By index, because a handler that subscribes may move the list. New subscribers receive only the next message.
    for (std::size_t i = topic.m_subscriptions.size(); i-- > 0;)
    {
        const Subscription& subscription = topic.m_subscriptions[i];
        const auto call = subscription.m_call;
        // Keeps the subscriber alive, because its handler may destroy it.
        if (const std::shared_ptr<Object> subscriber = subscription.m_subscriber.Lock())
            call(*subscriber, p_message);
        else
            topic.m_hasDead = true;
    }
}
