/*
 * Tracks where a squad group is and leads it along its waypoints in formation. An order stores the
 * waypoints, and NextWaypoint sends the current one to SetDestination, which finds one path,
 * shifts its corners away from the mesh's edges and gives it to the units, each with its own end
 * slot. Update first refreshes the centroid and the contacts, which the later steps read; unless
 * the group fights, it then detects arrival, starts the next leg and lets a resting group make
 * room. _priority rises with each new leg, and in Separation the group with the lower one yields.
 */
#include "battle/group/GroupMove.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/deployment/DeploymentSystem.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitMove.h"
#include "core/util/GeometryUtils.h"
#include "engine/navigation/NavMesh.h"
#include "plan/order/Order.h"
#include "sequence/engine/SequenceSystem.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "world/Map.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <ranges>

using Quorvel::Utils::Direction;

namespace
{
constexpr int kSecondRingStart = 25; ///< degrees by which every second ring is turned
constexpr float kRingGrowth = 1.5f;
constexpr int kProbeStep = 15;      ///< degrees
constexpr float kProbeReach = 0.2f; ///< metres
constexpr int kMostStepsFromBorders = 11;

bool Stands(const Unit* p_unit)
{
    return p_unit && p_unit->m_transform;
}

/// The direction away from near edges of the mesh; zero when there are none, or when they lie on opposite sides.
glm::vec3 AwayFromBorders(const glm::vec3& p_point, float p_distance)
{
    glm::vec3 away(0);
    // Each probe that finds no mesh pushes the sum the opposite way. With an edge to the east the
    // probes around 0 degrees miss and the result points west; in a narrow corridor the misses on
    // both sides cancel out.
    for (int angle = 0; angle < 360; angle += kProbeStep)
    {
        const float radians = glm::radians(static_cast<float>(angle));
        const glm::vec3 probe = p_distance * glm::vec3(std::cos(radians), 0, std::sin(radians));
        if (!NavMesh::SamplePosition(p_point + probe, kProbeReach))
            away -= probe;
    }
    return Direction(away);
}
} // namespace

// --- Start and update ---

void GroupMove::SetGroup(const std::shared_ptr<SquadGroup>& p_group)
{
    m_group = p_group;
    if (p_group->m_team == TeamPlayer::Passive)
        _centroid = p_group->m_squad->Position();
}

void GroupMove::Start()
{
    m_moveType = MoveType::AI;
    _priority = _highestPriority++;
    CallRepeatedly("UpdateRadius", 0, 0.5f);
    CallRepeatedly("UpdateDistanceToDestination", 0, 0.1f);
    CallRepeatedly("UpdateMaxSpeed", 0.2f, 0.2f);

    // The zero vector stands for "not set", here and for the squad's position below. An order
    // given before Start therefore keeps its destination.
    if (_currentDestination == glm::vec3(0))
        _currentDestination = Centroid();
    if (!m_group || !m_group->m_squad)
        return;
    _lastDestination = m_group->m_squad->Position();
    if (_lastDestination == glm::vec3(0))
        _lastDestination = MoveOrigin();
}

void GroupMove::Update()
{
    if (!m_group)
        return;
    UpdateCentroid();
    RefreshGroupsInContact();
    // A group that fights neither goes on to its next waypoint nor makes room for others.
    if (m_group->IsAggressive())
        return;
    UpdateDestination();
    UpdateGroupInContact();
}

// --- Where it is ---

void GroupMove::UpdateCentroid()
{
    if (!m_group)
        return;
    glm::vec3 together(0), late(0);
    int togetherCount = 0, lateCount = 0;
    for (const Ref<Unit>& unit : m_group->m_units)
        if (Stands(unit.Get()) && unit->m_move)
        {
            const bool isLate = unit->m_move->Late;
            (isLate ? late : together) += unit->m_transform->Position();
            ++(isLate ? lateCount : togetherCount);
        }
    // One unit alone doesn't count as the group while several lag behind. If all lag, they are the group.
    const bool followLate = togetherCount == 0 || (togetherCount == 1 && lateCount > 1);
    // Examples: one unit together and three late give the mean of the three; one and one give the
    // unit that keeps up. With no standing unit the max avoids a division by 0 and the centroid
    // becomes the zero vector.
    _centroid = followLate ? late / static_cast<float>(std::max(lateCount, 1)) : together / static_cast<float>(togetherCount);
}

