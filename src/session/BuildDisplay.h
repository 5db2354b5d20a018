#pragma once
// Shows the version and the build number on the Text of its object: v.2.3(117).
#include "engine/object/Component.h"

class BuildDisplay : public Component
{
public:
    void Start() override;

private:
    BOOST_DESCRIBE_CLASS(BuildDisplay, (Component), (), (), ())
};
