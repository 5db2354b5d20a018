/*
 * Works through a list of points with a navigation agent that it adds itself. Load takes the first
 * point; after that, Update checks for arrival and starts the next leg, and an empty list
 * completes the path. Completion, destruction and the end of the battle all lead to EndPath, which
 * a flag keeps from raising its events twice.
 */
#include "sequence/motion/NavMeshPathFollower.h"

#include "core/event/NotificationCenter.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/object/World.h"
#include "sequence/engine/SequenceSystem.h"
#include "world/Map.h"

#include <glm/geometric.hpp>
#include <limits>

void NavMeshPathFollower::Awake()
{
    NotificationSystem::Subscribe(this);
}

void NavMeshPathFollower::Load()
{
    _progressDistance = 0;
    _followingPath = true;
    MoveToNextWaypoint();
}

void NavMeshPathFollower::Update()
{
    if (!_followingPath || !_agent)
        return;
    if (HasArrived())
        MoveToNextWaypoint();
    if (m_notifyProgressDistance > 0 && !m_notifyProgress.empty())
        UpdateProgress();
}

/// Also true when no path was found: otherwise the object would wait for ever.
bool NavMeshPathFollower::HasArrived() const
{
    return !_agent->HasPath() || _agent->RemainingDistance() == 0;
}

void NavMeshPathFollower::MoveToNextWaypoint()
{
    if (m_waypoints.empty())
    {
        _followingPath = false;
        OnCompletePath();
        return;
    }
    // With points A, B and C, Load places the object on A and sets a path to B. Arrival takes B
    // off the list and heads for C. After C the list is empty, and the next arrival check
    // completes the path.
    const glm::vec3 reached = m_waypoints.front();
    m_waypoints.erase(m_waypoints.begin());
    Owner().SetPosition(reached);
    if (!_agent)
        CreateAgent();
    // Starts measuring from the new point, so that a jump does not count as distance travelled.
    _previousPosition = reached;
    _agent->Warp(reached);
    if (m_waypoints.empty())
        return;
    NavMeshPath path;
    NavMesh::CalculatePath(Map::NavMeshPositionFromMapPosition(reached), Map::NavMeshPositionFromMapPosition(m_waypoints.front()),
                           NavMesh::kAllAreas, path);
    _agent->SetPath(path);
}

void NavMeshPathFollower::CreateAgent()
{
    _agent = Owner().AddComponent<NavMeshAgent>();
    _agent->m_speed = m_speed;
    _agent->m_radius = 0;
    _agent->m_height = 0.1f;
    // Leaves no noticeable run-up: the agent is at its full speed at once.
    _agent->m_acceleration = std::numeric_limits<float>::max();
    _agent->m_angularSpeed = 360;
    _agent->m_autoRepath = false;
    _agent->m_avoidance = false;
    _agent->m_updateRotation = m_agentUpdateRotation;
}

void NavMeshPathFollower::UpdateProgress()
{
    const glm::vec3 position = Owner().Position();
    _progressDistance += glm::distance(position, _previousPosition);
    _previousPosition = position;
    if (_progressDistance <= m_notifyProgressDistance)
        return;
    // Keeps the surplus: with an interval of 5, a distance of 5.3 raises the event and leaves 0.3.
    // At most one event is raised per update; a larger surplus waits for the next.
    _progressDistance -= m_notifyProgressDistance;
    if (const auto agent = SequenceSystem::Agent(m_notifySequenceObject))
        SequenceSystem::TriggerEventOnAgent(agent, m_notifyProgress);
    else
        Quorvel::NotificationCenter::Notify(this, m_notifyProgress);
}

void NavMeshPathFollower::EndPath()
{
    // The flag is set before the events go out, so a call that they cause returns here.
    if (std::exchange(_end, true) || m_notifyAtEnd.empty())
        return;
    SequenceSystem::TriggerEvent(m_notifySequenceObject, m_notifyAtEnd);
    SequenceSystem::TriggerEvent(this, m_notifyAtEnd);
}

void NavMeshPathFollower::OnCompletePath()
{
    // Comes before the destruction, so that listeners get the event while the object and its
    // children still exist.
    EndPath();
    if (!m_destroyAtEnd)
        return;
    for (const auto& child : Owner().Children())
        Destroy(child.get());
    Destroy(&Owner(), 2);
}
