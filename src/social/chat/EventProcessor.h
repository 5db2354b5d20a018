#pragma once
// Brings what the chat's client tells, perhaps on threads of its own, to the main thread: at the next fixed step.
#include "engine/object/Component.h"

#include <functional>
#include <mutex>
#include <vector>

class EventProcessor : public Component
{
public:
    void FixedUpdate() override;

    /// From any thread. What is queued runs in this order.
    void QueueEvent(std::function<void()> p_action);

private:
    std::mutex m_queueLock;
    std::vector<std::function<void()>> m_queuedEvents;
    std::vector<std::function<void()>> m_executingEvents; ///< of the main thread alone

    BOOST_DESCRIBE_CLASS(EventProcessor, (Component), (), (), ())
};
