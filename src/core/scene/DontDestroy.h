#pragma once
// Keeps the object that carries it, with everything below it, across scene changes.
#include "engine/object/Component.h"

class DontDestroy : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(DontDestroy, (Component), (), (), ())
};