glm::vec3 GroupMove::Centroid() const
{
    // While the battle waits for the landing, the units' transforms aren't used: a defender is
    // where its squad was placed, an attacker where its hero is to be deployed.
    if (!m_group || BattleSystem::Status() != BattleStatus::WaitingLanding)
        return _centroid;
    if (m_group->m_team == TeamPlayer::Passive)
        return m_group->m_squad ? m_group->m_squad->Position() : _centroid;
    return m_group->m_hero ? DeploymentSystem::GetDeploymentPositionForUnit(m_group->m_hero->m_id) : _centroid;
}

glm::vec3 GroupMove::MoveOrigin() const
{
    if (!m_group)
        return _centroid;
    // A path starts where a unit stands, at the hero if there is one, because the mean of several
    // positions can lie off the mesh. The centroid is only the last resort.
    const auto& units = m_group->m_units;
    const auto hero =
        std::ranges::find_if(units, [](const Ref<Unit>& p_unit) { return Stands(p_unit.Get()) && p_unit->m_unitData->m_isHero; });
    if (hero != units.end())
        return (*hero)->m_transform->Position();
    return !units.empty() && Stands(units[0].Get()) ? units[0]->m_transform->Position() : Centroid();
}

glm::vec3 GroupMove::Orientation() const
{
    if (m_group && m_group->m_team == TeamPlayer::Passive)
        return m_orderPath.size() > 1 ? m_orderPath[1] - m_orderPath[0] : glm::vec3(0);
    return BattleSystem::Status() == BattleStatus::InBattle ? _orientation : glm::vec3(0);
}

float GroupMove::Radius()
{
    if (_radius < GlobalDataManager::Data().m_groupRadiusMin)
        UpdateRadius();
    return _radius;
}

void GroupMove::UpdateRadius()
{
    if (!m_group || !m_group->m_squad)
        return;
    const auto counts = [](const Ref<Unit>& p_unit)
    { return Stands(p_unit.Get()) && !p_unit->HasFlag(UnitFlag::Dead) && !(p_unit->m_move && p_unit->m_move->Late); };
    _radius = Squad::Radius(static_cast<int>(std::ranges::count_if(m_group->m_units, counts)));
}

void GroupMove::UpdateDistanceToDestination()
{
    _distanceToDestination = Quorvel::Utils::NavMeshDistance(Centroid(), _currentDestination);
}

void GroupMove::UpdateMaxSpeed()
{
    if (!m_group)
        return;
    float sum = 0;
    int count = 0;
    bool waits = false;
    // The hero's speed counts only when the hero is alone. Example: soldiers with 4, 4 and 1 give
    // a mean of 3; while a living one is late and m_unitMoveWaitLate is 0.5, the group's speed is
    // 1.5, so that the late one can catch up.
    for (const Ref<Unit>& unit : m_group->m_units)
        if (unit && unit->m_move && (!unit->m_unitData->m_isHero || m_group->m_units.size() == 1))
        {
            sum += unit->m_move->MaxSpeed();
            ++count;
            waits = waits || (unit->m_move->Late && !unit->HasFlag(UnitFlag::Dead));
        }
    _maxSpeed = count == 0 ? 0 : sum / static_cast<float>(count) * (waits ? GlobalDataManager::Data().m_unitMoveWaitLate : 1);
}

// --- Formation ---

