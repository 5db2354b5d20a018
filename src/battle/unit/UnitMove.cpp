/*
 * Steers a unit through its navigation agent and reads the agent's velocity back into _velocity,
 * which then decides facing, IsMoving and the test for blocked units. Orders choose the agent's
 * destination, while Update refreshes its priority, radius and speed each frame, once Init has
 * run. UpdateMoveOnPath switches between following the path and running back to the group; the
 * Late flag it keeps also changes speed and priority. In a replay, FixedUpdate instead warps the
 * agent between two samples, and the velocity comes from SetReplayDestination.
 */
#include "battle/unit/UnitMove.h"

#include "army/Squad.h"
#include "army/UnitData.h"
#include "battle/flow/BattleSystem.h"
#include "battle/flow/TimerSystem.h"
#include "battle/group/SquadGroup.h"
#include "battle/unit/IsBattle.h"
#include "battle/unit/Unit.h"
#include "battle/unit/UnitAI.h"
#include "battle/unit/UnitMapArea.h"
#include "battle/unit/UnitTargeting.h"
#include "core/util/GeometryUtils.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/object/Clock.h"
#include "plan/replay/Replay.h"
#include "session/GlobalDataManager.h"
#include "session/SessionState.h"
#include "world/Map.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace
{
constexpr float kAcceleration = 50;
constexpr float kAngularSpeed = 3;   ///< unless the unit has its own
constexpr float kAvoidedSize = 0.6f; ///< share of a unit's size that the others avoid
constexpr float kPathPointReach = 5; ///< metres within which a point of a path moves onto the mesh
constexpr float kMoving = 0.25f;     ///< metres per second; a slower unit counts as standing
constexpr float kHeldUp = 0.4f;      ///< seconds without progress after which a unit counts as blocked
constexpr float kFastestInCamp = 5;  ///< metres per second

bool IsHome()
{
    return HasAny(Session::State(), UserState::EditingActive | UserState::EditingPassive);
}

/// Whether units avoid each other: not in the camp, nor in a replay, which places them.
bool UnitsTakeRoom()
{
    return !HasAny(Session::State(), UserState::EditingActive | UserState::WatchingReplay);
}

/// Turns a rotation part of the way towards the direction, and keeps it upright.
glm::quat TurnTowards(const glm::quat& p_rotation, const glm::vec3& p_direction, float p_share)
{
    // Only the yaw is taken, so a target on higher or lower ground doesn't tilt the unit.
    const glm::quat wanted = FromEuler({0, ToEuler(LookRotation(p_direction)).y, 0});
    const float sign = glm::dot(p_rotation, wanted) < 0 ? -1.0f : 1.0f; // two quaternions mean the same rotation: take the nearer one
    // A share of 0 keeps the rotation and 1 gives the wanted one. The weighted sum is normalised
    // because a mix of two unit quaternions is shorter than 1.
    return glm::normalize(p_rotation * (1 - p_share) + wanted * (sign * p_share));
}
} // namespace

void UnitMove::Start()
{
    NotificationSystem::Subscribe(this);
}

void UnitMove::HandleEvent(const UnitFlagUpdateEvent&)
{
    if (!_agent || !m_unit || !m_unit->HasFlag(UnitFlag::Frozen))
        return;
    // Stops a frozen unit at once instead of at the next Update. UpdateMoveSize sets the speed
    // anew each frame, so nothing has to be restored here.
    _agent->m_speed = 0;
    _agent->SetVelocity(glm::vec3(0));
}

void UnitMove::Init()
{
    if (!m_unit)
        return;
    _agent = GetComponent<NavMeshAgent>();
    if (_agent)
    {
        _agent->m_stoppingDistance = RangeDestReached;
        _agent->m_radius = UnitsTakeRoom() ? m_unit->m_unitData->m_size : 0;
        _agent->m_acceleration = kAcceleration;
        _agent->m_angularSpeed = m_unit->m_variableBundle->Read<float>("move.angularspeed", kAngularSpeed);
    }
    if (m_unit->m_unitData->m_useNavMesh)
    {
        const glm::vec3 place = Map::NavMeshPositionFromMapPosition(Position());
        // WarpTo does nothing while the agent is off, so the owner is placed as well.
        WarpTo(place);
        Owner().SetPosition(place);
    }
    // Update does nothing before this is set, so it stays idle if Init ran without m_unit.
    _init = true;
}

