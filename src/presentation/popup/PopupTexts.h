#pragma once
// The title and the text of a popup, for the code that opens it and may replace them.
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