std::vector<glm::vec3> GroupMove::Formation(int p_total)
{
    const GlobalData& data = GlobalDataManager::Data();
    std::vector<glm::vec3> slots{glm::vec3(0)};
    const auto missing = [&] { return p_total - static_cast<int>(slots.size()); };
    // Angles are whole degrees, so a ring may hold more units than planned.
    const auto step = [&] { return 360 / std::clamp(missing(), 1, std::max(data.m_maxSpotOnSquadCircle, 1)); };

    float radius = data.m_unitSeparation;
    int start = 0, angle = 0, degrees = step();
    while (missing() > 0)
    {
        if (angle >= start + 360)
        {
            // The ring is full. The step is taken anew from the units still missing, so a last
            // ring of 3 spreads them 120 degrees apart.
            degrees = step();
            start = start == 0 ? kSecondRingStart : 0;
            angle = start;
            radius *= kRingGrowth;
        }
        const float radians = glm::radians(static_cast<float>(angle));
        slots.emplace_back(radius * std::cos(radians), 0, radius * std::sin(radians));
        angle += degrees;
    }

    // Moves the slots so that their mean is 0 and the group's middle falls on its destination. Two
    // units at 0 and r end at -r/2 and r/2.
    glm::vec3 middle(0);
    for (const glm::vec3& slot : slots)
        middle += slot / static_cast<float>(slots.size());
    for (glm::vec3& slot : slots)
        slot -= middle;
    return slots;
}

glm::vec3 GroupMove::OffsetPos(int p_index, int p_total)
{
    return Formation(p_total).at(static_cast<std::size_t>(p_index));
}

glm::vec3 GroupMove::OffsetFromNavMesh(const glm::vec3& p_point, int p_count) const
{
    const float separation = GlobalDataManager::Data().m_unitSeparation;
    glm::vec3 offset(0);
    // Each step probes again from the shifted point, up to 11 steps from a count of 0, and the
    // loop stops as soon as no edge is near or opposite edges balance. A higher p_count allows
    // fewer steps.
    for (int count = p_count; count < kMostStepsFromBorders; ++count)
    {
        const glm::vec3 step = AwayFromBorders(p_point + offset, separation);
        if (step == glm::vec3(0))
            break;
        offset += step;
    }
    return offset;
}

// --- Orders ---

void GroupMove::SetDestinationOrder(const glm::vec3& p_waypoint, MoveType p_moveOrderType)
{
    m_moveType = p_moveOrderType;
    _waypoints = {p_waypoint};
    _waypointsIndex = 0;
    UpdateCentroid();
    NextWaypoint();
}

void GroupMove::SetPathOrder(const std::vector<glm::vec3>& p_waypoints, MoveType p_moveOrderType)
{
    if (!m_group)
        return;
    m_moveType = p_moveOrderType;
    _waypoints = p_waypoints;
    _waypointsIndex = 0;

    Value way = Value::NewListOf<glm::vec3>();
    way.Add(MoveOrigin());
    for (const glm::vec3& point : p_waypoints)
        way.Add(point);
    for (const auto& unit : m_group->Units())
        if (const auto& sequence = unit->m_unitData->m_specificGroupMoveSequence)
            SequenceSystem::PlaySequence(sequence, Value::Of({{"path", way}}).AsDictionary(), m_group, m_group->m_transform, nullptr);

    UpdateCentroid();
    NextWaypoint();
}

void GroupMove::NextWaypoint()
{
    if (!HasDestination())
        return;
    _destinationCurrentReached = false;
    // A new leg makes this order the newest, so in Separation groups with older legs give way to
    // this one.
    _priority = _highestPriority++;
    SetDestination(_waypoints[_waypointsIndex], true);
}

void GroupMove::ResumeDestination()
{
    UpdateCentroid();
    // After a fight or a teleport the units needn't stand near the previous waypoint, so the path
    // starts at MoveOrigin instead. The waypoint index and the priority stay as they were.
    SetDestination(_currentDestination, false);
}

