#pragma once
// Posts sound events for content: when its object starts, when it is destroyed, and when a button calls TriggerEvent.
#include "engine/object/Component.h"

#include <string>

class AudioEmitter : public Component
{
public:
    std::string m_eventOnStart;   ///< empty: none
    std::string m_eventOnDestroy; ///< empty: none

    void Start() override;
    void OnDestroy() override;

    void TriggerEvent(const std::string& p_event);

private:
    BOOST_DESCRIBE_CLASS(AudioEmitter, (Component), (m_eventOnStart, m_eventOnDestroy, TriggerEvent), (), ())
};
