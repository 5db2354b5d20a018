#pragma once
// Carries its object from point to point over the navigation mesh, a rolling boulder for instance, and tells sequences how far
// it has come and when it has arrived. Scripts make one with CreateNavMeshPathFollower; it goes by itself at the end.
//
// It begins at the first point. Where no way leads to a point it stands there all the same, a frame later.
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
    bool m_destroyAtEnd = false;        ///< what it carries goes at once, itself 2 s later
    Ref<Object> m_notifySequenceObject; ///< whose sequences hear of it; none: observers of the progress' name do
    float m_notifyProgressDistance = 0; ///< metres between two progress events; not above 0: none
    std::string m_notifyProgress;
    std::string m_notifyAtEnd; ///< its own sequences hear this one, too; once, whatever ends the way
    bool m_agentUpdateRotation = true;

    void Awake() override;
    void Update() override;
    void OnDestroy() override { EndPath(); }
    void HandleEvent(const BattleExitEvent&) { EndPath(); }

    /// Sets off, once everything above is set.
    void Load();

private:
    bool HasArrived() const;
    void MoveToNextWaypoint();
    void CreateAgent();
    void UpdateProgress();
    void EndPath();
    void OnCompletePath();

    float _progressDistance = 0; ///< since the last progress event
    glm::vec3 _previousPosition{0};
    Ref<NavMeshAgent> _agent;
    bool _followingPath = false;
    bool _end = false;

    BOOST_DESCRIBE_CLASS(NavMeshPathFollower, (Component), (), (), ())
};
