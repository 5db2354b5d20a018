#pragma once
// Keeps an object that works in the background across scene changes.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class AsyncTask : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(AsyncTask, (Component), (), (), ())
};