// --- Every frame ---

void UnitMove::FixedUpdate()
{
    // Outside replays there is nothing to do, and a unit that stands still in a replay is already in place.
    if (_replayDestination == _lastPosition || _replayDestination == glm::vec3(0) || _lastPosition == glm::vec3(0) || !AgentRuns() ||
        BattleSystem::Status() != BattleStatus::InBattle)
        return;
    // An index of half kRecordRate puts the unit halfway between the samples. The limit of 1 keeps
    // it at the destination if the next sample comes late.
    WarpTo(glm::mix(_lastPosition, _replayDestination, std::min(_replayIndex / Replay::kRecordRate, 1.0f)));
    _replayIndex += TimerSystem::Accelerated() ? 2 : 1;
}

void UnitMove::Update()
{
    if (!_init || !m_unit)
        return;
    UpdateMovePriority();
    UpdateMoveSize();
    UpdateOrientation();
    // In a replay the velocity was set by SetReplayDestination; the warped agent's own must not
    // replace it here.
    if (Session::State() != UserState::WatchingReplay)
        TakeAgentVelocity();
    UpdateProgress();
}

/// Finds out whether the unit is blocked: its agent knows only the wanted speed.
void UnitMove::UpdateProgress()
{
    _progressTime += Clock::Current().DeltaTime();
    const bool isOnItsWay = glm::length(_velocity) > kMoving;
    // 0.25 m/s for 0.4 s makes 0.1 m: a unit that wants to move but gets less far in that time
    // counts as blocked.
    const bool getsOn = glm::distance(Position(), _progressFrom) >= kMoving * kHeldUp;
    // Until the time is up, the previous verdict stands.
    if (isOnItsWay && !getsOn && _progressTime < kHeldUp)
        return;
    // Reached on progress, on standing still or when the time is up. Each of them starts a new
    // measurement, so a blocked unit is judged again after another 0.4 s.
    _isHeldUp = isOnItsWay && !getsOn;
    _progressFrom = Position();
    _progressTime = 0;
}

void UnitMove::UpdateMovePriority()
{
    if (_agent && IsBattle() && m_unit->CanMove())
        _agent->m_avoidancePriority = MovePriority();
}

/// Units with a higher value make way for those with a lower one.
int UnitMove::MovePriority() const
{
    constexpr float kNearPoint = 3;
    const Ref<UnitTargeting>& targeting = m_unit->m_targeting;
    // The first match wins: a late hero gets 2, not 3.
    if (!m_unit->m_variableBundle->Has("move.speed"))
        return 0;
    if (m_unit->m_variableBundle->Has("size.heavy"))
        return 1;
    if (Late)
        return 2;
    if (m_unit->m_unitData->m_isHero)
        return 3;
    if (targeting && targeting->TargetInCloseRange())
        return 4;
    if (targeting && m_unit->IsAggressive() && !targeting->TargetInAttackRange())
        return 5;
    // A unit close to the next point of its path lets the others pass.
    const float left = _pathMoveOrder.empty() ? kNearPoint : glm::length(MoveDirection());
    // With 1 m left the value is 6 + 10 * 2 = 26, at the point itself 36, and from 3 m on 6. A
    // unit without a path also gets 6.
    return 6 + static_cast<int>(10 * std::max(kNearPoint - left, 0.0f));
}

void UnitMove::UpdateMoveSize()
{
    if (!_agent)
        return;
    if (m_unit->HasFlag(UnitFlag::Dead | UnitFlag::KnockedDown))
    {
        // Others needn't walk around the body. The return below matters: the normal radius and
        // speed would otherwise be set again.
        _agent->m_radius = 0;
        _agent->m_speed = 0;
        _agent->SetVelocity(glm::vec3(0));
        return;
    }
    // A unit of size 2 gets a radius of 1.2 m, so units can stand closer together than their sizes
    // suggest.
    _agent->m_radius = UnitsTakeRoom() ? kAvoidedSize * m_unit->m_unitData->m_size : 0;
    _agent->m_speed = MaxSpeedInGroup();
}

