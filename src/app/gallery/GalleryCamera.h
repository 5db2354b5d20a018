#pragma once
// Turns a camera around the middle of the scene: slowly by itself, and by dragging on this component's rectangle. There the wheel zooms.
#include "engine/object/Component.h"
#include "engine/ui/PointerEvents.h"

#include <glm/vec2.hpp>

class Camera;

class GalleryCamera : public Component,
                      public IPointerDrag,
                      public IPointerScroll
{
public:
    Ref<Camera> m_camera;
    glm::vec3 m_center{0};
    float m_yaw = 0;          ///< degrees
    float m_pitch = 35;       ///< degrees
    float m_distance = 30;    ///< distance in metres; the camera is farther away in a narrow picture
    float m_turnSpeed = 2;    ///< degrees per second
    float m_coveredWidth = 0; ///< canvas units that the interface covers at the right; the scene is centred in the rest

    void LateUpdate() override;

    void OnDrag(const PointerEvent& p_event) override;
    void OnPointerScroll(const PointerEvent& p_event, float p_notches) override;

private:
    BOOST_DESCRIBE_CLASS(GalleryCamera, (Component), (m_camera, m_center, m_yaw, m_pitch, m_distance, m_turnSpeed, m_coveredWidth), (), ())
};
