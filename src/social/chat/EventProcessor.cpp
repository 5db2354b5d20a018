/*
 * Moves actions from the locked queue to a second list and runs them there without the lock, so an
 * action may queue another for the next step.
 */
#include "social/chat/EventProcessor.h"

#include "engine/platform/Log.h"

#include <iterator>
#include <utility>

void EventProcessor::QueueEvent(std::function<void()> p_action)
{
    const std::lock_guard lock(m_queueLock);
    m_queuedEvents.push_back(std::move(p_action));
}

void EventProcessor::FixedUpdate()
{
    if (!m_executingEvents.empty())
        Log::Info("{} events of the chat were left by the last step", m_executingEvents.size());
    {
        const std::lock_guard lock(m_queueLock);
        std::ranges::move(m_queuedEvents, std::back_inserter(m_executingEvents));
        m_queuedEvents.clear();
    }
    while (!m_executingEvents.empty())
    {
        // Taken off the list before the call: an action that throws isn't repeated, and those
        // behind it run first next time.
        const auto action = std::move(m_executingEvents.front());
        m_executingEvents.erase(m_executingEvents.begin());
        action();
    }
}
