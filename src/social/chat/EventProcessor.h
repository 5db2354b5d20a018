#pragma once
// Runs queued actions on the main thread at the next fixed step: the ChatService may call its handlers from other threads.
#include "engine/object/Component.h"

#include <functional>
#include <mutex>
#include <vector>

class EventProcessor : public Component
{
public:
    void FixedUpdate() override;

    /// Can be called from any thread. Actions run in the order of the calls.
    void QueueEvent(std::function<void()> p_action);

private:
    std::mutex m_queueLock;
    std::vector<std::function<void()>> m_queuedEvents;
    std::vector<std::function<void()>> m_executingEvents; ///< used only by the main thread

    BOOST_DESCRIBE_CLASS(EventProcessor, (Component), (), (), ())
};
