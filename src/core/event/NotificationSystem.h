#pragma once
// The process-wide event bus: subsystems announce changes here without knowing who listens.
//
//     class GoldBar : public Component, public Hears<GoldBar, BankUpdateEvent>
//     { public: void Start() override { NotificationSystem::Subscribe(this); } void HandleEvent(const BankUpdateEvent& p_event); ... };
//     NotificationSystem::Publish(BankUpdateEvent());
//
// A message may be of any class; only handlers of exactly this class receive it. The newest subscriber is called first, inside the call of
// Publish. An exception of a handler ends the delivery and reaches the publisher. Nobody needs to unsubscribe: destroyed subscribers are
// skipped. Subscribers receive messages even while their objects are inactive. An object can't subscribe in its constructor, because
// nothing can refer to it yet.
#include "engine/object/Object.h"

#include <deque>
#include <type_traits>
#include <typeindex>
#include <vector>

/// One handler of a class, as Hears declares it.
struct EventHandler
{
    std::type_index m_message;
    void (*m_call)(Object& p_subscriber, const void* p_message);
};

/// The messages that a class receives, with a link to those of its bases.
struct HeardEvents
{
    const HeardEvents* m_inherited;
    std::vector<EventHandler> m_handlers;
};

/// Shared by all Hears bases of one object; its constructor runs before theirs.
class Hearer
{
public:
    const HeardEvents* Heard() const { return _heard; }

protected:
    Hearer() = default;
    virtual ~Hearer() = default;

    const HeardEvents* _heard = nullptr;
};

/// Declares the messages that a class receives; each needs a public, non-virtual "void HandleEvent(const Message&)" of the class itself and
/// a complete message class. List Hears after the base class. When a base receives the same message, both handlers run, the base's first.
template <class Self, class... Messages>
class Hears : public virtual Hearer
{
protected:
    Hears()
    {
        static_assert(std::is_base_of_v<Object, Self>, "only an Object can hear events");
        // Usually one entry; more when derived classes list other receiving bases before this class.
        static std::deque<HeardEvents> known;
        for (const HeardEvents& heard : known)
            if (heard.m_inherited == _heard)
            {
                _heard = &heard;
                return;
            }
        known.push_back({_heard, {{typeid(Messages), &Call<Messages>}...}});
        _heard = &known.back();
    }

private:
    template <class Message, class Class>
    static Class* DeclaringClass(void (Class::*)(const Message&));

    template <class Message>
    static void Call(Object& p_subscriber, const void* p_message)
    {
        static_assert(std::is_same_v<decltype(DeclaringClass<Message>(&Self::HandleEvent)), Self*>,
                      "the class itself, not only a base, must have a HandleEvent for each message it hears");
        static_cast<Self&>(p_subscriber).Self::HandleEvent(*static_cast<const Message*>(p_message));
    }
};

class NotificationSystem
{
public:
    /// Registers every handler of the object's run-time class and of its bases. An object that subscribes twice is called twice.
    static void Subscribe(Object* p_subscriber);

    /// Calls all subscribers to exactly this class of message, then returns.
    template <class Message>
        requires std::is_class_v<Message>
    static void Publish(const Message& p_message)
    {
        if constexpr (std::is_polymorphic_v<Message>)
            Deliver(typeid(p_message), dynamic_cast<const void*>(&p_message));
        else
            Deliver(typeid(Message), &p_message);
    }

private:
    static void Deliver(std::type_index p_class, const void* p_message);
};
