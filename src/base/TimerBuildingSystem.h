#pragma once
// Updates the player's upgrades and trainings at every fixed step, in every scene, and computes the training times of the attack army's
// squads.
//
// Belongs to the first scene: there must never be two.
#include "engine/object/Component.h"

class Building;
class Camp;

class TimerBuildingSystem : public Component
{
public:
    /// The building whose upgrade runs; null when there is none. Searched again at every step.
    static inline std::shared_ptr<Building> m_buildingUpgrading;

    void Awake() override;
    void FixedUpdate() override;

private:
    static void UpdateSquadTimes();
    /// Computes the training times of the squads with this camp's troops. Earlier squads are filled first.
    static void UpdateSquadTimes(const Camp& p_camp);

    BOOST_DESCRIBE_CLASS(TimerBuildingSystem, (Component), (), (), ())
};
