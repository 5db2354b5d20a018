#pragma once
// An eye in the scene, looking along its object's forward axis. Cameras draw one after the other, by their order.
//
// Screen points are pixels of the camera's picture, view points run from 0 to 1; both count from the lower left, with the distance from the
// camera along its axis as z. The main camera is the running one with the tag "MainCamera" that was enabled first. An ImageEffect on the
// same object changes the finished picture.
#include "engine/object/Color.h"
#include "engine/object/Component.h"
#include "engine/physics/Ray.h"

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

class RenderTexture;

enum class ClearMode
{
    Sky,
    Color,
    Depth,
    Nothing
};
BOOST_DESCRIBE_ENUM(ClearMode, Sky, Color, Depth, Nothing)

class Camera : public Component
{
public:
    int m_order = 0; ///< lower ones draw first
    ClearMode m_clearMode = ClearMode::Color;
    Color m_clearColor{0, 0, 0, 1};
    std::uint32_t m_cullingMask = 0xffffffff; ///< one bit for each layer it sees
    bool m_orthographic = false;
    float m_orthographicSize = 5; ///< half the height of the picture, in units of the world
    float m_fieldOfView = 60;     ///< degrees from the lower to the upper edge
    float m_nearPlane = 0.3f;
    float m_farPlane = 1000;

    void OnEnable() override;
    void OnDisable() override;

    static Camera* Main();
    /// All running cameras, in drawing order.
    static std::vector<std::shared_ptr<Camera>> Running();

    /// Draws into this texture instead of the screen; null for the screen.
    void SetTarget(std::shared_ptr<RenderTexture> p_target) { _target = std::move(p_target); }
    const std::shared_ptr<RenderTexture>& Target() const { return _target; }
    /// The picture's size in pixels.
    glm::ivec2 PixelSize() const;
    float Aspect() const;

    glm::mat4 View() const;
    glm::mat4 Projection() const;
    glm::mat4 ViewProjection() const { return Projection() * View(); }

    glm::vec3 WorldToView(const glm::vec3& p_point) const;
    glm::vec3 ViewToWorld(const glm::vec3& p_point) const;
    glm::vec3 WorldToScreen(const glm::vec3& p_point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& p_point) const;
    glm::vec3 ScreenToView(const glm::vec3& p_point) const;
    glm::vec3 ViewToScreen(const glm::vec3& p_point) const;
    /// The ray begins at the near plane.
    Ray ScreenPointToRay(const glm::vec2& p_point) const;
    Ray ViewPointToRay(const glm::vec2& p_point) const;

private:
    std::shared_ptr<RenderTexture> _target;

    BOOST_DESCRIBE_CLASS(Camera, (Component),
                         (m_order, m_clearMode, m_clearColor, m_cullingMask, m_orthographic, m_orthographicSize, m_fieldOfView, m_nearPlane,
                          m_farPlane),
                         (), ())
};