void GroupMove::SetDestination(const glm::vec3& p_dest, bool p_startFromPreviousWaypoint)
{
    if (!m_group)
        return;
    _orientation = p_dest - Centroid();
    _currentDestination = Map::NavMeshPositionFromMapPosition(p_dest);
    // A waypoint may lie off the mesh, where no path can begin.
    const glm::vec3 start = p_startFromPreviousWaypoint && _waypointsIndex > 0
                                ? Map::NavMeshPositionFromMapPosition(_waypoints[_waypointsIndex - 1])
                                : MoveOrigin();
    // One buffer for all groups: PathNormalize copies its corners before the next call overwrites
    // them. It must not be used from two threads.
    static NavMeshPath way;
    NavMesh::CalculatePath(start, _currentDestination, NavMesh::kAllAreas, way);
    _path = PathNormalize(way.m_corners);
    if (_path.empty())
        return;

    // All units share the path's corners after the first one, but each ends at its own slot.
    std::vector<glm::vec3> unitPath(_path.begin() + (_path.size() > 1 ? 1 : 0), _path.end());
    const std::vector<glm::vec3> slots = Formation(static_cast<int>(m_group->m_units.size()));
    const float separation = GlobalDataManager::Data().m_unitSeparation;
    std::size_t slot = 0;
    for (const Ref<Unit>& unit : m_group->m_units)
        if (unit && unit->m_move)
        {
            unitPath.back() = _path.back() + slots[slot++] * separation;
            unit->m_move->SetPath(unitPath);
        }
}

std::vector<glm::vec3> GroupMove::PathNormalize(const std::vector<glm::vec3>& p_corners) const
{
    std::vector<glm::vec3> corners = p_corners;
    // The shortest path bends right at the edges of the mesh, where a group has no room, so
    // corners near an edge are shifted inwards.
    for (glm::vec3& corner : corners)
        corner += OffsetFromNavMesh(corner, 0);
    // Only the last waypoint may move: the path leads exactly through the others.
    if (!corners.empty() && _waypointsIndex + 1 < _waypoints.size())
        corners.back() = p_corners.back();
    return corners;
}

void GroupMove::SetTeleportationOrder(const glm::vec3& p_destination)
{
    if (!m_group)
        return;
    constexpr float kTightness = 3;
    const glm::vec3 destination = Map::NavMeshPositionFromMapPosition(p_destination);
    const float separation = GlobalDataManager::Data().m_unitSeparation / kTightness;
    const std::vector<glm::vec3> slots = Formation(static_cast<int>(m_group->m_units.size()));
    for (std::size_t i = 0; i < m_group->m_units.size(); ++i)
        if (const Ref<Unit>& unit = m_group->m_units[i]; unit && unit->m_move)
            unit->m_move->SetPosition(Map::NavMeshPositionFromMapPosition(destination + slots[i] * separation));

    _lastDestination = destination;
    // A defender goes on with an unfinished order of the plan. All other groups stay here.
    if (m_group->m_team == TeamPlayer::Active || m_moveType == MoveType::AI || !HasDestination())
        SetDestinationOrder(destination, MoveType::Player);
    else
        ResumeDestination();
}

// --- Arrival ---

bool GroupMove::IsAtDestination() const
{
    // Near an edge of the mesh the path ends short of the destination.
    const glm::vec3 end = _path.empty() ? _currentDestination : _path.back();
    const auto isNear = [&](const glm::vec3& p_place)
    { return std::min(glm::distance(p_place, _currentDestination), glm::distance(p_place, end)) < UnitMove::RangePathReached; };
    const auto isAlive = [](const Ref<Unit>& p_unit) { return Stands(p_unit.Get()) && !p_unit->HasFlag(UnitFlag::Dead); };
    auto alive = m_group->m_units | std::views::filter(isAlive);
    // It is enough that the centroid or the first living unit is near the destination or the
    // path's end; a straggler doesn't delay the next leg.
    if (isNear(Centroid()) || (!alive.empty() && isNear(alive.front()->m_transform->Position())))
        return true;
    // Slots of a large group can lie farther away: it has also arrived when every unit is at its own.
    const auto hasArrived = [](const Ref<Unit>& p_unit) { return p_unit->m_move && p_unit->m_move->IsAtEndOfPath(); };
    // all_of is true for an empty range, so without the test of alive a group of dead units would
    // count as arrived here.
    return !_path.empty() && !alive.empty() && std::ranges::all_of(alive, hasArrived);
}

