#pragma once
// The stats of every kind of unit, once for each side: modifiers are switched on here, and live units copy from here.
//
// The player's own set is kept for the whole run; the others are emptied when a deployment starts. A bundle is made from
// the unit's definition when it is first asked for, and changed in place until its set is emptied.
#include "army/stat/ModifierTable.h"
#include "army/stat/VariableBundle.h"

#include <map>
#include <memory>

class Army;

class UnitsBundleManager
{
public:
    using Bundles = std::map<std::string, std::shared_ptr<VariableBundle>, std::less<>>; ///< by unit name key

    static Bundles& BundleOpponent(); ///< the side that the player does not play; in a replay the attacker
    static Bundles& BundleUser();
    static Bundles& BundleUserReplay(); ///< in a replay the defender

    /// The stats of a side's units of this kind, never null. In a practice both sides share the player's set.
    static std::shared_ptr<VariableBundle> GetUnitBundle(std::string_view p_unitNameKey, bool p_opponent);
    /// The same from the player's own set, whatever the client is doing.
    static std::shared_ptr<VariableBundle> GetOwnBundle(std::string_view p_unitNameKey);

    /// The modifiers that are active on the player's units of this army.
    static ModifierTable GetUserModifiers(const std::shared_ptr<Army>& p_army);
    static void ClearBundles(bool p_user, bool p_opponent, bool p_userReplay);
    /// Gives every unit of the player the modifier of this level ("PW_10") in place of the one it has.
    static void SetUserArmyLevel(int p_level);
    static void RemoveLevelModifiers();
};

/// What the names of the level modifiers contain, followed by the level.
inline constexpr std::string_view kLevelModifier = "PW_";
