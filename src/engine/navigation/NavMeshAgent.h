#pragma once
// Moves its object over the navigation mesh.
//
// Agents move in scaled time, in the frame's navigation phase before the updates. An agent that neither walks nor is pushed leaves its
// object's position alone. Other code that moves the object moves the agent, too. A disabled agent doesn't move, and its remaining
// distance is infinite.
#include "engine/object/Component.h"

#include <memory>

class dtPathCorridor;
class NavMeshPath;

class NavMeshAgent : public Component
{
public:
    float m_speed = 3.5f;         ///< metres per second; at 0, others can't push it aside
    float m_acceleration = 8;     ///< metres per second, each second
    float m_angularSpeed = 120;   ///< degrees per second
    float m_radius = 0.5f;        ///< the room it takes among other agents; 0 for none
    float m_height = 2;           ///< agents farther below or above than the height of the taller one are ignored
    float m_stoppingDistance = 0; ///< it comes to rest within this distance of its destination
    int m_avoidancePriority = 50; ///< it gives way to agents with a lower or the same number
    bool m_avoidance = true;      ///< if off, it walks through other agents, and they through it
    bool m_updateRotation = true; ///< turns the object in its walking direction
    bool m_autoRepath = true;     ///< searches a new path when the mesh has changed; if off, keeps what is left of the old one

    NavMeshAgent();
    ~NavMeshAgent() override;
    void OnEnable() override;
    void OnDisable() override;

    /// Goes to the point of the mesh nearest to p_destination that can be reached. Returns false and removes the old path when no mesh is
    /// near the agent or the destination, or while disabled.
    bool SetDestination(const glm::vec3& p_destination);
    /// Follows a calculated path. An invalid one only removes the old path.
    bool SetPath(const NavMeshPath& p_path);
    /// Places the object exactly there, at rest and without a path. Returns false and does nothing when no mesh is near, or while disabled.
    bool Warp(const glm::vec3& p_position);
    /// Stops until Resume, but keeps the path.
    void Stop() { _stopped = true; }
    void Resume() { _stopped = false; }

    bool IsOnNavMesh();
    /// Still true after the arrival. False after a Warp, when no path was found, off the mesh and while disabled.
    bool HasPath() const { return _hasPath; }
    /// Measured along the path. Exactly 0 at the destination and without a path, infinite off the mesh. After the arrival, it stays within
    /// the stopping distance even when others push the agent a little.
    float RemainingDistance();
    const glm::vec3& Velocity() const { return _velocity; }
    void SetVelocity(const glm::vec3& p_velocity) { _velocity = p_velocity; }

private:
    friend class NavMeshTraffic;

    /// Finds the agent's polygon and path again after the mesh or the object's place has changed. False off the mesh and while disabled.
    bool Settle();
    bool FindWay(const glm::vec3& p_destination);
    void LookAhead();
    float StoppingDistance() const;
    /// Whether the agent still rests. Pushed a little by others, it doesn't go back, or it would push them in turn.
    bool StaysAtRest() const;

    // Called by NavMeshTraffic, in this order.
    glm::vec3 WantedVelocity();
    /// Whether the agent has got no nearer for a while. It then stops avoiding others and pushes past them.
    bool HasLostPatience(float p_time);
    void Accelerate(const glm::vec3& p_wanted, float p_time);
    void Advance(const glm::vec3& p_push, float p_time);
    /// Once a frame: moves and turns the object.
    void MoveObject(float p_time);

    std::unique_ptr<dtPathCorridor> _corridor;
    glm::vec3 _velocity{0};
    glm::vec3 _objectPosition{0}; ///< as last read or written; if it differs, other code has moved the object
    glm::vec3 _destination{0};    ///< as ordered, perhaps off the mesh
    glm::vec3 _nextCorner{0}, _cornerAfter{0};
    float _remaining = 0;    ///< distance left at the last LookAhead
    float _restsWithin = -1; ///< stopping distance at the arrival; below 0 on the way
    float _nearest = 0;      ///< smallest distance left on this path so far
    float _stalled = 0;      ///< seconds without getting nearer
    unsigned _meshVersion = 0;
    bool _onMesh = false, _hasPath = false, _stopped = false, _moved = false, _lastCorner = false;

    BOOST_DESCRIBE_CLASS(NavMeshAgent, (Component),
                         (m_speed, m_acceleration, m_angularSpeed, m_radius, m_height, m_stoppingDistance, m_avoidancePriority, m_avoidance,
                          m_updateRotation, m_autoRepath, Stop, Resume),
                         (), ())
};
