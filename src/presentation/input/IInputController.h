#pragma once
// Whoever wants to know what fingers and mouse do on a scene, beside the interface: the camera, squads, things to tap.
// A component that registers with the InputSystem when it starts and leaves it when it is destroyed.
#include <glm/vec3.hpp>

class IInputController
{
public:
    virtual ~IInputController() = default;

    /// Hears also of what happens over an element of the interface.
    virtual bool PassThrowUI() const = 0;
    // An event that somebody before this one has claimed comes all the same: most then leave it alone.
    virtual void OnPointerDown(bool p_alreadyClaimed) = 0;
    virtual void OnPointerUp(bool p_alreadyClaimed) = 0;
    /// In every frame in which the finger is away from where it was put down: that point of the screen is given.
    virtual void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) = 0;
};
