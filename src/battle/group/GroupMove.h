#pragma once
// Moves a squad group as one body over the navigation mesh.
//
// It turns an order (a point, several in a row, a teleportation) into a path for every unit, up to the unit's slot of the formation. It
// also checks whether the group has arrived, and pushes idle groups of one side apart. Belongs on the group's scene object, which stays at
// the origin; Centroid tells where the units are. After a scene change has begun, it runs on for a moment without squad and group.
#include "engine/object/Component.h"

#include <boost/describe/enum.hpp>
#include <glm/vec3.hpp>
#include <vector>

class SquadGroup;

/// The source of a movement order.
enum class MoveType
{
    Player = 0,
    AI = 1
};
BOOST_DESCRIBE_ENUM(MoveType, Player, AI)

class GroupMove : public Component
{
public:
    Ref<SquadGroup> m_group;
    std::vector<glm::vec3> m_orderPath; ///< corners of the planned order's path, set by OrderPathDisplay
    MoveType m_moveType = MoveType::Player;
    std::vector<Ref<SquadGroup>> m_groupsInContact; ///< mobile groups of its side that touched it in the last frame

    void Start() override;
    void Update() override;
    void SetGroup(const std::shared_ptr<SquadGroup>& p_group);

    // --- Questions ---
    /// The centre of its units, usually without those that lag behind; zero without units. Before the landing, where the group will stand.
    glm::vec3 Centroid() const;
    float Radius();
    bool HasDestination() const { return _waypointsIndex < _waypoints.size(); }
    const glm::vec3& CurrentDestination() const { return _currentDestination; }
    /// The group's home: where the last order of a player took it, or where it began.
    const glm::vec3& LastDestination() const { return _lastDestination; }
    void SetLastDestination(const glm::vec3& p_home) { _lastDestination = p_home; }
    float DistanceToDestination() const { return _distanceToDestination; }
    float MaxSpeed() const { return _maxSpeed; } ///< of the whole group, in metres per second
    glm::vec3 MoveOrigin() const;                ///< position of the hero, else of another unit, else the centre
    glm::vec3 Orientation() const;
    /// The offsets of a formation's slots from its middle: one slot, and the others on rings around it.
    static std::vector<glm::vec3> Formation(int p_total);
    static glm::vec3 OffsetPos(int p_index, int p_total); ///< one slot of Formation
    /// The offset that moves a point away from the edges of the mesh.
    glm::vec3 OffsetFromNavMesh(const glm::vec3& p_point, int p_count) const;

    // --- Orders ---
    void SetDestinationOrder(const glm::vec3& p_waypoint, MoveType p_moveOrderType);
    void SetPathOrder(const std::vector<glm::vec3>& p_waypoints, MoveType p_moveOrderType);
    void SetTeleportationOrder(const glm::vec3& p_destination);
    /// Goes on to the present destination, for instance after a fight.
    void ResumeDestination();
    /// Sets the destination and gives every unit its path there. When there is none, the units keep their old paths.
    void SetDestination(const glm::vec3& p_dest, bool p_startFromPreviousWaypoint);
    void UpdateCentroid();

    // --- Called periodically ---
    void UpdateRadius();
    void UpdateDistanceToDestination();
    void UpdateMaxSpeed();

private:
    void NextWaypoint();
    /// The path with corners moved away from the edges of the mesh.
    std::vector<glm::vec3> PathNormalize(const std::vector<glm::vec3>& p_corners) const;
    bool IsAtDestination() const;
    void UpdateDestination();
    /// Whether the group rests at its waypoint until the order is due again.
    bool PausesAtWaypoint() const;

    void RefreshGroupsInContact();
    void UpdateGroupInContact();
    /// Whether the destinations of both groups overlap and one group stands there.
    bool Disputes(GroupMove& p_other);
    /// The step away from the groups to which this one must give way.
    glm::vec3 Separation(const std::vector<Ref<SquadGroup>>& p_groups) const;

    static inline int _highestPriority = 0; ///< the next priority: a newer order gets a higher one

    int _priority = 0;
    bool _destinationCurrentReached = true;
    glm::vec3 _orientation{0};
    std::vector<glm::vec3> _path; ///< to the present destination; empty when none was found
    glm::vec3 _currentDestination{0};
    glm::vec3 _lastDestination{0};
    float _distanceToDestination = 0;
    float _maxSpeed = 0;
    std::vector<glm::vec3> _waypoints;
    std::size_t _waypointsIndex = 0;
    float _radius = -1;
    glm::vec3 _centroid{0};

    BOOST_DESCRIBE_CLASS(GroupMove, (Component), (UpdateRadius, UpdateDistanceToDestination, UpdateMaxSpeed), (), ())
};
