#pragma once
// The kinds of troop camps, an asset that the global settings hold.
#include "base/BuildingData.h"
#include "engine/object/Asset.h"

struct CampEvolution : BuildingEvolution
{
    int m_productionRate = 0; ///< seconds to train one unit
    int m_maxPopulation = 0;  ///< the most units of its kind that the player may own

    CampEvolution() = default;
    explicit CampEvolution(const Value& p_dictionary)
        : BuildingEvolution(p_dictionary), m_productionRate(Reading::Integer(p_dictionary, "production_rate")),
          m_maxPopulation(Reading::Integer(p_dictionary, "max_population"))
    {
    }

    BOOST_DESCRIBE_CLASS(CampEvolution, (BuildingEvolution), (m_productionRate, m_maxPopulation), (), ())
};

struct CampData : BuildingData
{
    std::vector<std::shared_ptr<CampEvolution>> m_evolutions; ///< sorted by level

    BOOST_DESCRIBE_CLASS(CampData, (BuildingData), (m_evolutions), (), ())
};

class CampDataBase : public DataAsset
{
public:
    std::vector<std::shared_ptr<CampData>> m_unitCamps;

    /// Fills m_unitCamps anew from the content text, which has one record for each level. Skips records without a name key. Throws a
    /// ReadError when a required number is missing.
    void ParseData(std::string_view p_data);
    /// The kind of camp that trains this troop; null when there is none.
    std::shared_ptr<CampData> CampOf(const std::shared_ptr<UnitData>& p_troop) const;

    BOOST_DESCRIBE_CLASS(CampDataBase, (DataAsset), (m_unitCamps), (), ())
};
