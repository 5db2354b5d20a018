#pragma once
// Moves a unit over the navigation mesh: along its own path, to a point, or between the samples of a replay.
//
// The group hands out the paths, the unit's AI says every 0.2 s whether it walks or stands. A unit that falls too far behind
// its group is late and runs back to the group's centre. While the unit rides or jumps, its agent is off: nothing may place
// or steer it then.
#include "battle/unit/UnitEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <vector>

class NavMeshAgent;

class UnitMove : public Component,
                 public Hears<UnitMove, UnitFlagUpdateEvent>
{
public:
    static constexpr float RangePathReached = 1.5f;    ///< a point of the path counts as reached within this distance
    static constexpr float RangeDestReached = 0.75f;   ///< where it comes to rest at the end of its path
    static constexpr float RangeTargetReached = 0.25f; ///< and when it walks to a single point

    Ref<Unit> m_unit;
    bool Late = false;               ///< too far behind its group
    bool DestinationReached = false; ///< the end of the path

    void Start() override;
    void FixedUpdate() override;
    void Update() override;
    void HandleEvent(const UnitFlagUpdateEvent& p_event);

    /// Prepares the agent, once the unit is known.
    void Init();

    // --- Orders ---
    /// Each point moves to the mesh when it is near.
    void SetPath(const std::vector<glm::vec3>& p_pathMove);
    /// At once.
    void SetPosition(const glm::vec3& p_position);
    void UpdateMoveOnPath();
    void UpdateMoveToPosition(const glm::vec3& p_position);
    void StopMove();
    /// From the sample of this frame to the next one.
    void SetReplayDestination(const glm::vec3& p_position, const glm::vec3& p_destination);
    void EnableOrientation(bool p_enable) { _rotationEnabled = p_enable; }
    void EnableAgent(bool p_enable);

    // --- Questions ---
    float MaxSpeed() const; ///< metres per second, by its stats, its mood and the ground
    float MaxSpeedInGroup() const;
    bool IsMoving() const;      ///< as it looks: who gets nowhere behind the backs of others stands
    bool IsAtEndOfPath() const; ///< as near as it comes; false without one
    /// To the present point of its path; zero without one.
    glm::vec3 MoveDirection() const;
    const glm::vec3& Velocity() const { return _velocity; }
    void SetVelocity(const glm::vec3& p_velocity) { _velocity = {p_velocity.x, 0, p_velocity.z}; }
    /// How firmly it holds to its group, from 0 to 1.
    float CohesionCoef() const;

private:
    void UpdateMovePriority();
    int MovePriority() const;
    void UpdateMoveSize();
    void UpdateOrientation();
    void UpdateProgress();
    glm::vec3 WantedDirection() const;
    void TakeAgentVelocity();

    bool AgentRuns() const;
    void WarpTo(const glm::vec3& p_position);
    bool CheckLate() const;
    void SkipPointsBehindGroup();
    void PathFollowing();
    void MoveAtHome();
    glm::vec3 Position() const;

    Ref<NavMeshAgent> _agent;
    glm::vec3 _velocity{0};
    std::vector<glm::vec3> _pathMoveOrder;
    std::size_t _indexPath = 0;
    bool _init = false;
    bool _rotationEnabled = true;
    bool _replayRotation = false;
    glm::vec3 _lastDest{0};
    glm::vec3 _lastPosition{0};
    glm::vec3 _replayDestination{0};
    glm::vec3 _replayOrientation{0};
    float _replayIndex = 0;
    float _distDestination = 0;
    bool _isHeldUp = false;     ///< wants to go on, and hardly does
    glm::vec3 _progressFrom{0}; ///< where it was when that was asked last
    float _progressTime = 0;    ///< seconds since then

    BOOST_DESCRIBE_CLASS(UnitMove, (Component), (), (), ())
};
