#pragma once
// Keeps its object turned like the main camera, so that signs in the world face the player.
// Kept for content: no scene, template or code uses it yet.
#include "engine/object/Component.h"
#include "engine/render/Camera.h"

class CopyCameraAngle : public Component
{
public:
    void Update() override
    {
        if (const Camera* const camera = Camera::Main())
            Owner().SetRotation(camera->Owner().Rotation());
    }

private:
    BOOST_DESCRIBE_CLASS(CopyCameraAngle, (Component), (), (), ())
};
