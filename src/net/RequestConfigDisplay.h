#pragma once
// Shows which server environment and configuration are in use, in scenes for testing.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

#include <memory>

class Text;

class RequestConfigDisplay : public Component
{
public:
    Ref<Text> m_text;

    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(RequestConfigDisplay, (Component), (m_text), (), ())
};
