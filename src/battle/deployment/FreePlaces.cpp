#include "battle/deployment/FreePlaces.h"

#include "army/Army.h"
#include "army/slot/OpenNewSquad.h"
#include "session/SessionState.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <limits>

namespace
{
constexpr float kEnoughRoom = 3.5f; ///< metres: a finger finds the place beside a full squad

/// Whether the player is choosing the hero of a new squad for this place. Until he has one, the place's sign shows where the squad will be.
bool IsBeingTaken(const SceneObject& p_place)
{
    const auto* const place = p_place.GetComponent<OpenNewSquad>();
    return place && Session::PlanEdited()->GetSquad(place->Index());
}
} // namespace

void FreePlaces::Start()
{
    for (const auto& place : Owner().Children())
        _points.push_back(place->Position());
}

void FreePlaces::Update()
{
    if (Session::State() != UserState::EditingPassive || !Session::PlanEdited())
        return;
    for (const auto& place : Owner().Children())
        if (place->IsActiveSelf() && !IsBeingTaken(*place) && Room(place->Position(), *place) < kEnoughRoom)
            place->SetPosition(*std::ranges::max_element(_points, {}, [&](const glm::vec3& p_point) { return Room(p_point, *place); }));
}

float FreePlaces::Room(const glm::vec3& p_point, const SceneObject& p_place) const
{
    float room = std::numeric_limits<float>::max();
    for (const auto& squad : Session::PlanEdited()->m_squads)
        room = std::min(room, glm::distance(p_point, squad->Position()));
    for (const auto& other : Owner().Children())
        if (other.get() != &p_place && other->IsActiveSelf())
            room = std::min(room, glm::distance(p_point, other->Position()));
    return room;
}
