/*
 * Orbits a camera around a fixed centre. Dragging and the wheel only change yaw, pitch and
 * distance; LateUpdate then derives the camera's whole pose from them.
 */
#include "app/gallery/GalleryCamera.h"

#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/ui/canvas/Canvas.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

void GalleryCamera::LateUpdate()
{
    if (!m_camera)
        return;
    m_yaw += m_turnSpeed * Clock::Current().DeltaTime();
    const auto* const canvas = Owner().GetComponentInParent<Canvas>();
    const float covered = canvas ? m_coveredWidth * canvas->ScaleFactor() : 0;
    // With 1000 by 1000 pixels of which 500 are covered, the distance doubles. The inner limit of
    // 1 avoids a division by zero when everything is covered.
    const glm::vec2 size = Graphics::Size();
    // The scene is about as high as wide and must fit into the part that isn't covered.
    const float distance = m_distance * std::max(1.0f, size.y / std::max(size.x - covered, 1.0f));
    // Metres per pixel at the centre's distance: 30 m, 60 degrees and 1080 pixels give about
    // 0.032.
    const float pixel = 2 * distance * std::tan(glm::radians(m_camera->m_fieldOfView) / 2) / size.y;

    SceneObject& object = m_camera->Owner();
    object.SetRotation(FromEuler({m_pitch, m_yaw, 0}));
    // Moving right by half the covered width puts the centre into the middle of the free part.
    object.SetPosition(m_center - object.Forward() * distance + object.Right() * (covered / 2 * pixel));
}

void GalleryCamera::OnDrag(const PointerEvent& p_event)
{
    const float degrees = 120 / static_cast<float>(Graphics::Size().y);
    m_yaw += p_event.m_delta.x * degrees;
    m_pitch = std::clamp(m_pitch - p_event.m_delta.y * degrees, 12.0f, 75.0f);
}

void GalleryCamera::OnPointerScroll(const PointerEvent&, float p_notches)
{
    // A notch changes the distance by a tenth, such as 30 to 27; negative notches move away.
    m_distance = std::clamp(m_distance * std::pow(0.9f, p_notches), 10.0f, 50.0f);
}
