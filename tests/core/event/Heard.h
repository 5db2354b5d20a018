#pragma once
#include "core/event/NotificationSystem.h"

#include <memory>
#include <optional>

/// Counts the messages of one class, and keeps the last one.
template <class Message>
class Heard : public Object,
              public Hears<Heard<Message>, Message>
{
public:
    static std::shared_ptr<Heard> Make()
    {
        auto heard = std::make_shared<Heard>();
        NotificationSystem::Subscribe(heard.get());
        return heard;
    }
    void HandleEvent(const Message& p_message)
    {
        ++m_count;
        m_last = p_message;
    }
    int m_count = 0;
    std::optional<Message> m_last;
};
