#pragma once
// Puts the armies into the scene of a battle, a plan or the camp. No scene has a deployment yet, so no unit appears.
#include "army/TeamPlayer.h"

#include <memory>

class Army;
class Squad;
class Unit;
class UnitData;

class DeploymentSystem
{
public:
    /// The armies of the scene stand in place.
    static bool Init() { return true; }
    static void LoadArmy(const std::shared_ptr<Army>&) {}
    /// Null when no unit can be made.
    static std::shared_ptr<Unit> GenerateUnit(const std::shared_ptr<UnitData>&, TeamPlayer, const std::shared_ptr<Squad>&,
                                              bool /*p_training*/, bool /*p_mounted*/)
    {
        return nullptr;
    }
    /// In the camp: idle units appear at their places.
    static void RefillRoster(const std::shared_ptr<UnitData>&, int /*p_quantity*/) {}
};
