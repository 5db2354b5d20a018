/*
 * Collects a unit's modifier names from two sources: its own Stat record for the level, and the
 * records that the chart lists for that level and unit. The chart holds only names and levels of
 * records; the modifiers themselves come from the unit's m_evolutions.
 */
#include "army/PVEUnitEvolutionData.h"

#include "army/UnitData.h"
#include "engine/content/Assets.h"

#include <algorithm>

namespace
{
/// Appends the modifiers of the unit's first record for which p_meant returns true.
template <class Meant>
void AddModifiers(const UnitData& p_unit, Meant p_meant, std::vector<std::string>& p_names)
{
    const auto record = std::ranges::find_if(p_unit.m_evolutions, [&](const auto& p_each) { return p_meant(*p_each); });
    if (record != p_unit.m_evolutions.end())
        p_names.insert(p_names.end(), (*record)->m_mutagens.begin(), (*record)->m_mutagens.end());
}
} // namespace

bool UnitEvolutionIdentifier::IsEvolution(const UnitEvolutionData& p_evolution) const
{
    return p_evolution.m_name == m_name && p_evolution.m_upgrade.m_level == m_level;
}

std::shared_ptr<PVEUnitEvolutionData> PVEUnitEvolutionData::Chart()
{
    return Assets::Load<PVEUnitEvolutionData>("PVEUnitEvolutionData");
}

std::vector<std::string> PVEUnitEvolutionData::GetModifierListForUnit(const std::shared_ptr<UnitData>& p_unit, int p_level)
{
    std::vector<std::string> names;
    const auto chart = p_unit && p_level > 0 ? Chart() : nullptr;
    // With five levels in the chart, level 5 reads entry 4, while level 6 returns nothing, not
    // even the stat modifiers.
    if (!chart || static_cast<std::size_t>(p_level) > chart->m_unitEvolutionPerLevel.size())
        return names;

    // Stat modifiers come first in the result, and names that occur in both sources are kept
    // twice.
    AddModifiers(
        *p_unit,
        [&](const UnitEvolutionData& p_record) { return p_record.m_sortType == SortType::Stat && p_record.m_upgrade.m_level == p_level; },
        names);
    const auto& units = chart->m_unitEvolutionPerLevel[static_cast<std::size_t>(p_level - 1)].m_unitEvolutions;
    const auto unit = std::ranges::find(units, p_unit->m_nameKey, &UnitEvolutions::m_unitNameKey);
    // An identifier that matches no record of the unit adds nothing.
    if (unit != units.end())
        for (const UnitEvolutionIdentifier& id : unit->m_unitEvolutionIDs)
            AddModifiers(
                *p_unit, [&](const UnitEvolutionData& p_record) { return id.IsEvolution(p_record); }, names);
    return names;
}
