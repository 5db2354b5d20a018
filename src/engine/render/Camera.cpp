/*
 * Keeps the list of enabled cameras and converts points between the world, the view and the
 * screen. OnEnable and OnDisable maintain the list, from which Main and Running choose. The
 * conversions through the screen build on those through the view, with the picture's size as the
 * factor. WorldToView uses the matrices, while ViewToWorld calculates the way back directly, so a
 * change to the projection must be made in both.
 */
#include "engine/render/Camera.h"

#include "engine/render/Graphics.h"
#include "engine/render/RenderTexture.h"

#include <algorithm>
#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace
{
// Created at the first use, so it doesn't depend on the order in which static objects are
// initialised.
std::vector<Ref<Camera>>& Cameras()
{
    static std::vector<Ref<Camera>> all;
    return all;
}
} // namespace

void Camera::OnEnable()
{
    Cameras().emplace_back(this);
}

void Camera::OnDisable()
{
    std::erase_if(Cameras(), [&](const auto& p_each) { return p_each.Identity() == this; });
}

Camera* Camera::Main()
{
    for (const auto& camera : Cameras())
        if (camera && camera->Owner().m_tag == "MainCamera")
            return camera.Get();
    return nullptr;
}

std::vector<std::shared_ptr<Camera>> Camera::Running()
{
    std::vector<std::shared_ptr<Camera>> running;
    // The caller shares ownership, so a camera in the result stays valid even if it is removed
    // from the scene while the list is in use.
    for (const auto& each : Cameras())
        if (auto camera = each.Lock())
            running.push_back(std::move(camera));
    // Being stable, the sort leaves cameras of equal order as they were enabled.
    std::ranges::stable_sort(running, {}, [](const auto& p_camera) { return p_camera->m_order; });
    return running;
}

glm::ivec2 Camera::PixelSize() const
{
    return _target ? glm::ivec2(_target->Width(), _target->Height()) : Graphics::Size();
}

float Camera::Aspect() const
{
    const glm::ivec2 size = PixelSize();
    // A picture without height counts as square, which avoids a division by 0.
    return size.y > 0 ? static_cast<float>(size.x) / static_cast<float>(size.y) : 1;
}

glm::mat4 Camera::View() const
{
    // Without the object's scale, which must not change how large the camera sees the world.
    return glm::translate(glm::mat4_cast(glm::conjugate(Owner().Rotation())), -Owner().Position());
}

glm::mat4 Camera::Projection() const
{
    const float aspect = Aspect();
    if (!m_orthographic)
        return glm::perspective(glm::radians(m_fieldOfView), aspect, m_nearPlane, m_farPlane);
    // A size of 5 and an aspect of 2 show 20 by 10 units.
    const float height = m_orthographicSize, width = height * aspect;
    return glm::ortho(-width, width, -height, height, m_nearPlane, m_farPlane);
}

glm::vec3 Camera::WorldToView(const glm::vec3& p_point) const
{
    const glm::vec4 seen = View() * glm::vec4(p_point, 1);
    const glm::vec4 clip = Projection() * seen;
    // Avoids a division by 0 for a point in the camera's own plane.
    const float w = clip.w == 0 ? 1e-6f : clip.w;
    // Clip coordinates from -1 to 1 become 0 to 1. z is taken before the projection, since
    // ViewToWorld needs the distance and not a depth value.
    return {clip.x / w * 0.5f + 0.5f, clip.y / w * 0.5f + 0.5f, seen.z};
}

glm::vec3 Camera::ViewToWorld(const glm::vec3& p_point) const
{
    // Half the picture's height at that distance: with 60 degrees and z = 10 it is tan(30°) * 10,
    // about 5.77. An orthographic picture has the same height at each distance.
    const float height = m_orthographic ? m_orthographicSize : std::tan(glm::radians(m_fieldOfView) * 0.5f) * p_point.z;
    const glm::vec3 seen((p_point.x * 2 - 1) * height * Aspect(), (p_point.y * 2 - 1) * height, p_point.z);
    return Owner().Position() + Owner().Rotation() * seen;
}

glm::vec3 Camera::ScreenToView(const glm::vec3& p_point) const
{
    // At least one pixel is assumed, so an empty picture doesn't divide by 0; z passes unchanged.
    return p_point / glm::vec3(glm::max(PixelSize(), 1), 1);
}

glm::vec3 Camera::ViewToScreen(const glm::vec3& p_point) const
{
    return p_point * glm::vec3(PixelSize(), 1);
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& p_point) const
{
    return ViewToScreen(WorldToView(p_point));
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& p_point) const
{
    return ViewToWorld(ScreenToView(p_point));
}

Ray Camera::ViewPointToRay(const glm::vec2& p_point) const
{
    const glm::vec3 near = ViewToWorld(glm::vec3(p_point, m_nearPlane));
    // Orthographic rays are parallel; the others spread from the camera's position. For these the
    // near plane must not be 0, or there is no direction to normalise.
    return {near, m_orthographic ? Owner().Forward() : glm::normalize(near - Owner().Position())};
}

Ray Camera::ScreenPointToRay(const glm::vec2& p_point) const
{
    // The 0 is only a filler: ViewPointToRay puts the near plane in its place.
    return ViewPointToRay(ScreenToView(glm::vec3(p_point, 0)));
}
