#pragma once
// Finds on the screen what a lesson asks the player to touch.
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

/// Pixels of the screen. A tap when both are the same, else a finger that drags.
struct FingerWay
{
    glm::vec2 m_from{0}, m_to{0};

    bool IsDrag() const { return m_from != m_to; }
};

namespace LessonPlaces
{
/// The first of these that can be seen counts, so the last step of a way stands first: {"Attack", "BattleMarker", "WorldMap"}.
/// A name is that of an object, or the end of its path. Windows hide all that lies below them; in one that has none of the
/// places, it is the button that closes it. Others are
///
///     "Arrow"               which a window shows by itself: what it points at
///     "@speech"             a sentence to tap away
///     "@orders"             in a battle, from a squad that waits to the next capture point
///     "@power"              in a battle, from a hero who can use his power to whom it is for
///     "@banner"             of the second squad in the plan editor
///     "@banner LessonPost"  from there to the object with the tag
///     "@wheel 20"           the time wheel, turned to so many seconds
///
/// What stands in the scene comes into view by itself.
std::optional<FingerWay> Find(const std::vector<std::string>& p_places);
} // namespace LessonPlaces
