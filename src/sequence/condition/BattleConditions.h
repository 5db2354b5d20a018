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
    /// Whether the current battle is an attack on a scripted opponent.
    static bool BattleIsPVE();
    /// Compares the seconds since the landing.
    static bool CheckBattleCurrentTime(float p_timeInSeconds, Comparator p_comparator);
    /// Whether the player has used a hero's power in this battle.
    static bool PowerUsed();

    /// Whether the side holds more than half of the capture points.
    static bool ControlPointMajority(ObjectiveOwner p_owner);
    /// Whether the side holds the capture point around a position of the context. Without a point there, no side does.
    static bool ObjectiveNear(Sequence& p_sequence, ObjectiveOwner p_owner, const std::string& p_position, bool p_yes);
    /// Whether there is a capture point around the owner. Saves its id under p_saveObjective, in the shared context if one is named.
    static bool IsObjectiveNear(Sequence& p_sequence, const std::string& p_sharedContext, const std::string& p_saveObjective);

private:
    BOOST_DESCRIBE_CLASS(BattleConditions, (),
                         (BattleStatus, BattleIsPVE, CheckBattleCurrentTime, PowerUsed, ControlPointMajority, ObjectiveNear,
                          IsObjectiveNear),
                         (), ())
};
