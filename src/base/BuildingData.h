#pragma once
// The kinds of buildings, with one record for each level. Part of the global settings, never changed by the game. For camps see
// CampDataBase.h.
#include "economy/Upgrade.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>
#include <vector>

class UnitData;

struct BuildingData
{
    std::string m_nameKey;
    std::shared_ptr<UnitData> m_unit; ///< the troop that a camp trains; null for other buildings

    BOOST_DESCRIBE_CLASS(BuildingData, (), (m_nameKey, m_unit), (), ())
};

struct BuildingEvolution
{
    Upgrade m_upgrade;
    int m_minMasterLockLevel = 0; ///< master-lock level that the player needs for this level of the building

    BuildingEvolution() = default;
    explicit BuildingEvolution(const Value& p_dictionary)
        : m_upgrade(p_dictionary), m_minMasterLockLevel(Reading::Integer(p_dictionary, "min_master_lock_level", 0))
    {
    }

    BOOST_DESCRIBE_CLASS(BuildingEvolution, (), (m_upgrade, m_minMasterLockLevel), (), ())
};

struct MineEvolution : BuildingEvolution
{
    int m_storageLocal = 0;     ///< the most the mine holds
    float m_productionRate = 0; ///< per hour

    MineEvolution() = default;
    explicit MineEvolution(const Value& p_dictionary)
        : BuildingEvolution(p_dictionary), m_storageLocal(Reading::Integer(p_dictionary, "max_hold")),
          m_productionRate(static_cast<float>(Reading::Integer(p_dictionary, "production_rate")))
    {
    }

    BOOST_DESCRIBE_CLASS(MineEvolution, (BuildingEvolution), (m_storageLocal, m_productionRate), (), ())
};

struct MineData : BuildingData
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    std::vector<std::shared_ptr<MineEvolution>> m_evolutions;

    BOOST_DESCRIBE_CLASS(MineData, (BuildingData), (m_currency, m_evolutions), (), ())
};

struct StorageEvolution : BuildingEvolution
{
    int m_storageCapacity = 0; ///< added to the bank's maximum
    CurrencyType m_currency = CurrencyType::Freemium1;

    StorageEvolution() = default;
    explicit StorageEvolution(const Value& p_dictionary)
        : BuildingEvolution(p_dictionary), m_storageCapacity(Reading::Integer(p_dictionary, "storage_capacity")),
          m_currency(Reading::Enumerator<CurrencyType>(p_dictionary, "resource_type"))
    {
    }

    BOOST_DESCRIBE_CLASS(StorageEvolution, (BuildingEvolution), (m_storageCapacity, m_currency), (), ())
};

struct StorageData : BuildingData
{
    CurrencyType m_currency = CurrencyType::Freemium1;
    std::vector<std::shared_ptr<StorageEvolution>> m_evolutions; ///< sorted by level

    BOOST_DESCRIBE_CLASS(StorageData, (BuildingData), (m_currency, m_evolutions), (), ())
};
