#include "world/PVEStageData.h"

#include "army/Army.h"
#include "engine/object/Json.h"
#include "net/ParserArmy.h"
#include "session/GlobalDataManager.h"

void PVEStageData::Load(TeamPlayer p_team)
{
    // Older plans name their map by another key.
    constexpr std::string_view kOldKey = "map_name_key";
    for (std::size_t at = 0; (at = m_plan.find(kOldKey, at)) != std::string::npos;)
        m_plan.replace(at, kOldKey.size(), "outpost_name_key");
    m_army = ParserArmy::ParseArmy(ReadJson(m_plan).m_value, p_team);
    if (m_army)
        m_army->m_id = m_army->m_ownerName = m_name;
}

std::shared_ptr<CampaignStage> PVEStageData::CampaignStage() const
{
    for (const auto& stage : GlobalDataManager::Data().m_campaign)
        if (const auto data = stage->Data(); data && data->m_name == m_name)
            return stage;
    return nullptr;
}
