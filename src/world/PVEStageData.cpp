/*
 * Turns an opponent's text plan into an army, and finds the campaign stage that uses the opponent.
 * Both work through m_name: it becomes the army's id and owner name, and stages are matched by it
 * rather than by pointer.
 */
#include "world/PVEStageData.h"

#include "army/Army.h"
#include "army/PVEUnitEvolutionData.h"
#include "army/UnitData.h"
#include "engine/object/Json.h"
#include "net/parser/ParserArmy.h"
#include "session/GlobalDataManager.h"

void PVEStageData::Load(TeamPlayer p_team)
{
    // Older plans name their map by another key.
    constexpr std::string_view kOldKey = "map_name_key";
    // This changes m_plan itself, so a second Load finds nothing to replace. The new key doesn't
    // contain the old one, so the search can go on from the same position and still end.
    for (std::size_t at = 0; (at = m_plan.find(kOldKey, at)) != std::string::npos;)
        m_plan.replace(at, kOldKey.size(), "outpost_name_key");
    m_army = ParserArmy::ParseArmy(ReadJson(m_plan).m_value, p_team);
    if (!m_army)
        return;
    m_army->m_id = m_army->m_ownerName = m_name;
    if (!m_army->m_modifiers.empty())
        return;
    // A plan without modifiers gets those of m_unitsLevel.
    for (const auto& squad : m_army->m_squads)
        for (const auto& unit : {squad->m_hero, squad->UnitType()})
            if (unit && !m_army->m_modifiers.Find(unit->m_nameKey))
                m_army->m_modifiers[unit->m_nameKey] = PVEUnitEvolutionData::GetModifierListForUnit(unit, m_unitsLevel);
}

std::shared_ptr<CampaignStage> PVEStageData::CampaignStage() const
{
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (const auto data = stage->Data(); data && data->m_name == m_name)
            return stage;
    return nullptr;
}
