#pragma once
// The process-wide event bus: subsystems announce changes here and nobody needs to know who listens.
//
//     class GoldBar : public Component, public Hears<GoldBar, BankUpdateEvent>
//     { public: void Start() override { NotificationSystem::Subscribe(this); } void HandleEvent(const BankUpdateEvent& p_event); ... };
//     NotificationSystem::Publish(BankUpdateEvent(balance));
//
// A message is any class; its exact class is its topic. The newest subscriber is served first, inside the call of Publish;
// an error of a handler ends the delivery and reaches the publisher. Nobody unsubscribes: whoever is destroyed or gone is
// skipped. Components of inactive objects do hear. An object can't subscribe in its constructor (nothing can refer to it yet).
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

/// What a class hears, with a link to what its bases hear.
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

/// Declares the messages that a class hears; each needs a public, non-virtual "void HandleEvent(const Message&)" of the
/// class itself and a complete message class. Stands after the base class. When a base hears the same message, both handlers run, the
/// base's first.
template <class Self, class... Messages>
class Hears : public virtual Hearer
{
protected:
    Hears()
    {
        static_assert(std::is_base_of_v<Object, Self>, "only an Object can hear events");
        // One entry, unless the class is also constructed behind other listening bases.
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
    /// Registers every handler of the object's run-time class and of its bases. Twice registered is twice called.
    static void Subscribe(Object* p_subscriber);

    /// Calls everybody who hears exactly this class of message, then returns.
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
