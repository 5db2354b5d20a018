/*
 * Walks an agent along a Detour corridor, the chain of polygons from its position to its target.
 * Settle first ties the corridor to the current mesh and the object's place; SetDestination and
 * SetPath then fill it. For each step, WantedVelocity measures the path with LookAhead, Accelerate
 * changes the velocity towards the wish, and Advance moves the position inside the corridor. The
 * object itself follows only in MoveObject, and what LookAhead measured serves the later calls.
 */
#include "engine/navigation/NavMeshAgent.h"

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavMeshTiles.h"
#include "engine/navigation/NavMeshTraffic.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>
#include <glm/trigonometric.hpp>
#include <limits>
#include <recastnavigation/DetourPathCorridor.h>

namespace
{
constexpr int kMostPolygons = 2200; ///< a found path has up to 2048, and pushes add some
constexpr int kCornersAhead = 128;  ///< corners that are measured; a path with more would seem shorter
/// How many metres a destination may lie from the mesh: an order may point into a house or off the shore.
constexpr float kDestinationReach = 10;
/// Seconds from full speed to rest within the stopping distance, or more with a low acceleration. A column that stops at once at each point
/// of its path would stutter.
constexpr float kGlideTime = 0.25f;
// Metres from the target at which the agent counts as being there.
constexpr float kArrived = 1e-3f;

const dtQueryFilter& AllAreas()
{
    static const dtQueryFilter filter = NavMeshTiles::Filter(NavMesh::kAllAreas);
    return filter;
}

glm::vec3 ToVector(const float* p_numbers)
{
    return glm::make_vec3(p_numbers);
}

// Ignores the height, which may differ between the agent and a point of the mesh.
float FlatDistance(const glm::vec3& p_from, const glm::vec3& p_to)
{
    return std::hypot(p_to.x - p_from.x, p_to.z - p_from.z);
}
} // namespace

NavMeshAgent::NavMeshAgent() = default;
// Defined here because destroying the unique_ptr needs the complete dtPathCorridor, which the
// header only declares.
NavMeshAgent::~NavMeshAgent() = default;

void NavMeshAgent::OnEnable()
{
    _onMesh = _hasPath = false;
    _velocity = {};
    // Matches no built mesh, so the next Settle looks for a spot even if the object hasn't moved.
    _meshVersion = NavMesh::kNoVersion;
    NavMeshTraffic::Add(*this);
}

void NavMeshAgent::OnDisable()
{
    _onMesh = _hasPath = false;
    _velocity = {};
    NavMeshTraffic::Remove(*this);
}

// Repeats its last answer while the mesh version and the object's position are unchanged, so
// calling it often is cheap. Otherwise it finds the nearest spot and starts the corridor there.
// Once it has returned true, there are a corridor and a mesh, which FindWay and LookAhead rely on.
bool NavMeshAgent::Settle()
{
    if (!IsRunning())
        return false;
    const unsigned version = NavMesh::Version();
    const glm::vec3 position = Owner().Position();
    const bool displaced = position != _objectPosition;
    if (version == _meshVersion && !displaced)
        return _onMesh;
    _meshVersion = version;
    _objectPosition = position;

    NavMeshTiles* const tiles = NavMesh::Tiles();
    const auto spot = tiles ? tiles->Nearest(position, NavMesh::kPathEndDistance, AllAreas()) : NavMeshTiles::Spot();
    _onMesh = static_cast<bool>(spot);
    if (!_onMesh)
    {
        // The path is given up for good; returning to the mesh doesn't bring it back.
        _hasPath = false;
        return false;
    }
    if (!_corridor)
    {
        _corridor = std::make_unique<dtPathCorridor>();
        _corridor->init(kMostPolygons);
    }
    // Only a changed mesh lets the agent keep the remains of its path. If other code moved the
    // object, the old polygons no longer begin at the agent, and a new way is searched even
    // without m_autoRepath.
    if (_hasPath && !displaced && !m_autoRepath)
    {
        _corridor->trimInvalidPath(spot.m_polygon, glm::value_ptr(spot.m_point), &tiles->Query(), &AllAreas());
        return true;
    }
    // Shrinks the corridor to the agent's own polygon. FindWay reads its start from there, so this
    // must come first.
    _corridor->reset(spot.m_polygon, glm::value_ptr(spot.m_point));
    if (_hasPath)
        FindWay(_destination);
    return true;
}

// Needs a successful Settle before it. The static path keeps its memory from one search to the
// next.
bool NavMeshAgent::FindWay(const glm::vec3& p_destination)
{
    static NavMeshPath path;
    NavMeshTiles& tiles = *NavMesh::Tiles();
    const auto end = tiles.Nearest(p_destination, kDestinationReach, AllAreas());
    _hasPath = end && tiles.FindPath({_corridor->getFirstPoly(), ToVector(_corridor->getPos())}, end, AllAreas(), path);
    // The target is the end of the path found, which may differ from the ordered point.
    if (_hasPath)
        _corridor->setCorridor(glm::value_ptr(path.m_corners.back()), path._polygons.data(), static_cast<int>(path._polygons.size()));
    // Keeps the point as ordered, so that SetDestination recognizes a repeated order and Settle
    // can search for it again on a changed mesh.
    _destination = p_destination;
    _restsWithin = -1;
    // Any distance is smaller than infinity, so the next HasLostPatience sees progress and also
    // clears _stalled.
    _nearest = std::numeric_limits<float>::infinity();
    return _hasPath;
}