void UnitMove::UpdateOrientation()
{
    if (!_rotationEnabled || !m_unit->CanMove())
        return;
    const glm::vec3 direction = WantedDirection();
    // Zero means no preference: the unit keeps its present rotation.
    if (direction == glm::vec3(0))
        return;
    const float speed = _agent ? _agent->m_angularSpeed : kAngularSpeed;
    // At a speed of 3, a frame of 0.02 s turns the unit 6% of the remaining way. The limit of 1
    // prevents a long frame from turning it too far.
    Owner().SetRotation(TurnTowards(Owner().Rotation(), direction, std::min(Clock::Current().DeltaTime() * speed, 1.0f)));
}

glm::vec3 UnitMove::WantedDirection() const
{
    // The order sets the precedence: facing the target while acting, then the replay's direction,
    // then the group's orientation for a standing unit of a calm group, and last the direction of
    // movement.
    const std::shared_ptr<Unit> target = m_unit->m_targeting ? m_unit->m_targeting->UnitTargeted() : nullptr;
    if (target && m_unit->m_ai && m_unit->m_ai->IsActing())
        return target->m_transform->Position() - Position();
    if (_replayRotation)
        return _replayOrientation;
    if (_velocity == glm::vec3(0) && m_unit->m_group && !m_unit->m_group->IsAggressive() && !target)
        return m_unit->m_group->Orientation();
    return _velocity;
}

// --- Orders ---

void UnitMove::SetPath(const std::vector<glm::vec3>& p_pathMove)
{
    _pathMoveOrder = p_pathMove;
    // A point with no mesh within 5 m stays where it is.
    for (glm::vec3& point : _pathMoveOrder)
        point = NavMesh::SamplePosition(point, kPathPointReach).value_or(point);
    _indexPath = 0;
    DestinationReached = false;
}

void UnitMove::SetPosition(const glm::vec3& p_position)
{
    WarpTo(p_position);
    // Equal ends make FixedUpdate rest, so it can't pull the unit back towards an older sample.
    if (Session::State() == UserState::WatchingReplay)
        _lastPosition = _replayDestination = p_position;
    Owner().SetPosition(p_position);
}

void UnitMove::SetReplayDestination(const glm::vec3& p_position, const glm::vec3& p_destination)
{
    // Has to come first: during a replay SetPosition also overwrites _replayDestination.
    SetPosition(p_position);
    _lastPosition = p_position;
    _replayDestination = p_destination;
    _replayIndex = 0;
    _replayOrientation = p_destination - p_position;
    _replayRotation = true;
    SetVelocity(_replayOrientation);
}

void UnitMove::UpdateMoveOnPath()
{
    if (!m_unit || !_agent)
        return;
    const Ref<SquadGroup>& group = m_unit->m_group;
    // Measured before the branches below because CheckLate compares it with the group's distance;
    // CohesionCoef uses it later too.
    if (IsBattle() && group && group->m_move)
        _distDestination = Quorvel::Utils::NavMeshDistance(Position(), group->m_move->CurrentDestination());

    if (IsHome())
        MoveAtHome();
    else if (CheckLate())
    {
        _agent->m_stoppingDistance = RangeTargetReached;
        // CheckLate has returned true, so group and its m_move exist. The path and its index are
        // kept for the time after catching up.
        if (AgentRuns())
            _agent->SetDestination(group->m_move->Centroid());
        Late = true;
    }
    else
    {
        _agent->m_stoppingDistance = RangePathReached;
        // True only on the first call after the unit was late, so points are skipped once per
        // catch-up.
        if (std::exchange(Late, false))
            SkipPointsBehindGroup();
        if (AgentRuns() && _agent->IsOnNavMesh() && !_pathMoveOrder.empty())
            PathFollowing();
    }

    TakeAgentVelocity();
    if (AgentRuns() && _agent->IsOnNavMesh())
    {
        _agent->m_updateRotation = m_unit->CanMove();
        // Lets the agent walk again after StopMove.
        _agent->Resume();
    }
}

