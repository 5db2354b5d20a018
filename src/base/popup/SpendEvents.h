#pragma once
// Messages about missing resources, and about bought mines and storages.
#include "economy/Price.h"
#include "engine/object/Object.h"

#include <boost/describe/enum.hpp>
#include <memory>

/// What the player lacks resources for.
enum class MissingResourcesType
{
    Building = 0,
    Unit = 1,
    Battle = 2,
    Guild = 3,
};
BOOST_DESCRIBE_ENUM(MissingResourcesType, Building, Unit, Battle, Guild)

struct DisplayMissingResourcesEvent
{
    MissingResourcesType m_type = MissingResourcesType::Building;
};

struct BuyMissingResourcesEvent
{
    int m_premium = 0;
    Price m_resources; ///< what was missing
    MissingResourcesType m_type = MissingResourcesType::Building;
    std::shared_ptr<Object> m_object; ///< what they were for: a Building, UnitEvolution or BattleLaunch; null for a guild
};

/// The player bought a mine or a storage.
struct BuyResourceBuildingEvent
{
    std::string m_type; ///< "mine" or "storage"
    CurrencyType m_currency = CurrencyType::Freemium1;
};
