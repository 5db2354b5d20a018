#pragma once
// Predicates on the unit that owns the sequence. For other owners, see ActionSystemCondition.h.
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

    // --- Kind and side ---
    static bool UnitIsType(Sequence& p_sequence, const Kind& p_unit, bool p_value);
    static bool UnitIsHero(Sequence& p_sequence, bool p_isHero);
    static bool IsSummon(Sequence& p_sequence, bool p_value);
    static bool UnitTeam(Sequence& p_sequence, TeamPlayer p_team);
    /// Whether the unit is on the player's side.
    static bool CompareTeamIsAlly(Sequence& p_sequence);
    /// Tests the side under the key, or that of the unit under the key. Without such an entry, tests the owner's side.
    static bool IsTeam(Sequence& p_sequence, const std::string& p_contextKey, TeamPlayer p_team, bool p_value);

    // --- State ---
    /// Whether the unit has any of the flags.
    static bool UnitHasFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_yes);
    static bool HasShield(Sequence& p_sequence, bool p_value);
    static bool HasTarget(Sequence& p_sequence);
    /// Works for owners of any kind.
    static bool SceneObjectIsActive(Sequence& p_sequence);
    /// Whether the present animation has run for more than half its length; also true without an animator.
    static bool CheckAnimatorInitilization(Sequence& p_sequence);

    // --- Active modifiers ---
    static bool HasMutagenOnUnit(Sequence& p_sequence, const std::string& p_mutagenName);
    /// Whether the kind has the modifier on the owner's side, or on p_team. Modifiers of single units (SetMutagen) don't count.
    static bool HasMutagen(Sequence& p_sequence, const Kind& p_unit, const std::string& p_mutagenName);
    static bool HasMutagenOnTeam(const Kind& p_unit, const std::string& p_mutagenName, TeamPlayer p_team);

    // --- Surroundings ---
    static bool IsOnMapArea(Sequence& p_sequence, MapAreaID p_mapArea);
    /// Compares the number of living units of this kind that the owner has summoned.
    static bool OwnerSpawnedUnit(Sequence& p_sequence, const Kind& p_unit, Comparator p_comparator, int p_number);
    /// Whether no living unit outside the owner's group is within p_distance. foe and ally: which sides count.
    static bool IsAlone(Sequence& p_sequence, bool foe, bool ally, float p_distance);

private:
    BOOST_DESCRIBE_CLASS(UnitConditions, (),
                         (UnitIsType, UnitIsHero, IsSummon, UnitTeam, CompareTeamIsAlly, IsTeam, UnitHasFlag, HasShield, HasTarget,
                          SceneObjectIsActive, CheckAnimatorInitilization, HasMutagenOnUnit, HasMutagen, HasMutagenOnTeam, IsOnMapArea,
                          OwnerSpawnedUnit, IsAlone),
                         (), ())
};
