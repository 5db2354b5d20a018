#pragma once
// For components that react to fingers and mouse on the scene, outside the interface: the camera, squads, things to tap. They register with
// the InputSystem when they start and leave it when they are destroyed.
#include <glm/vec3.hpp>

class IInputController
{
public:
    virtual ~IInputController() = default;

    /// Whether the controller also receives events over elements of the interface.
    virtual bool PassThrowUI() const = 0;
    // Events that an earlier controller has claimed arrive too, with p_alreadyClaimed.
    virtual void OnPointerDown(bool p_alreadyClaimed) = 0;
    virtual void OnPointerUp(bool p_alreadyClaimed) = 0;
    /// Called again and again while the finger is away from p_clickOriginPosition, the point of the screen where the drag began.
    virtual void OnDrag(bool p_alreadyClaimed, const glm::vec3& p_clickOriginPosition) = 0;
};
