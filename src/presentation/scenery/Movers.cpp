/*
 * Moves objects with three independent scripts. FollowTarget aims each frame at a point that
 * circles its target, and turns along the way it really went since the last frame. RotateThis
 * works in fixed steps, RandomOffset once in Awake.
 */
#include "presentation/scenery/Movers.h"

#include "core/util/GeometryUtils.h"
#include "engine/object/World.h"
#include "engine/platform/Random.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

using Quorvel::Utils::Direction;

namespace
{
constexpr float kFarBehind = 2;   ///< metres
constexpr float kArrived = 0.05f; ///< metres
constexpr float kDrift = 0.5f;    ///< metres in each fixed step
} // namespace

void FollowTarget::Awake()
{
    _speed = m_moveSpeed;
    // Starts at the object's own place, so that the first Update sees no false jump from the
    // origin.
    _lastPosition = Owner().Position();
}

void FollowTarget::Update()
{
    if (m_target)
        Approach();
    const glm::vec3 position = Owner().Position();
    // Without movement there is no direction to look along, so the old rotation stays.
    if (position != _lastPosition)
        Owner().SetRotation(LookRotation(position - _lastPosition));
    _lastPosition = position;
}

void FollowTarget::Approach()
{
    const float seconds = Clock::Current().DeltaTime();
    _angle += m_rotationSpeed * seconds;
    const float angle = glm::radians(_angle);
    const glm::vec3 aim = m_target->Position() + glm::vec3(std::cos(angle), 0, std::sin(angle)) * m_rotationRadius;
    Owner().SetLocalPosition(Owner().LocalPosition() + Direction(aim - Owner().Position()) * seconds * _speed);
    // Measured after the move, so the new speed counts from the next call on.
    _speed = glm::distance(aim, Owner().Position()) > kFarBehind ? 2 * m_moveSpeed : m_moveSpeed;
}

void RotateThis::FixedUpdate()
{
    Owner().SetLocalRotation(Owner().LocalRotation() * FromEuler(m_speed));
    if (!m_offset)
        return;
    const glm::vec3 goal(m_radius, 0, 0), way = goal - m_offset->LocalPosition();
    // With m_radius 1 and a start at 0, the steps reach 0.5 and 1; the last bit is set exactly,
    // which removes rounding errors.
    m_offset->SetLocalPosition(glm::length(way) < kArrived ? goal : m_offset->LocalPosition() + Direction(way) * kDrift);
}

void RandomOffset::Awake()
{
    const auto stray = [](float p_range) { return Random::Decor::Range(-p_range, p_range); };
    const glm::vec3 offset(stray(x_range), stray(y_range), stray(z_range));
    Owner().SetLocalPosition(Owner().LocalPosition() + offset);
}
