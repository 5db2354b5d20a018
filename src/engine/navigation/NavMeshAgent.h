#pragma once
// Walks its object over the navigation mesh: a soldier, a carriage, whatever finds its way.
//
// Agents advance by the clock's scaled time in the frame's navigation phase, before the updates; only then, and only
// when the agent has moved, is the object's place written. Whoever moves the object otherwise moves the agent along.
// Searches are done inside the call, so a path is never pending. While disabled it neither moves nor knows its distance.
#include "engine/object/Component.h"

#include <memory>

class dtPathCorridor;
class NavMeshPath;

class NavMeshAgent : public Component
{
public:
    float m_speed = 3.5f;         ///< metres per second; at 0 nobody pushes it aside either
    float m_acceleration = 8;     ///< metres per second and second
    float m_angularSpeed = 120;   ///< degrees per second
    float m_radius = 0.5f;        ///< the room it takes among other agents; 0 for none
    float m_height = 2;           ///< agents farther below or above do not meet
    float m_stoppingDistance = 0; ///< it comes to rest within this distance of its destination
    int m_avoidancePriority = 50; ///< it gives way to agents with a lower or the same number
    bool m_avoidance = true;      ///< off: it walks through other agents, and they through it
    bool m_updateRotation = true; ///< turns the object into the direction of its way
    bool m_autoRepath = true;     ///< looks for a new way when the mesh has changed; off: keeps to what is left of the old

    NavMeshAgent();
    ~NavMeshAgent() override;
    void OnEnable() override;
    void OnDisable() override;

    /// Goes to the nearest point of the mesh that can be reached. False when there is no mesh near it or the destination.
    bool SetDestination(const glm::vec3& p_destination);
    /// Follows a path that was calculated before. An invalid one only takes the old path away.
    bool SetPath(const NavMeshPath& p_path);
    /// Places the object exactly there, at rest and without a path. False, and nothing happens, when there is no mesh near.
    bool Warp(const glm::vec3& p_position);
    /// Comes to rest but keeps its path, until Resume.
    void Stop() { _stopped = true; }
    void Resume() { _stopped = false; }

    bool IsOnNavMesh();
    /// Also after the arrival, until a Warp or an invalid path.
    bool HasPath() const { return _hasPath; }
    /// Along the path. Exactly 0 on arrival and without a path, infinite off the mesh. At rest it is never more than the
    /// stopping distance, also when others push the agent a little.
    float RemainingDistance();
    const glm::vec3& Velocity() const { return _velocity; }
    void SetVelocity(const glm::vec3& p_velocity) { _velocity = p_velocity; }

private:
    friend class NavMeshTraffic;

    /// Finds its polygon again after the mesh or the object's place has changed. False off the mesh.
    bool Settle();
    bool FindWay(const glm::vec3& p_destination);
    void LookAhead();
    float StoppingDistance() const;
    /// Pushed a little by others, it stays where it came to rest: going back would only push them in turn.
    bool StaysAtRest() const;

    // One step of the traffic, in this order.
    glm::vec3 WantedVelocity();
    /// Somebody who gets nowhere by stepping aside walks straight on for a while and pushes.
    bool HasLostPatience(float p_time);
    void Accelerate(const glm::vec3& p_wanted, float p_time);
    void Advance(const glm::vec3& p_push, float p_time);
    /// Once a frame: the object follows.
    void MoveObject(float p_time);

    std::unique_ptr<dtPathCorridor> _corridor;
    glm::vec3 _velocity{0};
    glm::vec3 _objectPosition{0}; ///< as it was left; another one means that somebody else moved it
    glm::vec3 _destination{0};    ///< as asked for
    glm::vec3 _nextCorner{0}, _cornerAfter{0};
    float _remaining = 0;    ///< as of the last LookAhead
    float _restsWithin = -1; ///< the stopping distance with which it came to rest; below 0 while on its way
    float _nearest = 0;      ///< the least distance that remained so far
    float _stalled = 0;      ///< seconds since then
    unsigned _meshVersion = 0;
    bool _onMesh = false, _hasPath = false, _stopped = false, _moved = false, _lastCorner = false;

    BOOST_DESCRIBE_CLASS(NavMeshAgent, (Component),
                         (m_speed, m_acceleration, m_angularSpeed, m_radius, m_height, m_stoppingDistance, m_avoidancePriority, m_avoidance,
                          m_updateRotation, m_autoRepath, Stop, Resume),
                         (), ())
};
