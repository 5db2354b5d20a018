#pragma once
// Predicates on the unit that owns the sequence. They also run for owners that are none: see ActionSystemCondition.h.
#include "army/TeamPlayer.h"
#include "army/UnitFlag.h"
#include "sequence/condition/Comparator.h"
#include "world/MapAreaSetting.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Sequence;
class UnitData;

class UnitConditions
{
public:
    using Kind = std::shared_ptr<UnitData>;

    // --- What it is ---
    static bool UnitIsType(Sequence& p_sequence, const Kind& p_unit, bool p_value);
    static bool UnitIsHero(Sequence& p_sequence, bool p_isHero);
    static bool IsSummon(Sequence& p_sequence, bool p_value);
    static bool UnitTeam(Sequence& p_sequence, TeamPlayer p_team);
    /// Its side is the one that the player plays.
    static bool CompareTeamIsAlly(Sequence& p_sequence);
    /// The side of the unit under the key, or the side that stands there; the owner's when there is no such entry.
    static bool IsTeam(Sequence& p_sequence, const std::string& p_contextKey, TeamPlayer p_team, bool p_value);

    // --- How it is ---
    /// Any of the flags.
    static bool UnitHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes);
    static bool HasShield(Sequence& p_sequence, bool p_value);
    static bool HasTarget(Sequence& p_sequence);
    /// For owners of any kind.
    static bool SceneObjectIsActive(Sequence& p_sequence);
    /// More than half of its present animation was played; also true when it has none.
    static bool CheckAnimatorInitilization(Sequence& p_sequence);

    // --- What modifiers are active ---
    static bool HasMutagenOnUnit(Sequence& p_sequence, const std::string& p_mutagenName);
    /// On all units of the kind that are on its side, or on the given one.
    static bool HasMutagen(Sequence& p_sequence, const Kind& p_unit, const std::string& p_mutagenName);
    static bool HasMutagenOnTeam(const Kind& p_unit, const std::string& p_mutagenName, TeamPlayer p_team);

    // --- What is around it ---
    static bool IsOnMapArea(Sequence& p_sequence, MapAreaID p_mapArea);
    /// How many living units of the kind it has summoned.
    static bool OwnerSpawnedUnit(Sequence& p_sequence, const Kind& p_unit, Comparator p_comparator, int p_number);
    /// No living unit of the sides that count is so near, except for its own group.
    static bool IsAlone(Sequence& p_sequence, bool foe, bool ally, float p_distance);

private:
    BOOST_DESCRIBE_CLASS(UnitConditions, (),
                         (UnitIsType, UnitIsHero, IsSummon, UnitTeam, CompareTeamIsAlly, IsTeam, UnitHasFlag, HasShield, HasTarget,
                          SceneObjectIsActive, CheckAnimatorInitilization, HasMutagenOnUnit, HasMutagen, HasMutagenOnTeam, IsOnMapArea,
                          OwnerSpawnedUnit, IsAlone),
                         (), ())
};
