#pragma once
// The vocabulary of the analytics: the numbers of the web analytics' own dimensions and metrics, the names of what players do, and short
// labels for the state of the game.
#include "economy/Money.h"
#include "world/IBattle.h"

#include <string>

class Unit;
enum class GuildPermissionRank;

class GAKey
{
public:
    // --- Dimensions: texts ---
    static constexpr int DimBattleType = 1;
    static constexpr int DimMap = 2; ///< key or label of a map or stage
    static constexpr int DimCampaignStage = 3;
    static constexpr int DimHero = 4; ///< this and the next: name keys
    static constexpr int DimTroop = 5;
    static constexpr int DimWinLose = 6;
    static constexpr int DimSquadsNb = 7; ///< "Squads 3"
    static constexpr int DimFairness = 8;
    static constexpr int DimFirstBattles = 9;
    static constexpr int DimFirstBuys = 10;
    static constexpr int DimBoss = 11;
    static constexpr int DimBestTroop = 12; ///< the two highest levels, the highest one last
    static constexpr int DimLeague = 13;
    static constexpr int DimArmyPower = 14;
    static constexpr int DimSessionBattle = 16; ///< attacks in this session; "10+" from 10 on
    static constexpr int DimInClan = 17;        ///< "In Clan" or "Alone"
    static constexpr int DimLineUp = 18;

    // --- Metrics: decimal numbers ---
    static constexpr int MetGold = 1;
    static constexpr int MetGems = 2;
    static constexpr int MetDuration = 3; ///< of a battle, in seconds
    static constexpr int MetDurationPercent = 4;
    static constexpr int MetNbSquad = 5;
    static constexpr int MetBattleValue = 6; ///< strength of one side
    static constexpr int MetBattleValuePercent = 7;
    static constexpr int MetLeaguePoint = 8;
    static constexpr int MetFPS = 9;
    static constexpr int MetPearl = 10;
    static constexpr int MetSalt = 11;

    // --- Categories ---
    static constexpr const char* CatLaunch = "Launch"; ///< for a timer
    static constexpr const char* CatBattle = "Battle";
    static constexpr const char* CatCamp = "Camp";
    static constexpr const char* CatReplay = "Replay";
    static constexpr const char* CatUnit = "Unit";
    static constexpr const char* CatGeneral = "General";
    static constexpr const char* CatWorldmap = "Worldmap";
    static constexpr const char* CatTuto = "Tuto";
    static constexpr const char* CatPlan = "Plan";
    static constexpr const char* CatClans = "Clans";

    // --- Actions ---
    static constexpr const char* ActLaunch = "Launch";
    static constexpr const char* ActJoin = "Join";
    static constexpr const char* ActQuit = "Quit";
    static constexpr const char* ActSearch = "Search";
    static constexpr const char* ActPromote = "Promote";
    static constexpr const char* ActDemote = "Demote";
    static constexpr const char* ActAccept = "Accept";
    static constexpr const char* ActKick = "Kick";
    static constexpr const char* ActChallenge = "Challenge";
    static constexpr const char* ActBuy = "Buy";
    static constexpr const char* ActAttack = "Attack";
    static constexpr const char* ActPractice = "Practice";
    static constexpr const char* ActResult = "Result";
    static constexpr const char* ActUpgrade = "Upgrade";
    static constexpr const char* ActAccelerate = "Accelerate";
    static constexpr const char* ActBuyMissing = "Buy Missing";
    static constexpr const char* ActFillTurtles = "Fill Turtles";
    static constexpr const char* ActRecruit = "Recruit";
    static constexpr const char* ActPlay = "Play";
    static constexpr const char* ActVideo = "Video";
    static constexpr const char* ActSetTimer = "Set Timer";
    static constexpr const char* ActCollect = "Collect";
    static constexpr const char* ActChest = "Chest";
    static constexpr const char* ActFirstMove = "First Move";
    static constexpr const char* ActMonkPower = "Monk Power";
    static constexpr const char* ActMulti = "Multi";

    // --- Names of timers, labels, results ---
    static constexpr const char* NameTotal = "Total";
    static constexpr const char* NameValidation = "Validation";
    static constexpr const char* LabSync = "Sync";
    static constexpr const char* LabFull = "Full";
    static constexpr const char* LabAttack = "Attack";
    static constexpr const char* LabDefense = "Defense";
    static constexpr const char* LabAttackQuit = "Attack Quit";
    static constexpr const char* LabDefenseQuit = "Defense Quit";
    static constexpr const char* LabObservation = "Observation";
    static constexpr const char* LabBattle = "Battle";
    static constexpr const char* LabPopup = "Popup";
    static constexpr const char* LabList = "List";
    static constexpr const char* LabMap = "Map";
    static constexpr const char* LabAgain = "Again";
    static constexpr const char* LabBanner = "Banner";
    static constexpr const char* LabOrb = "Orb";
    static constexpr const char* LabMeteor = "Meteor";
    static constexpr const char* LabStorageFull = "Storage Full";
    static constexpr const char* LabMineFull = "Mine Full";
    static constexpr const char* LabNormal = "Normal";
    static constexpr const char* LabError = "Error";
    static constexpr const char* LabDelete = "Delete";
    static constexpr const char* LabCreate = "Create";
    static constexpr const char* LabEdit = "Edit";
    static constexpr const char* Win = "W";
    static constexpr const char* Lose = "L";

    // --- Currencies: the name of an amount among an event's parameters, and its metric ---
    static std::string NameForCurrency(CurrencyType p_currency);
    static int MetForCurrency(CurrencyType p_currency);

    // --- Labels ---
    static std::string GAClanRank(GuildPermissionRank p_rank);
    static std::string GABattleType(BattleType p_battleType); ///< such as "Raid PvP"; "Campaign" for all but raids and conquests
    static std::string GAMap();                               ///< where the current battle or scene is; may be empty
    static std::string GABoss();                              ///< "Boss 03": the master-lock level
    static std::string GACampaignStage();                     ///< "07 stage.mill", "09 Boss stage.gorge"; empty without a stage
    static std::string GAArmyPower(int p_battleValue, int p_battleValueMax); ///< "Power 05", of 10; 0 when p_battleValueMax is below 2
    /// The strength of one side compared with the other: from "Dumb" (much weaker) to "Atrocious".
    static std::string Fairness(int p_battleValue, int p_oppBattleValue);

    // --- Units ---
    /// The unit's part of its army's strength, at its own level or at the highest.
    static int GAUnitBattleValue(const Unit& p_unit, bool p_maxLevel);
    static int GAUnitLevel(const Unit& p_unit, bool p_isOpponent);

private:
    static inline float _coefMaxLevel = -1; ///< below 0: not read yet
};
