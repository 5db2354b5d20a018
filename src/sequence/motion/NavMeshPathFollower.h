#pragma once
// Moves its object from point to point over the navigation mesh, and raises events on the way and at the end. Scripts make one with
// CreateNavMeshPathFollower; it is destroyed at the end.
//
// The object begins at the first point, and jumps to a point that no path reaches.
#include "battle/flow/BattleEvents.h"
#include "core/event/NotificationSystem.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>
#include <string>
#include <vector>

class NavMeshAgent;

class NavMeshPathFollower : public Component,
                            public Hears<NavMeshPathFollower, BattleExitEvent>
{
public:
    float m_speed = 0;                  ///< metres per second
    std::vector<glm::vec3> m_waypoints; ///< still to reach, the next one first
    bool m_destroyAtEnd = false;        ///< destroys the children at the end, and the object 2 s later
    Ref<Object> m_notifySequenceObject; ///< its agent gets both events; without an agent, observers get the progress event
    float m_notifyProgressDistance = 0; ///< metres between two progress events; not above 0: none
    std::string m_notifyProgress;
    std::string m_notifyAtEnd; ///< raised once, however the path ends; on this component's sequences, too, unless it is destroyed
    bool m_agentUpdateRotation = true;

    void Awake() override;
    void Update() override;
    void OnDestroy() override { EndPath(); }
    void HandleEvent(const BattleExitEvent&) { EndPath(); }

    /// Starts the movement. Set all fields first.
    void Load();

private:
    bool HasArrived() const;
    void MoveToNextWaypoint();
    void CreateAgent();
    void UpdateProgress();
    void EndPath();
    void OnCompletePath();

    float _progressDistance = 0; ///< metres travelled towards the next progress event
    glm::vec3 _previousPosition{0};
    Ref<NavMeshAgent> _agent;
    bool _followingPath = false;
    bool _end = false;

    BOOST_DESCRIBE_CLASS(NavMeshPathFollower, (Component), (), (), ())
};
