#pragma once
// Small scripts that control the rotation or scale of their object.
#include "engine/object/Component.h"

/// Turns its object towards the camera's position. With an orthographic camera the object leans, most of all at the edges of the picture:
/// use a LockRotation with the camera's angle instead. Kept for content: no scene, template or code uses it yet.
class MakeBillboard : public Component
{
public:
    void LateUpdate() override;

    BOOST_DESCRIBE_CLASS(MakeBillboard, (Component), (), (), ())
};

/// Turns its object towards the ground under the camera. Kept for content: no scene, template or code uses it yet.
class OrientTowardCamera : public Component
{
public:
    void LateUpdate() override;

    BOOST_DESCRIBE_CLASS(OrientTowardCamera, (Component), (), (), ())
};

/// Kept for content: no scene, template or code uses it yet.
class KeepOrientation : public Component
{
public:
    glm::vec3 _orientation{0}; ///< degrees, in the world; content sets it

    void LateUpdate() override { Owner().SetRotation(FromEuler(_orientation)); }

    BOOST_DESCRIBE_CLASS(KeepOrientation, (Component), (_orientation), (), ())
};

/// Keeps the world rotation of its object at m_rotation, from the first frame on.
class LockRotation : public Component
{
public:
    glm::vec3 m_rotation{0}; ///< degrees, in the world

    void Start() override { LateUpdate(); }
    void LateUpdate() override { Owner().SetRotation(FromEuler(m_rotation)); }

    BOOST_DESCRIBE_CLASS(LockRotation, (Component), (m_rotation), (), ())
};

/// Kept for content: no scene, template or code uses it yet.
class KeepdRotationInWorldSpace : public Component
{
public:
    glm::vec3 m_WorldRotation{0}; ///< degrees

    void Start() override { LateUpdate(); }
    void LateUpdate() override { Owner().SetRotation(FromEuler(m_WorldRotation)); }

    BOOST_DESCRIBE_CLASS(KeepdRotationInWorldSpace, (Component), (m_WorldRotation), (), ())
};

/// Kept for content: no scene, template or code uses it yet.
class LockScale : public Component
{
public:
    glm::vec3 m_scale{1};
    bool m_update = true; ///< off: set only at the start

    void Start() override { Owner().SetLocalScale(m_scale); }
    void LateUpdate() override
    {
        if (m_update)
            Owner().SetLocalScale(m_scale);
    }

    BOOST_DESCRIBE_CLASS(LockScale, (Component), (m_scale, m_update), (), ())
};
