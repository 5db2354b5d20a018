/*
 * Builds an outpost's mine for one league from the table in m_mineData. Each hit makes a new Mine,
 * so two calls don't share one; if a league is listed twice, the first row wins.
 */
#include "world/OutpostData.h"

#include "base/Mine.h"
#include "engine/platform/Log.h"

#include <algorithm>

std::shared_ptr<Mine> OutpostData::GetMine(const std::string& p_leagueNameKey, int p_lastHarvestAt,
                                           const std::string& p_outpostNameKey) const
{
    const auto row = std::ranges::find(m_mineData, p_leagueNameKey, &OutpostMineData::m_leagueNameKey);
    if (row == m_mineData.end())
    {
        Log::Error("no mine on {} for league: {}", m_mapNameKey, p_leagueNameKey);
        return nullptr;
    }
    return std::make_shared<Mine>(row->m_currencyType, -1, row->m_mineLevel, -1, p_lastHarvestAt, p_outpostNameKey);
}
