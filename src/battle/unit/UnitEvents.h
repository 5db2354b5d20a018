#pragma once
// What units tell.
#include "army/UnitFlag.h"

#include <memory>

class Unit;
struct MapAreaSetting;

/// Some unit got these flags. Whose they are it does not say: every receiver looks at its own unit.
struct UnitFlagUpdateEvent
{
    UnitFlag m_flag = UnitFlag::None;
};

/// Told while the dead unit still has its group and its squad.
struct UnitDieEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// Not published: with it a new unit is handed to the recorder of the battle.
struct UnitCreatedEvent
{
    std::shared_ptr<Unit> m_unit;
};

/// A unit came onto another terrain.
struct MapAreaEvent
{
    std::shared_ptr<Unit> m_unit;
    const MapAreaSetting* m_area = nullptr; ///< never null
};
