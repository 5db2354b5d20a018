#pragma once
// Builds the mesh of the CircleShape on its object when the scene starts, and disables the shape again. Kept for content: no scene,
// template or code uses it yet.
#include "engine/object/Component.h"

class ShapeForceRebuild : public Component
{
public:
    void Start() override;

    BOOST_DESCRIBE_CLASS(ShapeForceRebuild, (Component), (), (), ())
};
