#pragma once
// Functions that show where the player should look: arrows, blinking rings, glowing capture points, places of the world map.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <glm/vec2.hpp>

class LessonHighlightMethods
{
public:
    // --- Squads ---
    /// Shows or hides an arrow over the hero of a standing squad, or over the banner of its order.
    static void EnableTutoArrowOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_onBanner);
    static void FocusOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_animate);
    static void FocusOnBanner(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_animate);

    // --- Capture points ---
    static void GlowObjective(int p_id, bool p_enable);
    /// p_position: the point's index among those of the map, not its id.
    static void FocusOnObjective(int p_position, bool p_enable);

    /// Glides to a place of the open world map. p_destination is its anchored position, negated.
    static void WorldmapFocus(const glm::vec2& p_destination);

private:
    BOOST_DESCRIBE_CLASS(LessonHighlightMethods, (),
                         (EnableTutoArrowOnSquad, FocusOnSquad, FocusOnBanner, GlowObjective, FocusOnObjective, WorldmapFocus), (), ())
};
