#pragma once
// Where the player should look: arrows, blinking rings, glowing capture points, places of the world map.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <glm/vec2.hpp>

class LessonHighlightMethods
{
public:
    // --- Squads ---
    /// Over the hero, or over the banner of the squad's order.
    static void EnableTutoArrowOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_onBanner);
    static void FocusOnSquad(TeamPlayer p_team, int p_squadIndex, bool p_animate);
    static void FocusOnBanner(TeamPlayer p_team, int p_squadIndex, bool p_enable, bool p_animate);

    // --- Capture points ---
    static void GlowObjective(int p_id, bool p_enable);
    /// Counts the points of the map from 0; their ids don't matter here.
    static void FocusOnObjective(int p_position, bool p_enable);

    /// Glides there on the open world map.
    static void WorldmapFocus(const glm::vec2& p_destination);

private:
    BOOST_DESCRIBE_CLASS(LessonHighlightMethods, (),
                         (EnableTutoArrowOnSquad, FocusOnSquad, FocusOnBanner, GlowObjective, FocusOnObjective, WorldmapFocus), (), ())
};
