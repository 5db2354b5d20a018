#pragma once
// The stats of every kind of unit, one set for each side. Modifiers are added here, and new units copy their stats from here.
//
// The player's own set is kept until the session starts over; the others are cleared when a deployment starts. A bundle is made from the
// unit's definition on first use, and changed in place until its set is cleared.
#include "army/stat/ModifierTable.h"
#include "army/stat/VariableBundle.h"

#include <map>
#include <memory>

class Army;

class UnitsBundleManager
{
public:
    using Bundles = std::map<std::string, std::shared_ptr<VariableBundle>, std::less<>>; ///< by unit name key

    static Bundles& BundleOpponent(); ///< the opponent's units; in a replay the attacker's
    static Bundles& BundleUser();
    static Bundles& BundleUserReplay(); ///< in a replay the defender's units

    /// The stats of this kind of unit on one side, never null. In a practice, both sides use the player's set.
    static std::shared_ptr<VariableBundle> GetUnitBundle(std::string_view p_unitNameKey, bool p_opponent);
    /// The stats in the player's own set, even while a replay is watched.
    static std::shared_ptr<VariableBundle> GetOwnBundle(std::string_view p_unitNameKey);

    /// The modifiers of the player's units in this army, as the server gets them.
    static ModifierTable GetUserModifiers(const std::shared_ptr<Army>& p_army);
    static void ClearBundles(bool p_user, bool p_opponent, bool p_userReplay);
    /// Replaces the level modifiers of the bundles now in the player's set with the one of this level, such as "PW_10".
    static void SetUserArmyLevel(int p_level);
    static void RemoveLevelModifiers();
};

/// Part of the names of level modifiers; the level follows it.
inline constexpr std::string_view kLevelModifier = "PW_";
