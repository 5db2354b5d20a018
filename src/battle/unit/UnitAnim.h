/*
 * Gives the requests their names, some of which UnitAnimation also uses as names of animator
 * states, so renaming a value can break its animation.
 */
#pragma once
// The animations that sequences can request from a unit.
#include <boost/describe/enum.hpp>

enum class UnitAnim
{
    Idle = 0,
    Hurt = 1,
    Die = 2,
    AttackClose = 3,
    AttackRange = 4,
    KnockedDown = 5,
    GetUp = 6,
    SitDown = 7,
    StandUp = 8,
    LieDown = 9,
    WakeUp = 10,
    Yell = 11,
    Talk = 12,
    TrainingPickArow = 13,
    TrainingFireArow = 14,
    Jump = 15,
    Land = 16,
    Knocked = 17,
    Frozen = 18,
    Unfrozen = 19,
    Invoke = 20
};
// Keep in step with the enum: for a value left out, enum_to_string returns its fallback text.
BOOST_DESCRIBE_ENUM(UnitAnim, Idle, Hurt, Die, AttackClose, AttackRange, KnockedDown, GetUp, SitDown, StandUp, LieDown, WakeUp, Yell, Talk,
                    TrainingPickArow, TrainingFireArow, Jump, Land, Knocked, Frozen, Unfrozen, Invoke)