void UnitMove::MoveAtHome()
{
    _agent->m_stoppingDistance = RangeTargetReached;
    if (_pathMoveOrder.empty())
        return;
    const glm::vec3& last = _pathMoveOrder.back();
    // The unit counts as arrived at 1.5 m, while the agent walks on to 0.25 m.
    const bool isThere = glm::distance(Position(), last) <= RangePathReached;
    // A unit that rode on a turtle meanwhile has lost its path.
    if (AgentRuns() && (last != _lastDest || (!isThere && !_agent->HasPath())))
    {
        // Set only for a new end point or a lost path, not on each call.
        _agent->SetDestination(last);
        _lastDest = last;
    }
    if (isThere)
        DestinationReached = true;
}

void UnitMove::PathFollowing()
{
    // UpdateMoveOnPath has just set the stopping distance to 1.5 m, and this holds for the last
    // point too: DestinationReached is set there, although the agent then goes on to 0.75 m.
    if (_agent->HasPath() && _agent->RemainingDistance() <= _agent->m_stoppingDistance)
    {
        if (_indexPath + 1 < _pathMoveOrder.size())
            ++_indexPath;
        else
            DestinationReached = true;
    }
    _agent->m_stoppingDistance = _indexPath + 1 < _pathMoveOrder.size() ? RangePathReached : RangeDestReached;
    // Needs a path that isn't empty, which the caller checks. The index never passes the last
    // point.
    _agent->SetDestination(_pathMoveOrder[_indexPath]);
}

/// Lets a unit that has caught up leave out the points behind its group. Going back to them would make it late again and again.
void UnitMove::SkipPointsBehindGroup()
{
    if (!m_unit->m_group || !m_unit->m_group->m_move)
        return;
    const float groupsWay = m_unit->m_group->m_move->DistanceToDestination();
    float way = 0; // from point i - 1 to the end of the path
    // Walks back from the end to find the first point ahead of the group. With four points 10 m
    // apart and the group 15 m from the end, point 2 gives 10 m, point 1 gives 20 m, so the unit
    // heads for point 2. If no stretch is long enough, the index stays.
    for (std::size_t i = _pathMoveOrder.size(); i-- > _indexPath + 1;)
    {
        way += glm::distance(_pathMoveOrder[i - 1], _pathMoveOrder[i]);
        if (way >= groupsWay)
        {
            _indexPath = i;
            return;
        }
    }
}

bool UnitMove::CheckLate() const
{
    const Ref<SquadGroup>& group = m_unit->m_group;
    if (!group || !group->m_move)
        return false;
    GroupMove& move = *group->m_move;
    const float radius = move.Radius();
    const glm::vec3 centre = move.Centroid();
    // The cheap tests come first: a unit within the radius, or no farther from the destination
    // than its group, isn't late.
    if (glm::distance(centre, Position()) <= radius || move.DistanceToDestination() >= _distDestination)
        return false;
    // Two limits keep the state from flickering. With a radius of 4 m and a coefficient of 1.5, a
    // unit becomes late beyond 6 m on foot and stays so until it is within 4 m.
    const float reach = radius * (Late ? 1 : GlobalDataManager::Data().m_groupRadiusCoefLate);
    return Quorvel::Utils::NavMeshDistance(centre, Position()) > reach;
}

void UnitMove::UpdateMoveToPosition(const glm::vec3& p_position)
{
    if (!m_unit || !_agent)
        return;
    // The stored path and its index aren't touched, so UpdateMoveOnPath can take them up again
    // later.
    _agent->m_stoppingDistance = RangeTargetReached;
    _agent->m_speed = MaxSpeedInGroup();
    if (AgentRuns())
    {
        _agent->SetDestination(p_position);
        _agent->Resume();
    }
    TakeAgentVelocity();
}

void UnitMove::StopMove()
{
    if (!AgentRuns())
        return;
    _agent->Stop();
    // Cleared at once, so IsMoving is false before the next Update. Without a running agent
    // nothing changes, not even the velocity.
    _velocity = glm::vec3(0);
}