bool NavMeshAgent::SetDestination(const glm::vec3& p_destination)
{
    if (!Settle())
        return false;
    // Repeating the same order while its path exists starts no new search.
    return (_hasPath && p_destination == _destination) || FindWay(p_destination);
}

bool NavMeshAgent::SetPath(const NavMeshPath& p_path)
{
    // Cleared before Settle, which would otherwise search a way to the old destination in vain.
    _hasPath = false;
    if (p_path.m_status == PathStatus::Invalid || !Settle())
        return false;
    const dtPolyRef here = _corridor->getFirstPoly();
    const auto begin = std::ranges::find(p_path._polygons, here);
    // If the agent isn't on the path, or the path is no longer valid, a new one to its end is searched.
    if (begin == p_path._polygons.end())
        return FindWay(p_path.m_corners.back());
    // Takes the path from the agent's polygon onwards: on the third of five polygons, the corridor
    // gets the last three.
    _corridor->setCorridor(glm::value_ptr(p_path.m_corners.back()), &*begin, static_cast<int>(p_path._polygons.end() - begin));
    if (!_corridor->isValid(kMostPolygons, &NavMesh::Tiles()->Query(), &AllAreas()))
        return FindWay(p_path.m_corners.back());
    _destination = p_path.m_corners.back();
    _restsWithin = -1;
    _nearest = std::numeric_limits<float>::infinity();
    _hasPath = true;
    return true;
}

bool NavMeshAgent::Warp(const glm::vec3& p_position)
{
    NavMeshTiles* const tiles = IsRunning() ? NavMesh::Tiles() : nullptr;
    // Checked before anything changes, so that a failed Warp leaves the object and its path alone.
    if (!tiles || !tiles->Nearest(p_position, NavMesh::kPathEndDistance, AllAreas()))
        return false;
    _hasPath = _moved = false;
    _velocity = {};
    Owner().SetPosition(p_position);
    // Makes Settle reset the corridor even if the object was already at p_position.
    _meshVersion = NavMesh::kNoVersion;
    return Settle();
}

bool NavMeshAgent::IsOnNavMesh()
{
    return Settle();
}

float NavMeshAgent::RemainingDistance()
{
    if (!Settle())
        return std::numeric_limits<float>::infinity();
    if (!_hasPath)
        return 0;
    // Must come before StaysAtRest, which judges by the fresh _remaining.
    LookAhead();
    // An agent that was pushed a little from its resting place still counts as arrived.
    return StaysAtRest() ? std::min(_remaining, StoppingDistance()) : _remaining;
}

// Adds up the straight pieces from the agent over the corners: 3 metres to the first and 4 to the
// next make 7. Without any corner, the flat distance to the target counts.
void NavMeshAgent::LookAhead()
{
    std::array<glm::vec3, kCornersAhead> corners;
    std::array<unsigned char, kCornersAhead> flags;
    std::array<dtPolyRef, kCornersAhead> polygons;
    const int count = _corridor->findCorners(glm::value_ptr(corners[0]), flags.data(), polygons.data(), kCornersAhead,
                                             &NavMesh::Tiles()->Query(), &AllAreas());
    const glm::vec3 target = ToVector(_corridor->getTarget());
    _lastCorner = count <= 1;
    _nextCorner = count ? corners[0] : target;
    _cornerAfter = count > 1 ? corners[1] : target;
    glm::vec3 from = ToVector(_corridor->getPos());
    _remaining = count ? 0 : FlatDistance(from, target);
    for (int i = 0; i < count; ++i)
    {
        _remaining += glm::distance(from, corners[i]);
        from = corners[i];
    }
    // The sum includes heights, so a difference in height alone could keep it above 0 at the
    // target.
    if (_lastCorner && FlatDistance(ToVector(_corridor->getPos()), target) < kArrived)
        _remaining = 0;
}

float NavMeshAgent::StoppingDistance() const
{
    return std::max(m_stoppingDistance, 0.0f);
}

bool NavMeshAgent::StaysAtRest() const
{
    // Having stopped with a distance of 0.2 and a radius of 0.5, it rests until it is more than
    // 0.7 metres away. Lowering the stopping distance below its value at the arrival sends it on
    // again.
    return _restsWithin >= 0 && StoppingDistance() >= _restsWithin && _remaining <= StoppingDistance() + m_radius;
}

