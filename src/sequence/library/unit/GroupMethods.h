#pragma once
// Functions that move squads as a whole to a place of the context; without such a place nothing happens.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class GroupMethods
{
public:
    /// Lets the owner, a squad group, walk to the place. Does nothing when the owner is a unit.
    static void MoveGroup(Sequence& p_sequence, const std::string& p_positionName);
    /// Puts the owner's group at the place at once, each unit on its slot.
    static void TeleportGroup(Sequence& p_sequence, const std::string& p_positionName);
    static void TeleportGroups(Sequence& p_sequence, const std::string& p_groups, const std::string& p_positionName);

private:
    BOOST_DESCRIBE_CLASS(GroupMethods, (), (MoveGroup, TeleportGroup, TeleportGroups), (), ())
};
