#pragma once
// Predicates on the units of a squad. The group is an element of the sequence, its owner when no name is given; a unit
// stands for its squad's.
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
    /// All of the flags.
    static bool GroupHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes, const std::string& p_group);
    static bool GroupIs(Sequence& p_sequence, TeamPlayer p_team, const std::string& p_group);
    /// Without a troop or a hero these two are false in any case.
    static bool TroopInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit, bool p_value);
    static bool HeroInGroupIs(Sequence& p_sequence, const std::string& p_group, const std::shared_ptr<UnitData>& p_unit, bool p_value);
    /// From the group's centre to a place of the context. Here a unit does not stand for its squad's.
    static bool Distance(Sequence& p_sequence, const std::string& p_group, const std::string& p_dest, Comparator p_comparator,
                         float p_distance, const std::string& p_distanceKey);

private:
    BOOST_DESCRIBE_CLASS(GroupConditions, (), (GroupHasFlag, GroupIs, TroopInGroupIs, HeroInGroupIs, Distance), (), ())
};
