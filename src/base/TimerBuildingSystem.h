#pragma once
// The clock of the home base. At every fixed step, in whatever scene, upgrades and trainings go on, and the squads of the
// attack army learn how long the camps need to fill them.
//
// Stands in the first scene, which is loaded only once: there must never be two.
#include "engine/object/Component.h"

class Building;
class Camp;

class TimerBuildingSystem : public Component
{
public:
    /// The one building whose upgrade runs; null when none does. Found anew at every step.
    static inline std::shared_ptr<Building> m_buildingUpgrading;

    void Awake() override;
    void FixedUpdate() override;

private:
    static void UpdateSquadTimes();
    /// Gives the squads of its troops, in their order, what the camp can still train.
    static void UpdateSquadTimes(const Camp& p_camp);

    BOOST_DESCRIBE_CLASS(TimerBuildingSystem, (Component), (), (), ())
};
