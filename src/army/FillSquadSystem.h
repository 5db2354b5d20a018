#pragma once
// Fills the squads of the player's attack army and defence plans with troops every two seconds, except while the player attacks or watches
// a replay. Also calculates what the camps still have to train for the attack army. Belongs to the first scene and lives for the whole run.
#include "engine/object/Component.h"

#include <utility>
#include <vector>

class Army;
class UnitData;

class FillSquadSystem : public Component
{
public:
    void Awake() override;
    void Start() override;

    /// Does nothing before the system exists.
    static void FillActiveArmy();
    /// Also replaces troops that a squad's hero can't lead.
    static void FillArmy(const std::shared_ptr<Army>& p_army);
    /// Takes the troops that the player no longer has out of the army's squads.
    static void RemoveFallen(const std::shared_ptr<Army>& p_army);
    /// The seconds until the missing troops are trained, and the troop that takes longest; 0 and null when nothing is missing.
    static double GetTimeToRefillSquads(std::shared_ptr<UnitData>& p_unit);
    /// The troops that the camps still have to train for the attack army.
    static std::vector<std::pair<std::shared_ptr<UnitData>, int>> GetMissingTroopsInActiveArmy();

private:
    Routine KeepFilled();
    static void FillAll();

    static inline Ref<FillSquadSystem> _instance;

    BOOST_DESCRIBE_CLASS(FillSquadSystem, (Component), (), (), ())
};
