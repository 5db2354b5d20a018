#pragma once
// Messages about the player's buildings. While the end of an upgrade is published, InConstruction() may still be true.
#include "economy/Price.h"

#include <glm/vec3.hpp>
#include <memory>
#include <string>

class Building;
class Camp;
class Mine;
class UnitData;

/// A mine or storage, by its currency and its slot in the camp.
struct BuildingSlot
{
    CurrencyType m_currencyType = CurrencyType::Freemium1;
    int m_index = 0;
};

/// The upgrade of a mine or storage starts. Published as one of the derived messages.
struct BuildingUpgradeBeginEvent
{
    virtual ~BuildingUpgradeBeginEvent() = default;
};
struct MineBeginUpgradeEvent : BuildingUpgradeBeginEvent,
                               BuildingSlot
{
    explicit MineBeginUpgradeEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};
struct StorageUpgradeBeginEvent : BuildingUpgradeBeginEvent,
                                  BuildingSlot
{
    explicit StorageUpgradeBeginEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};

/// The upgrade of any building ended. One of the derived messages comes first, and comes alone when an upgrade is taken back.
struct BuildingUpgradeEndEvent
{
    virtual ~BuildingUpgradeEndEvent() = default;
};
struct CampUpgradeEvent : BuildingUpgradeEndEvent
{
    std::shared_ptr<Camp> m_camp;
    bool m_animated = false;

    CampUpgradeEvent(std::shared_ptr<Camp> p_camp, bool p_animated) : m_camp(std::move(p_camp)), m_animated(p_animated) {}
};
struct MineUpgradeEvent : BuildingUpgradeEndEvent,
                          BuildingSlot
{
    explicit MineUpgradeEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};
struct StorageUpgradeEvent : BuildingUpgradeEndEvent,
                             BuildingSlot
{
    explicit StorageUpgradeEvent(const BuildingSlot& p_slot) : BuildingSlot(p_slot) {}
};

/// The player bought an upgrade. Not published in the tutorial.
struct BuildingUpgradeEvent
{
    std::shared_ptr<Building> m_building;
    Price m_upgradePrice;
};

/// The player pays to end an upgrade at once.
struct BuildingAccelerateEvent
{
    std::shared_ptr<Building> m_building;
    int m_premiumAcceleration = 0;
    double m_timeRemaining = 0; ///< seconds that the upgrade still needed
};

/// The player bought a camp for these troops.
struct CampBuyEvent
{
    std::shared_ptr<UnitData> m_unit;
};

struct MineHarvestEvent
{
    glm::vec3 m_origin{0};     ///< point on the screen where the harvest started
    int m_harvestQuantity = 0; ///< the amount that went into the bank
    std::shared_ptr<Mine> m_mine;
    std::string m_mapName; ///< the outpost's map; empty in the camp
};

/// The player tried to harvest a mine that can't be harvested now.
struct MineHarvestFailedEvent
{
    std::string m_mapName;
    CurrencyType m_currency = CurrencyType::Freemium1;
};
