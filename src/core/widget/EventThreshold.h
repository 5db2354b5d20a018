#pragma once
// Runs m_event at the m_threshold-th call of Increment and at each later one. Kept for content: no scene, template or code uses it yet.
#include "engine/object/Callback.h"
#include "engine/object/Component.h"

class EventThreshold : public Component
{
public:
    Callbacks m_event;
    int m_threshold = 0;

    void Increment()
    {
        if (++_count >= m_threshold)
            m_event.Run();
    }

private:
    int _count = 0; ///< never reset

    BOOST_DESCRIBE_CLASS(EventThreshold, (Component), (m_event, m_threshold, Increment), (), ())
};