void UnitMove::EnableAgent(bool p_enable)
{
    if (_agent)
        _agent->SetEnabled(p_enable);
}

// --- Questions ---

float UnitMove::MaxSpeed() const
{
    if (!m_unit)
        return 0;
    const GlobalData& data = GlobalDataManager::Data();
    float speed = m_unit->m_variableBundle->Read<float>("move.speed");
    float factor = m_unit->m_variableBundle->Read<float>("coef.move.speed", 1);
    // The limit of 5 m/s applies before the factor, which can still raise the result above it.
    if (BattleSystem::Status() == BattleStatus::NoBattle)
        speed = std::clamp(speed * data.m_unitMoveCamp, 0.0f, kFastestInCamp);
    // Coefficients add up by their difference from 1: 1.5 for aggression and 0.8 for terrain make
    // 1 + 0.5 - 0.2 = 1.3, not 1.2.
    if (m_unit->IsAggressive() || (m_unit->HasFlag(UnitFlag::Mounted) && m_unit->m_targeting && m_unit->m_targeting->UnitDetectedOnMyWay()))
        factor += data.m_unitMoveAggressive - 1;
    if (m_unit->m_mapArea && !m_unit->m_mapArea->IsImmune())
        factor += m_unit->m_mapArea->Area().m_moveCoef - 1;
    return factor * speed;
}

float UnitMove::MaxSpeedInGroup() const
{
    if (!m_unit || !m_unit->CanMove())
        return 0;
    if (!m_unit->m_group || !m_unit->m_group->m_move)
        return MaxSpeed();
    // In a group its speed counts, not the unit's own; a late unit gets a coefficient on top.
    return m_unit->m_group->m_move->MaxSpeed() * (Late ? GlobalDataManager::Data().m_unitMoveLate : 1);
}

bool UnitMove::IsMoving() const
{
    return m_unit && m_unit->CanMove() && !_isHeldUp && glm::length(_velocity) > kMoving;
}

bool UnitMove::IsAtEndOfPath() const
{
    // Measured afresh in a straight line, unlike DestinationReached, which stays set until the
    // next path.
    return !_pathMoveOrder.empty() && glm::distance(Position(), _pathMoveOrder.back()) <= RangeDestReached;
}

glm::vec3 UnitMove::MoveDirection() const
{
    return _indexPath < _pathMoveOrder.size() ? _pathMoveOrder[_indexPath] - Position() : glm::vec3(0);
}

float UnitMove::CohesionCoef() const
{
    const Ref<SquadGroup> group = m_unit ? m_unit->m_group : nullptr;
    // A unit that is no farther from the destination than its group doesn't lag, so it gets 1
    // however far from the centre it is.
    if (!group || !group->m_move || !group->m_squad || BattleSystem::Status() == BattleStatus::NoBattle ||
        group->m_move->DistanceToDestination() >= _distDestination)
        return 1;
    const float distance = glm::distance(group->m_move->Centroid(), Position());
    const float radius = group->m_squad->RadiusBase();
    const float elastic = radius * GlobalDataManager::Data().m_groupRadiusElasticity;
    if (distance <= radius)
        return 1;
    // With a radius of 4 m and an elasticity of 2, a distance of 6 m gives 1 - 2 / 4 = 0.5. The
    // divisor can't be 0: here the distance is above radius, and the division runs only if it is
    // at most elastic.
    return distance > elastic ? 0 : 1 - (distance - radius) / (elastic - radius);
}

// --- The agent ---

bool UnitMove::AgentRuns() const
{
    return _agent && _agent->IsRunning();
}

void UnitMove::WarpTo(const glm::vec3& p_position)
{
    if (AgentRuns())
        _agent->Warp(p_position);
}

void UnitMove::TakeAgentVelocity()
{
    // Without an agent the last velocity stays. SetVelocity drops the vertical part.
    if (_agent)
        SetVelocity(_agent->Velocity());
}

glm::vec3 UnitMove::Position() const
{
    return Owner().Position();
}
