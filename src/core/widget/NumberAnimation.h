#pragma once
// Counts a label from an old value to a new one, then calls back.
//
// The label reaches the new value after one second and shows it for the rest of m_duration. A shorter animation ends before the new value.
#include "engine/object/Component.h"

#include <functional>

class Text;

class NumberAnimation : public Component
{
public:
    Ref<Text> m_text;
    int m_value = 0;        ///< at the start
    int m_currentValue = 0; ///< shown now
    int m_newValue = 0;
    float m_duration = 0; ///< seconds until the callback

    /// Shows p_value. Counts by itself after p_delay seconds; without a delay, TriggerAnimation starts it.
    void Init(int p_value, int p_newValue, float p_duration, float p_delay);
    void TriggerAnimation() { TriggerAnimation({}); }
    void TriggerAnimation(std::function<void()> p_endAction);

private:
    Routine Count();
    void Show(int p_value);

    std::function<void()> _endAction;
    RoutineHandle _counting;

    BOOST_DESCRIBE_CLASS(NumberAnimation, (Component),
                         (m_text, m_value, m_currentValue, m_newValue, m_duration, Init, (void())TriggerAnimation), (), ())
};
