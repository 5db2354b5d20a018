#pragma once
// The raids and outposts on the world map, and the changes that the map hasn't shown yet. The server's replies list the targets; the world
// map gives each raid its place.
//
// "sd.dat" stores the names and places of the listed raids.
#include <memory>
#include <string>
#include <vector>

class IBattle;
class Map;
class Outpost;
class PVEStage;
class PVEStageData;
class PVPStage;
class Value;

class StagesContainer
{
public:
    using Battles = std::vector<std::shared_ptr<IBattle>>;

    // Callers change the first three in place.
    static std::vector<std::shared_ptr<PVEStage>>& PVEStages() { return _pveStages; }
    static std::vector<std::shared_ptr<PVPStage>>& PVPStages() { return _pvpStages; }
    static std::vector<std::shared_ptr<Outpost>>& Outposts() { return _outposts; }
    /// The outpost on this map, as the server last described it; null when there is none.
    static std::shared_ptr<Outpost> OutpostOn(const std::shared_ptr<Map>& p_map);
    static const std::vector<std::shared_ptr<PVEStageData>>& PVEData(); ///< all scripted opponents of the game
    static const Battles& NewBattles() { return _newBattles; }
    static const Battles& OldBattles() { return _oldBattles; }

    /// Marks the target as new. A raid is also added to its list.
    static void AddNewBattle(const std::shared_ptr<IBattle>& p_battle);
    /// Marks the target as old: the world map shows it once more while it disappears. A raid is also removed from its list.
    static void RemoveOldBattle(const std::shared_ptr<IBattle>& p_battle);
    static bool IsNew(const std::shared_ptr<IBattle>& p_battle);
    static bool IsOld(const std::shared_ptr<IBattle>& p_battle);
    /// Forgets which targets are new or old. Also saves the raids.
    static void ClearDiffBattles();
    static void ClearAllStages(bool p_clearDiffBattles);

    static std::string DataPath();
    static void SaveLocalData();
    /// Raids that the saved file has with the same name and place no longer count as new.
    static void LoadLocalData();

private:
    static inline std::vector<std::shared_ptr<PVEStage>> _pveStages;
    static inline std::vector<std::shared_ptr<PVPStage>> _pvpStages;
    static inline std::vector<std::shared_ptr<Outpost>> _outposts;
    static inline Battles _newBattles;
    static inline Battles _oldBattles;
};
