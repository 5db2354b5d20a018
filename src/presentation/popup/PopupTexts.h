#pragma once
// The two labels of a popup whose texts come from the screen that opens it.
#include "engine/object/Component.h"

class Text;

class PopupTexts : public Component
{
public:
    Ref<Text> m_title;
    Ref<Text> m_text;

private:
    BOOST_DESCRIBE_CLASS(PopupTexts, (Component), (m_title, m_text), (), ())
};
