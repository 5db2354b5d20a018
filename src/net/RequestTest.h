#pragma once
// Sends one request when its scene starts and logs the result, in scenes for testing the connection to the server. Kept for content: no
// scene, template or code uses it yet.
#include "engine/object/Component.h"

class RequestTest : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(RequestTest, (Component), (), (), ())
};
