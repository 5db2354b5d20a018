#pragma once
// Finds on the screen what a lesson asks the player to touch.
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

/// A tap when both points are the same, else a drag. In pixels of the screen.
struct FingerWay
{
    glm::vec2 m_from{0}, m_to{0};
    bool m_isMoving = false; ///< both points move with the map, because a script or a finger moves it

    bool IsDrag() const { return m_from != m_to; }
};

namespace LessonPlaces
{
/// Finds the first of the places that exist now. So name the last step first: {"Attack", "BattleMarker", "WorldMap"}. A place is the name
/// of an active object, or the end of its path. While a window is open, only places in it are found, or else the button that closes it.
/// Special places are
///
///     "Arrow"               what the arrow in an open window points at
///     "@speech"             a line that a tap skips
///     "@orders"             in a battle, from a squad without an order to the next capture point
///     "@power"              in a battle, from a hero whose power is ready to its target
///     "@banner"             the banner of the second squad in the plan editor
///     "@banner LessonPost"  from this banner to the object with the tag
///     "@wheel 20"           the time wheel, turned to 20 seconds or, if that is more than half a turn away, towards them
///
/// The camera moves by itself to places in the scene, but not for "@power". On the world map, a card that covers the place is closed,
/// unless it has the button "Attack!".
std::optional<FingerWay> Find(const std::vector<std::string>& p_places);
} // namespace LessonPlaces
