/*
 * Keeps three static sets of stat bundles and chooses the one that a request refers to. Both
 * getters go through BundleIn, which creates a missing bundle from the unit's definition and
 * stores it, so later callers share the same object and see each other's modifiers. The functions
 * for levels and for the modifier table work on the player's own set only.
 */
#include "army/stat/UnitsBundleManager.h"

#include "army/Army.h"
#include "army/UnitData.h"
#include "session/SessionState.h"

#include <fmt/format.h>

namespace
{
UnitsBundleManager::Bundles s_opponent;
UnitsBundleManager::Bundles s_user;
UnitsBundleManager::Bundles s_userReplay;

/// The unit's bundle, made from its definition when the set has none.
std::shared_ptr<VariableBundle> BundleIn(UnitsBundleManager::Bundles& p_set, std::string_view p_unitNameKey)
{
    const auto found = p_set.find(p_unitNameKey);
    if (found != p_set.end())
        return found->second;

    // A unit that can't be found gets an empty bundle. It is stored as well, so the definition
    // isn't looked up again until the set is cleared.
    auto bundle = std::make_shared<VariableBundle>();
    if (const auto unit = Session::FindUnit(p_unitNameKey))
        bundle->InitWithBundle(&unit->m_template);
    return p_set.emplace(p_unitNameKey, std::move(bundle)).first->second;
}
} // namespace

UnitsBundleManager::Bundles& UnitsBundleManager::BundleOpponent()
{
    return s_opponent;
}
UnitsBundleManager::Bundles& UnitsBundleManager::BundleUser()
{
    return s_user;
}
UnitsBundleManager::Bundles& UnitsBundleManager::BundleUserReplay()
{
    return s_userReplay;
}

std::shared_ptr<VariableBundle> UnitsBundleManager::GetUnitBundle(std::string_view p_unitNameKey, bool p_opponent)
{
    // In a practice the opponent's request falls through to the line below and gets the same
    // bundle as the player's.
    if (p_opponent && !Session::Practice())
        return BundleIn(s_opponent, p_unitNameKey);
    return BundleIn(Session::State() == UserState::WatchingReplay ? s_userReplay : s_user, p_unitNameKey);
}

std::shared_ptr<VariableBundle> UnitsBundleManager::GetOwnBundle(std::string_view p_unitNameKey)
{
    return BundleIn(s_user, p_unitNameKey);
}

ModifierTable UnitsBundleManager::GetUserModifiers(const std::shared_ptr<Army>& p_army)
{
    ModifierTable modifiers;
    for (const auto& squad : p_army->m_squads)
        for (const auto& unit : {squad->m_hero, squad->UnitType()})
        {
            // Uses find instead of BundleIn, so collecting the modifiers creates no bundles; units
            // that have none yet are left out of the table.
            const auto bundle = unit ? s_user.find(unit->m_nameKey) : s_user.end();
            // A unit that serves in several squads is entered once, at the position of its first
            // squad.
            if (bundle != s_user.end() && !modifiers.Find(unit->m_nameKey))
                modifiers[unit->m_nameKey] = bundle->second->MutagensName();
        }
    return modifiers;
}

void UnitsBundleManager::ClearBundles(bool p_user, bool p_opponent, bool p_userReplay)
{
    if (p_user)
        s_user.clear();
    if (p_opponent)
        s_opponent.clear();
    if (p_userReplay)
        s_userReplay.clear();
}

void UnitsBundleManager::RemoveLevelModifiers()
{
    // The inner loop runs over a copy of the names, because RemoveMutagen changes the bundle's own
    // list.
    for (const auto& [unit, bundle] : s_user)
        for (const std::string& name : bundle->MutagensNameFullList())
            if (name.find(kLevelModifier) != std::string::npos)
                bundle->RemoveMutagen(name);
}

void UnitsBundleManager::SetUserArmyLevel(int p_level)
{
    // The old level has to go first, or its effect would add to the new one: after a change from
    // 10 to 11, both "PW_10" and "PW_11" would be active.
    RemoveLevelModifiers();
    // When no record exists for the level, AddMutagen ignores the name and the bundles are left
    // without a level modifier.
    for (const auto& [unit, bundle] : s_user)
        bundle->AddMutagen(fmt::format("{}{}", kLevelModifier, p_level));
}
