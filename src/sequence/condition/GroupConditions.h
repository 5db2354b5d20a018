#pragma once
// Predicates on squad groups. p_group names an element of the sequence: a group, or a unit, which stands for its group. When it is empty,
// that element is the owner.
#include "army/TeamPlayer.h"
#include "army/UnitFlag.h"
#include "sequence/condition/Comparator.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

class GroupConditions
{
public:
    /// Whether the group has all of the flags.
    static bool GroupHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes, const std::string& p_group);
    static bool GroupIs(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group);
    /// TroopInGroupIs and HeroInGroupIs are false without a troop or hero in the group, whatever p_value is.
    static bool TroopInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit, bool p_value);
    static bool HeroInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit, bool p_value);
    /// Compares the distance from the group's centre to a position of the context. Here p_group can't be a unit.
    static bool Distance(Sequence& p_sequence, const std::string& p_group, const std::string& p_dest, Comparator p_comparator,
                         float p_distance, const std::string& p_distanceKey);

private:
    BOOST_DESCRIBE_CLASS(GroupConditions, (), (GroupHasFlag, GroupIs, TroopInGroupIs, HeroInGroupIs, Distance), (), ())
};
