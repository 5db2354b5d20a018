#pragma once
// Predicates on the battle and its capture points.
#include "battle/flow/BattleSystem.h"
#include "battle/map/Objective.h"
#include "sequence/condition/Comparator.h"

#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class BattleConditions
{
public:
    static bool BattleStatus(::BattleStatus p_status);
    /// The player attacks a scripted opponent.
    static bool BattleIsPVE();
    /// Since the landing.
    static bool CheckBattleCurrentTime(float p_timeInSeconds, Comparator p_comparator);
    /// The player has used a hero's power in this battle.
    static bool PowerUsed();

    /// The side holds more than half of the points.
    static bool ControlPointMajority(ObjectiveOwner p_owner);
    /// The side holds the point around this place of the context; without a point there, nobody does.
    static bool ObjectiveNear(Sequence& p_sequence, ObjectiveOwner p_owner, const std::string& p_position, bool p_yes);
    /// There is a point around the owner. Its id goes under the key, if one is given, in the shared context, if one is named.
    static bool IsObjectiveNear(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_saveObjective);

private:
    BOOST_DESCRIBE_CLASS(BattleConditions, (),
                         (BattleStatus, BattleIsPVE, CheckBattleCurrentTime, PowerUsed, ControlPointMajority, ObjectiveNear,
                          IsObjectiveNear),
                         (), ())
};
