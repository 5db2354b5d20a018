#pragma once
// Moves a unit over the navigation mesh: along its own path, to a point, or between the samples of a replay.
//
// Usually the group hands out the paths; the unit's AI decides every 0.2 s whether it walks or stands. A unit that falls too far behind its
// group is late and runs back to the group's centre. When a unit boards, rides or leaves a turtle, its agent is off; BoardingPos moves it.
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
    static constexpr float RangePathReached = 1.5f;    ///< metres at which the unit heads for the next point of its path
    static constexpr float RangeDestReached = 0.75f;   ///< metres from the end of the path at which the unit stops in a battle
    static constexpr float RangeTargetReached = 0.25f; ///< metres from a single target point at which the unit stops

    Ref<Unit> m_unit;
    bool Late = false;               ///< too far behind its group
    bool DestinationReached = false; ///< the unit has reached the end of its path

    void Start() override;
    void FixedUpdate() override;
    void Update() override;
    void HandleEvent(const UnitFlagUpdateEvent& p_event);

    /// Prepares the agent, and puts the unit onto the mesh if it uses the mesh. Needs m_unit.
    void Init();

    // --- Orders ---
    /// Gives the unit a new path. Its points move onto the mesh when the mesh is near.
    void SetPath(const std::vector<glm::vec3>& p_pathMove);
    /// Places the unit at p_position.
    void SetPosition(const glm::vec3& p_position);
    void UpdateMoveOnPath();
    void UpdateMoveToPosition(const glm::vec3& p_position);
    void StopMove();
    /// Moves the unit from the replay's present sample to the next one.
    void SetReplayDestination(const glm::vec3& p_position, const glm::vec3& p_destination);
    void EnableOrientation(bool p_enable) { _rotationEnabled = p_enable; }
    void EnableAgent(bool p_enable);

    // --- Questions ---
    float MaxSpeed() const; ///< metres per second; not adapted to the group's speed
    float MaxSpeedInGroup() const;
    bool IsMoving() const;      ///< false also for a unit that is blocked by others
    bool IsAtEndOfPath() const; ///< false without a path
    /// From the unit to the next point of its path; zero without a path.
    glm::vec3 MoveDirection() const;
    const glm::vec3& Velocity() const { return _velocity; }
    void SetVelocity(const glm::vec3& p_velocity) { _velocity = {p_velocity.x, 0, p_velocity.z}; }
    /// 1 unless the unit lags behind its group; falls to 0 with the distance.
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
    bool _isHeldUp = false;     ///< should move, but hardly does
    glm::vec3 _progressFrom{0}; ///< position from which its progress is measured
    float _progressTime = 0;    ///< seconds since _progressFrom was set

    BOOST_DESCRIBE_CLASS(UnitMove, (Component), (), (), ())
};
