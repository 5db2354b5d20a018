#pragma once
// Events about units.
#include "army/UnitFlag.h"

#include <memory>

class Unit;
struct MapAreaSetting;

/// A unit got these flags. The event doesn't name the unit: every receiver checks its own.
struct UnitFlagUpdateEvent
{
    UnitFlag m_flag = UnitFlag::None;
};

/// Published while the dead unit still has its group and its squad.
struct UnitDieEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// Not published: it only hands a new unit to the recorder of the battle.
struct UnitCreatedEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// The terrain under a unit has changed. May also be published for the first terrain.
struct MapAreaEvent
{
    std::shared_ptr<Unit> m_unit;
    const MapAreaSetting* m_area = nullptr; ///< never null
};
