#pragma once
// Moves squads as a whole to a place of the context; without such a place nothing happens.
#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class GroupMethods
{
public:
    /// The owner, a squad group, walks there. A unit's sequence moves nobody.
    static void MoveGroup(Sequence& p_sequence, const std::string& p_positionName);
    /// The owner's group stands there at once, each unit on its slot.
    static void TeleportGroup(Sequence& p_sequence, const std::string& p_positionName);
    static void TeleportGroups(Sequence& p_sequence, const std::string& p_groups, const std::string& p_positionName);

private:
    BOOST_DESCRIBE_CLASS(GroupMethods, (), (MoveGroup, TeleportGroup, TeleportGroups), (), ())
};