void GroupMove::UpdateDestination()
{
    if (_destinationCurrentReached || !IsAtDestination())
        return;
    // AI marches leave the home place as it is, so GroupAI can send the group back to it after a
    // chase.
    if (m_moveType == MoveType::Player)
        _lastDestination = _currentDestination;
    ++_waypointsIndex;
    if (!HasDestination())
        _destinationCurrentReached = true;
    else if (PausesAtWaypoint())
    {
        // On the next frame the group still stands here, and this march ends. The order starts again after the pause.
        Order& order = *m_group->m_squad->m_order;
        // Example: at 42.4 s with a pause of 10 s the order is rearmed for second 52.
        order.Rearm(static_cast<int>(std::nearbyint(TimerSystem::TimeCurrent())) + order.m_timerWaypoint->m_triggerTime);
    }
    else
        NextWaypoint();
}

bool GroupMove::PausesAtWaypoint() const
{
    const auto order = m_group->m_squad ? m_group->m_squad->m_order : nullptr;
    return order && order->m_waypointEnabled && !order->m_doneWaypoint && order->m_timerWaypoint->m_triggerTime >= 1;
}

// --- Making room ---

void GroupMove::RefreshGroupsInContact()
{
    m_groupsInContact.clear();
    const auto& squad = m_group->m_squad;
    if (!squad)
        return;
    const float coefficient = GlobalDataManager::Data().m_deployGroupSeparationCoef;
    const glm::vec3 centroid = Centroid();
    // Example: base radii of 3 and 2 with a coefficient of 1.2 are in contact below 6 m. The tests
    // of m_squad and m_move matter later too, because Separation and Disputes rely on them.
    for (const auto& other : SquadGroup::m_allGroups)
        if (m_group != other.get() && other->m_squad && other->m_move && other->m_team == m_group->m_team && !other->m_units.empty() &&
            glm::distance(other->m_move->Centroid(), centroid) < (squad->RadiusBase() + other->m_squad->RadiusBase()) * coefficient &&
            other->HasMobileUnit())
            m_groupsInContact.emplace_back(other);
}

glm::vec3 GroupMove::Separation(const std::vector<Ref<SquadGroup>>& p_groups) const
{
    const float coefficient = GlobalDataManager::Data().m_deployGroupSeparationCoef;
    glm::vec3 sum(0);
    int count = 0;
    for (const Ref<SquadGroup>& other : p_groups)
    {
        // The group with the older order gives way, but a marching group never gives way to one that has arrived.
        const GroupMove& move = *other->m_move;
        if (_priority >= move._priority || (!_destinationCurrentReached && move._destinationCurrentReached))
            continue;
        const glm::vec3 way = move.Centroid() - Centroid();
        // The push equals the distance that is missing: where 6 m are needed and the groups are 4
        // m apart, it is 2 m away from the other. Pushes are averaged, and with nobody to yield to
        // the result is zero.
        sum -= Direction(way) * ((m_group->m_squad->RadiusBase() + other->m_squad->RadiusBase()) * coefficient - glm::length(way));
        ++count;
    }
    return sum / static_cast<float>(std::max(count, 1));
}

bool GroupMove::Disputes(GroupMove& p_other)
{
    // Two groups dispute a place when their destinations are closer than both radii together and
    // one of them already stands at this group's destination. Groups that merely pass each other
    // don't.
    return glm::distance(p_other._currentDestination, _currentDestination) < Radius() + p_other.Radius() &&
           (glm::distance(Centroid(), _currentDestination) < Radius() ||
            glm::distance(p_other.Centroid(), _currentDestination) < p_other.Radius());
}

void GroupMove::UpdateGroupInContact()
{
    if (HasDestination() || Session::State() == UserState::EditingActive || m_groupsInContact.empty())
        return;
    const glm::vec3 separation = Separation(m_groupsInContact);
    if (std::ranges::none_of(m_groupsInContact, [&](const Ref<SquadGroup>& p_other) { return Disputes(*p_other->m_move); }))
        return;
    const glm::vec3 place = Centroid() + separation;
    // While a defence is edited, the squad's planned place itself moves; otherwise the group
    // marches there with its present move type.
    if (Session::State() == UserState::EditingPassive)
        m_group->m_squad->SetDeployPosition(place, false, true);
    // A shorter step would count as done before any unit moves, and the group would march forever.
    else if (glm::length(separation) > UnitMove::RangePathReached)
        SetDestinationOrder(place, m_moveType);
}
