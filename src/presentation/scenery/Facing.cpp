/*
 * Sets rotations in LateUpdate from the main camera's position; without a main camera they stay as
 * they are. For OrientTowardCamera, a camera at (3, 10, 4) gives the target (3, 0, 4).
 */
#include "presentation/scenery/Facing.h"

#include "engine/render/Camera.h"

void MakeBillboard::LateUpdate()
{
    if (const Camera* const camera = Camera::Main())
        Owner().SetRotation(LookRotation(camera->Owner().Position() - Owner().Position()));
}

void OrientTowardCamera::LateUpdate()
{
    if (const Camera* const camera = Camera::Main())
    {
        const glm::vec3 eye = camera->Owner().Position();
        Owner().SetRotation(LookRotation(glm::vec3(eye.x, 0, eye.z) - Owner().Position()));
    }
}
