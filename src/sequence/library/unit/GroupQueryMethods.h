#pragma once
// Functions that save facts about squads, their units and capture points in the sequence's context.
#include "army/TeamPlayer.h"
#include "army/UnitFlag.h"

#include <boost/describe/class.hpp>
#include <glm/vec3.hpp>
#include <string>

class Sequence;

class GroupQueryMethods
{
public:
    // --- The owner ---
    /// Saves the position of the owner's scene object.
    static void GetAgentPos(Sequence& p_sequence, const std::string& p_savePos);
    static void GetTeam(Sequence& p_sequence, const std::string& p_saveVariable);
    /// Saves the units of the owner's group, the hero first: the group's own list, which goes on changing with the group.
    static void GetSquad(Sequence& p_sequence, const std::string& p_groupName);
    static void GetHero(Sequence& p_sequence, const std::string& p_groupName);

    // --- Places ---
    static void GetSquadCentroid(Sequence& p_sequence, const std::string& p_groupName, const std::string& p_positionName);
    /// Saves the centre of the enemy group nearest to the owner, a unit; the owner's position when there is none.
    static void GetNearestFoeGroupPos(Sequence& p_sequence, const std::string& p_savePos);
    /// Saves the position of the capture point whose id stands under p_indexKey.
    static void GetObjectivePosition(Sequence& p_sequence, const std::string& p_indexKey, const std::string& p_savePositionKey);
    static void SaveDistance(Sequence& p_sequence, const std::string& p_group, const std::string& p_dest, const std::string& p_saveKey);

    // --- Choosing ---
    /// Saves the side's groups: under p_groups those whose range touches the range around the location, under p_groupsFar the others.
    /// Either key may be empty. Height does not count.
    static void GetGroupsNear(Sequence& p_sequence, const std::string& p_location, float p_sourceRange, float p_targetRange,
                              TeamPlayer p_team, const std::string& p_groups, const std::string& p_groupsFar);
    /// Saves a list of the units that have any of the flags; p_value false: of the others. p_onGroup: tests whether the unit's group has
    /// all flags instead. p_groupDest must be a new key.
    static void FilterByTag(Sequence& p_sequence, const std::string& p_groupOrigin, bool p_onGroup, UnitFlag p_flag, bool p_value,
                            const std::string& p_groupDest);

    /// Whether two circles on the ground touch.
    static bool Intersects(float p_radiusSource, const glm::vec3& p_centerSource, float p_radiusTarget, const glm::vec3& p_centerTarget);

private:
    BOOST_DESCRIBE_CLASS(GroupQueryMethods, (),
                         (GetAgentPos, GetTeam, GetSquad, GetHero, GetSquadCentroid, GetNearestFoeGroupPos, GetObjectivePosition,
                          SaveDistance, GetGroupsNear, FilterByTag),
                         (), ())
};
