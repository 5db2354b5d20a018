#pragma once
// Small scripts that move objects.
#include "engine/object/Component.h"

/// Circles around a target and looks where it flies: birds, fireflies.
/// Kept for content: no scene, template or code uses it yet.
class FollowTarget : public Component
{
public:
    float m_moveSpeed = 0;      ///< metres per second; doubled while it is far behind
    float m_rotationSpeed = 0;  ///< degrees per second
    float m_rotationRadius = 0; ///< metres
    Ref<SceneObject> m_target;

    void Awake() override;
    void Update() override;

private:
    void Approach();

    float _angle = 0, _speed = 0;
    glm::vec3 _lastPosition{0};

    BOOST_DESCRIBE_CLASS(FollowTarget, (Component), (m_moveSpeed, m_rotationSpeed, m_rotationRadius, m_target), (), ())
};

/// Spins its object, and moves m_offset step by step to the distance m_radius.
class RotateThis : public Component
{
public:
    glm::vec3 m_speed{0}; ///< degrees in each fixed step
    Ref<SceneObject> m_offset;
    float m_radius = 0; ///< metres; a multiple of 0.5, the length of m_offset's steps

    void FixedUpdate() override;

    BOOST_DESCRIBE_CLASS(RotateThis, (Component), (m_speed, m_offset, m_radius), (), ())
};

/// Moves its object by a random distance at the start. Kept for content: no scene, template or code uses it yet.
class RandomOffset : public Component
{
public:
    float x_range = 0, y_range = 0, z_range = 0; ///< metres to either side

    void Awake() override;

    BOOST_DESCRIBE_CLASS(RandomOffset, (Component), (x_range, y_range, z_range), (), ())
};
