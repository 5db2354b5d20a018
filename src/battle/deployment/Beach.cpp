/*
 * Arranges the attackers' turtles along the shore and derives from the slots where the sea lies.
 * The constructor reads the two outermost slots as they were authored, so it has to run before
 * Gather moves any of them. ShowSlotsOf then hides what the army does not use, and its count tells
 * Gather how many turtles to pull to the middle. MoveTurtles and Land work on the turtles inside
 * the slots, while AimCamera uses the stored position and direction.
 */
#include "battle/deployment/Beach.h"

#include "army/Army.h"
#include "battle/deployment/TurtleAnimation.h"
#include "battle/deployment/TurtleLanding.h"
#include "battle/deployment/UnitHolder.h"
#include "core/util/GeometryUtils.h"
#include "engine/object/World.h"
#include "engine/render/Camera.h"
#include "presentation/camera/CameraPan.h"
#include "world/MapBounds.h"

#include <algorithm>
#include <array>
#include <glm/geometric.hpp>

using Quorvel::Utils::Direction;

namespace
{
/// Row n - 1: the place of each of n turtles. The first places are in the middle of the beach.
constexpr std::array<std::array<int, 6>, 6> kTurtleMatching{{
    {0},
    {1, 0},
    {1, 0, 2},
    {3, 1, 0, 2},
    {3, 1, 0, 2, 4},
    {5, 3, 1, 0, 2, 4},
}};

constexpr glm::vec3 kCameraOffset(0, 20, -20); ///< from the ground that the camera looks at
constexpr float kCameraOffBeach = 30;
constexpr float kLandingZoom = 12;

bool HasSquad(const std::shared_ptr<Army>& p_army, std::size_t p_index)
{
    return p_army &&
           std::ranges::any_of(p_army->m_squads, [&](const auto& p_squad) { return p_squad->m_index == static_cast<int>(p_index); });
}
} // namespace

Beach::Beach(const Ref<SceneObject>& p_slots, const Ref<SceneObject>& p_waitingPlaces) : _slots(p_slots), _waitingPlaces(p_waitingPlaces)
{
    // Without slots, or with fewer than two, position and direction keep their zero defaults.
    if (!_slots)
        return;
    const auto slots = _slots->Children();
    if (slots.size() < 2)
        return;
    // The two outermost turtles.
    const glm::vec3 turtle1 = slots[slots.size() - 2]->Position(), turtle2 = slots.back()->Position();
    const glm::vec3 beach = Direction(turtle1 - turtle2);
    _position = (turtle1 + turtle2) / 2.0f;
    // A quarter turn in the ground plane: a beach along (1, 0, 0) gives (0, 0, 1).
    _seaDirection = Direction({-beach.z, beach.y, beach.x});
    // Places alternate between the two sides of the middle, so the last two swap sides with each
    // slot added. With six slots turtle1 is place 4 and turtle2 is place 5; with five, they are
    // places 3 and 4, and the line between them runs the other way.
    if (slots.size() % 2 == 1)
        _seaDirection = -_seaDirection;
}

std::size_t Beach::ShowSlotsOf(const std::shared_ptr<Army>& p_army)
{
    std::size_t count = 0;
    for (const Ref<SceneObject>& location : {_slots, _waitingPlaces})
        for (std::size_t i = 0; location && i < location->ChildCount(); ++i)
        {
            // A null army has no squads, so both sets of places are hidden entirely.
            const bool hasSquad = HasSquad(p_army, i);
            location->ChildAt(i).SetActive(hasSquad);
            // Waiting places are switched too but not counted, or each squad would count twice.
            count += hasSquad && location == _slots;
        }
    return count;
}

void Beach::Gather(const SceneObject& p_location, std::size_t p_count, bool p_withLandings)
{
    struct Place
    {
        glm::vec3 m_position, m_euler; ///< local
        Ref<SceneObject> m_landing;
    };

    const auto slots = p_location.Children();
    if (p_count == 0 || p_count > kTurtleMatching.size() || p_count > slots.size())
        return; // the slots stay as authored
    // All places are copied before a slot moves. With three turtles, slot 0 goes to place 1 and
    // slot 1 to place 0; read live, slot 1 would find slot 0 already moved and land on the same
    // spot.
    std::vector<Place> authored;
    for (const auto& slot : slots)
    {
        const UnitHolder* const holder = slot->GetComponentInChildren<UnitHolder>(true);
        authored.push_back({slot->LocalPosition(), slot->LocalEuler(), holder ? holder->m_rootLanding : nullptr});
    }
    for (std::size_t i = 0; i < p_count; ++i)
    {
        // Row p_count - 1 of the table; the check above keeps both the row and the place within
        // range.
        const Place& place = authored[static_cast<std::size_t>(kTurtleMatching[p_count - 1][i])];
        slots[i]->SetLocalPosition(place.m_position);
        slots[i]->SetLocalEuler(place.m_euler);
        UnitHolder* const holder = p_withLandings ? slots[i]->GetComponentInChildren<UnitHolder>(true) : nullptr;
        if (holder)
            holder->m_rootLanding = place.m_landing;
    }
}

void Beach::Land(LandingType p_landingType)
{
    if (!_slots)
        return;
    for (const auto& slot : _slots->Children())
        if (const TurtleLanding* const turtle = slot->GetComponentInChildren<TurtleLanding>())
            if (TurtleAnimation* const animation = turtle->GetComponent<TurtleAnimation>())
                animation->Land(p_landingType);
}

void Beach::MoveTurtles(bool p_toBeach)
{
    if (!_slots || !_waitingPlaces)
        return;
    SceneObject& source = p_toBeach ? *_waitingPlaces : *_slots;
    SceneObject& target = p_toBeach ? *_slots : *_waitingPlaces;
    for (std::size_t i = 0; i < std::min(source.ChildCount(), target.ChildCount()); ++i)
        if (const TurtleLanding* const turtle = source.ChildAt(i).GetComponentInChildren<TurtleLanding>())
        {
            // The parent changes first, because the zero position is meant relative to the new
            // slot.
            turtle->Owner().SetParent(&target.ChildAt(i));
            turtle->Owner().SetLocalPosition(glm::vec3(0));
            if (TurtleAnimation* const animation = turtle->GetComponent<TurtleAnimation>())
                animation->SetApproachingMode(p_toBeach);
        }
}

void Beach::AimCamera()
{
    const MapBounds* const bounds = World::Current().FindComponent<MapBounds>();
    if (!_slots || !bounds || !bounds->m_cameraPos || !bounds->m_cameraPosOpponent)
        return;
    // Undoes the offset to get the ground point in view: a camera at (5, 20, -30) looks at (5, 0,
    // -10).
    const glm::vec3 ground = bounds->m_cameraPos->Position() - kCameraOffset;
    if (glm::dot(Direction(_position - ground), _seaDirection) < 0)
        _seaDirection = -_seaDirection; // it must point away from the defender's side
    // For a beach at the origin and the sea towards (0, 0, -1) this gives (0, 20, -50).
    bounds->m_cameraPosOpponent->SetPosition(_position + kCameraOffBeach * _seaDirection + kCameraOffset);
    if (Camera* const camera = Camera::Main())
    {
        if (CameraPan* const pan = camera->GetComponent<CameraPan>())
            pan->UpdateMapBounds();
        camera->m_orthographicSize = kLandingZoom;
    }
}
