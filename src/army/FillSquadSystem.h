#pragma once
// Keeps the squads of the player's attack army and defence plans filled from the stocks, every two seconds, and tells what
// the camps still have to train for the attack army. Stands in the first scene and lives for the whole run.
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

    /// Nothing happens without the system.
    static void FillActiveArmy();
    static void FillArmy(const std::shared_ptr<Army>& p_army);
    /// The seconds that the slowest camp still needs, and its unit; 0 and null when nothing is missing.
    static double GetTimeToRefillSquads(std::shared_ptr<UnitData>& p_unit);
    /// Per type what the attack army lacks, in the order of the camps.
    static std::vector<std::pair<std::shared_ptr<UnitData>, int>> GetMissingTroopsInActiveArmy();

private:
    Routine KeepFilled();
    static void FillAll();

    static inline Ref<FillSquadSystem> _instance;

    BOOST_DESCRIBE_CLASS(FillSquadSystem, (Component), (), (), ())
};
