#pragma once
// A DontDestroy for objects that work in the background.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class AsyncTask : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(AsyncTask, (Component), (), (), ())
};
