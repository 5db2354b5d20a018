/*
 * Stores and finds custom hero levels in the shared DebugData. Heroes match by pointer, so it must
 * be the same UnitData object. Levels can be set while the modes are off, but are returned only
 * when both are on.
 */
#include "session/debug/DebugMode.h"

#include <algorithm>

void DebugMode::SetCustomHeroLevel(const std::shared_ptr<UnitData>& p_hero, int p_level)
{
    auto& levels = Session::Debug()->m_heroesLevel;
    const auto entry = std::ranges::find(levels, p_hero, &DebugHeroLevel::m_data);
    if (entry == levels.end())
        levels.push_back({p_hero, p_level});
    else
        entry->m_level = p_level;
}

int DebugMode::CustomHeroLevel(const std::shared_ptr<UnitData>& p_hero)
{
    if (!IsDebugMode() || !UseCustomHeroesLevel())
        return -1;
    const auto& levels = Session::Debug()->m_heroesLevel;
    const auto entry = std::ranges::find(levels, p_hero, &DebugHeroLevel::m_data);
    return entry == levels.end() ? 1 : entry->m_level;
}
