#pragma once
// Builds the mesh of the CircleShape on its object in Start, and disables the shape.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"

class ShapeForceRebuild : public Component
{
public:
    void Start() override;

    BOOST_DESCRIBE_CLASS(ShapeForceRebuild, (Component), (), (), ())
};
