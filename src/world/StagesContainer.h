#pragma once
// The targets that the world map shows, with what is new on it and what went away since it was last shown. The server's
// replies fill it; the world map gives the raids their slots.
//
// "sd.dat" remembers the raids that the player has seen, by name and slot: they don't appear as new after a restart.
#include <memory>
#include <string>
#include <vector>

class IBattle;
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
    static const std::vector<std::shared_ptr<PVEStageData>>& PVEData(); ///< all scripted opponents of the game
    static const Battles& NewBattles() { return _newBattles; }
    static const Battles& OldBattles() { return _oldBattles; }

    /// Lists a raid. Every target counts as new.
    static void AddNewBattle(const std::shared_ptr<IBattle>& p_battle);
    /// Drops a raid from its list. Every target is shown once more, as it goes away.
    static void RemoveOldBattle(const std::shared_ptr<IBattle>& p_battle);
    static bool IsNew(const std::shared_ptr<IBattle>& p_battle);
    static bool IsOld(const std::shared_ptr<IBattle>& p_battle);
    /// After the world map was shown.
    static void ClearDiffBattles();
    static void ClearAllStages(bool p_clearDiffBattles);

    static std::string DataPath();
    static void SaveLocalData();
    /// Raids that the file knows are no longer new.
    static void LoadLocalData();

private:
    static inline std::vector<std::shared_ptr<PVEStage>> _pveStages;
    static inline std::vector<std::shared_ptr<PVPStage>> _pvpStages;
    static inline std::vector<std::shared_ptr<Outpost>> _outposts;
    static inline Battles _newBattles;
    static inline Battles _oldBattles;
};
