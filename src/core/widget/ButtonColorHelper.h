#pragma once
// Switches a button on and off and colours it accordingly. For buttons whose picture is tinted, not swapped.
#include "engine/object/Color.h"
#include "engine/object/Component.h"

class Button;

class ButtonColorHelper : public Component
{
public:
    Color m_enabledColor{232 / 255.0f, 68 / 255.0f, 7 / 255.0f, 1};
    Color m_disabledColor{118 / 255.0f, 123 / 255.0f, 143 / 255.0f, 1};
    Ref<Button> m_button;

    void SetButtonEnabled(bool p_flag);

private:
    BOOST_DESCRIBE_CLASS(ButtonColorHelper, (Component), (m_enabledColor, m_disabledColor, m_button, SetButtonEnabled), (), ())
};
