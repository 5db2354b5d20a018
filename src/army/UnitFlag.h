/*
 * Packs the states of a unit into the bits of an int, so that one value can hold a set of them.
 * The enumerators take bits 0 to 30 without a gap. The description below gives their names to
 * Boost.Describe, and the kIsFlags specialization marks the enum as flags for core/util/Flags.h.
 */
#pragma once
// States of a unit in the scene; a squad group carries a set of its own. Code, sequences and unit definitions set them.
#include "core/util/Flags.h"

#include <boost/describe/enum.hpp>

enum class UnitFlag
{
    None = 0,
    ChargeCompleted = 1 << 0,
    Dead = 1 << 1,
    Invisibility = 1 << 2,
    CanDetectInvisibility = 1 << 3,
    KnockedDown = 1 << 4,
    AttackRangeDisabled = 1 << 5,
    Rooted = 1 << 6,
    Training = 1 << 7,
    ImprovedChargeEnabled = 1 << 8,
    Teleporting = 1 << 9,
    NotUsed2 = 1 << 10,
    NotUsed3 = 1 << 11,
    NotUsed4 = 1 << 12,
    NotUsed5 = 1 << 13,
    Frozen = 1 << 14,
    NotUsed6 = 1 << 15,
    TrainingEnd = 1 << 16,
    Mounted = 1 << 17,
    OnTurtle = 1 << 18,
    BonusArmor = 1 << 19,
    Invoke = 1 << 20,
    UnableToCapture = 1 << 21,
    InvokeDone = 1 << 22,
    NotUsed7 = 1 << 23,
    AlwaysAggressive = 1 << 24,
    ChargeEnabled = 1 << 25,
    ImmuneToKnockDown = 1 << 26,
    ImmuneToFreezing = 1 << 27,
    DwarfArmorBonus = 1 << 28,
    ImmuneToStun = 1 << 29,
    // The last bit below the sign bit of the underlying int.
    ImmuneToTerrain = 1 << 30,
};
// An enumerator left out of this list has no name for code that reads the description.
BOOST_DESCRIBE_ENUM(UnitFlag, None, ChargeCompleted, Dead, Invisibility, CanDetectInvisibility, KnockedDown, AttackRangeDisabled, Rooted,
                    Training, ImprovedChargeEnabled, Teleporting, NotUsed2, NotUsed3, NotUsed4, NotUsed5, Frozen, NotUsed6, TrainingEnd,
                    Mounted, OnTurtle, BonusArmor, Invoke, UnableToCapture, InvokeDone, NotUsed7, AlwaysAggressive, ChargeEnabled,
                    ImmuneToKnockDown, ImmuneToFreezing, DwarfArmorBonus, ImmuneToStun, ImmuneToTerrain)
template <>
inline constexpr bool kIsFlags<UnitFlag> = true;
