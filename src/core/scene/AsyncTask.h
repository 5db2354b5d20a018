#pragma once
// Keeps an object that works in the background across scene changes.
#include "engine/object/Component.h"

class AsyncTask : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(AsyncTask, (Component), (), (), ())
};
