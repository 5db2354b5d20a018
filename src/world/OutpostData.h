#pragma once
// The fixed data of an outpost on the world map, with its mine for each league.
#include "economy/Price.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <vector>

class Map;
class Mine;

struct OutpostMineData
{
    int m_mineLevel = 0;
    CurrencyType m_currencyType = CurrencyType::Freemium1;
    std::string m_leagueNameKey;

    BOOST_DESCRIBE_CLASS(OutpostMineData, (), (m_mineLevel, m_currencyType, m_leagueNameKey), (), ())
};

struct OutpostData
{
    std::string m_mapNameKey; ///< key of the outpost and of its map
    int m_location = 0;       ///< its place on the world map
    int m_controlPoints = 0;
    int m_maxSquads = 0;
    std::shared_ptr<Map> m_map; ///< may be null
    std::vector<OutpostMineData> m_mineData;

    /// The outpost's mine in this league. Null, after a log line, when there is none.
    std::shared_ptr<Mine> GetMine(const std::string& p_leagueNameKey, int p_lastHarvestAt, const std::string& p_outpostNameKey) const;

    BOOST_DESCRIBE_CLASS(OutpostData, (), (m_mapNameKey, m_location, m_controlPoints, m_maxSquads, m_map, m_mineData), (), ())
};