glm::vec3 NavMeshAgent::WantedVelocity()
{
    if (!_hasPath || _stopped || m_speed <= 0)
        return {};
    const float before = _remaining;
    LookAhead();
    // Where four tiles meet, the path may lead back through the opposite tile, and the agent would go to and fro.
    if (!_lastCorner && _remaining > before && _corridor->optimizePathTopology(&NavMesh::Tiles()->Query(), &AllAreas()))
        LookAhead();
    const float within = StoppingDistance();
    if (StaysAtRest() || _remaining <= within)
    {
        _restsWithin = within;
        return {};
    }
    _restsWithin = -1;
    // Stepping aside may have opened a shorter path past the next corner.
    if (!_lastCorner)
    {
        const float reach = FlatDistance(ToVector(_corridor->getPos()), _cornerAfter) + 0.01f;
        _corridor->optimizePathVisibility(glm::value_ptr(_cornerAfter), reach, &NavMesh::Tiles()->Query(), &AllAreas());
    }
    glm::vec3 direction = _nextCorner - ToVector(_corridor->getPos());
    direction.y = 0;
    const float length = glm::length(direction);
    // The corner may lie exactly above or below, and the division by length needs more than 0.
    if (length == 0)
        return {};
    // Slow enough to brake in time; with a stopping distance, the agent glides instead.
    const float speed = within > 0 ? m_speed : std::min(m_speed, std::sqrt(2 * _remaining * m_acceleration));
    // Without a stopping distance and with an acceleration of 8, a quarter metre left allows
    // sqrt(2 * 0.25 * 8) = 2 metres per second.
    return direction * (speed / length);
}

bool NavMeshAgent::HasLostPatience(float p_time)
{
    constexpr float kProgress = 0.1f, kPatience = 0.5f;
    _stalled += p_time;
    // Small gains add up, because _nearest changes only with real progress: from 5 metres, 4.95
    // doesn't count yet, but 4.89 does.
    if (_remaining < _nearest - kProgress)
    {
        _nearest = _remaining;
        _stalled = 0;
    }
    return _stalled > kPatience;
}

// Moves the velocity towards the wish by a limited amount. With a speed of 3.5 and an acceleration
// of 100, a step of 0.02 seconds allows a change of 2, but only 0.28 while gliding to rest.
void NavMeshAgent::Accelerate(const glm::vec3& p_wanted, float p_time)
{
    const glm::vec3 change = p_wanted - _velocity;
    float most = m_acceleration * p_time;
    if (_restsWithin > 0 && !_stopped && m_speed > 0) // without a speed, it would glide on for ever
        most = std::min(most, m_speed * p_time / kGlideTime);
    const float length = glm::length(change);
    _velocity = length <= most ? p_wanted : _velocity + change * (most / length);
}

void NavMeshAgent::Advance(const glm::vec3& p_push, float p_time)
{
    const glm::vec3 step = _velocity * p_time;
    // Leaves _moved false, so that MoveObject doesn't touch the position of a resting object.
    if (step == glm::vec3(0) && p_push == glm::vec3(0))
        return;
    const glm::vec3 from = ToVector(_corridor->getPos());
    glm::vec3 to = from + step + p_push;
    if (_hasPath && _lastCorner)
    {
        const glm::vec3 target = ToVector(_corridor->getTarget());
        const float left = FlatDistance(from, target), length = glm::length(step);
        const float ahead = step.x * (target.x - from.x) + step.z * (target.z - from.z);
        // Puts the agent exactly on the target when the step would reach it and points roughly
        // there; ahead is a dot product, so 0.9 allows about 26 degrees. Otherwise it could
        // overshoot and turn back. The push is dropped in this case.
        if (length + kArrived >= left && ahead >= 0.9f * length * left)
        {
            to = target;
            _velocity = {};
        }
    }
    // The corridor slides the position along the mesh's borders, so it may end elsewhere than at
    // to.
    _corridor->movePosition(glm::value_ptr(to), &NavMesh::Tiles()->Query(), &AllAreas());
    _moved = true;
}

void NavMeshAgent::MoveObject(float p_time)
{
    // At a crawl the direction says little, and small pushes of the velocity would turn the object
    // about.
    if (m_updateRotation && FlatDistance({}, _velocity) > 0.05f)
    {
        const glm::vec3 forward = Owner().Forward();
        const float yaw = std::atan2(forward.x, forward.z);
        // Picks the shorter way round: from 170 to -170 degrees the difference is -340, which
        // becomes 20.
        const float turn = std::remainder(std::atan2(_velocity.x, _velocity.z) - yaw, glm::radians(360.0f));
        const float most = glm::radians(m_angularSpeed) * p_time;
        Owner().SetRotation(FromEuler({0, glm::degrees(yaw + std::clamp(turn, -most, most)), 0}));
    }
    if (!_moved)
        return;
    _moved = false;
    Owner().SetPosition(ToVector(_corridor->getPos()));
    // Read back instead of taken from the corridor, since Settle compares exactly and would take a
    // rounding difference for a move by other code.
    _objectPosition = Owner().Position();
}
