#pragma once
// Functions that change the state of units and squads: flags, modifiers, tokens, animations. Where they change the owner, it must be a
// unit, or with p_onGroup a unit or a squad; else nothing happens.
#include "army/UnitFlag.h"
#include "battle/skill/ISquadBonus.h"
#include "battle/unit/UnitAnim.h"

#include <boost/describe/class.hpp>
#include <string>

class Sequence;

class UnitStateMethods
{
public:
    /// Ends the unit's blow or shot. Must be the last step of each, else the unit stands still as long as it has a target.
    static void AttackEnd(Sequence& p_sequence);

    // --- Flags and modifiers ---
    /// Changes a flag of the unit, or with p_onGroup of the squad under p_groupKey (empty: the owner's). With p_applyOnGroupUnits, the
    /// squad's units change, too.
    static void UpdateFlag(Sequence& p_sequence, UnitFlag p_flag, bool p_enable, bool p_onGroup, const std::string& p_groupKey,
                           bool p_applyOnGroupUnits);
    static void SetMutagen(Sequence& p_sequence, const std::string& p_mutagenKey, bool p_enable, bool p_onGroup, bool p_onTroopsOnly);

    // --- Tokens of the squad. Add them on "AssignUnit": before, the unit has no squad ---
    static void AddBonus(Sequence& p_sequence, BonusType p_type, int p_number);
    static void RemoveBonus(Sequence& p_sequence, BonusType p_type, int p_number);

    // --- Animations ---
    /// Does nothing in replays, which play the recorded animations.
    static void TriggerUnitAnimation(Sequence& p_sequence, UnitAnim p_unitAnim);
    /// Plays the state with the animation's name on the scene objects of a list in the context.
    static void TriggerGroupAnimation(Sequence& p_sequence, const std::string& p_groupName, UnitAnim p_unitAnim);
    /// Sets whether the animator shows the unit's movement.
    static void AnimationUpdate(Sequence& p_sequence, bool p_enable);
    static void EnableUnitAnimator(Sequence& p_sequence, bool p_enable);
    static void SetAnimationSpeed(Sequence& p_sequence, float p_speed);

private:
    BOOST_DESCRIBE_CLASS(UnitStateMethods, (),
                         (AttackEnd, UpdateFlag, SetMutagen, AddBonus, RemoveBonus, TriggerUnitAnimation, TriggerGroupAnimation,
                          AnimationUpdate, EnableUnitAnimator, SetAnimationSpeed),
                         (), ())
};
