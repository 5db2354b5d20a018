#pragma once
// Keeps its object, with everything below it, across scene changes. The object leaves its parent for that.
#include "engine/object/Component.h"

class DontDestroy : public Component
{
public:
    void Awake() override;

private:
    BOOST_DESCRIBE_CLASS(DontDestroy, (Component), (), (), ())
};
