#pragma once
// A panel with one text that code fills.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

#include <string>

class Text;

class InfoDisplay : public Component
{
public:
    Ref<Text> m_info;

    void SetInfo(const std::string& p_text);

private:
    BOOST_DESCRIBE_CLASS(InfoDisplay, (Component), (m_info, SetInfo), (), ())
};
