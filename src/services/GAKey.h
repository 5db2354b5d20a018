#pragma once
// Turns the player's state into the short labels that the analytics services know.
#include "world/IBattle.h"

#include <string>

class GAKey
{
public:
    // Numbers of the web analytics' own dimensions.
    static constexpr int kBattleType = 1;
    static constexpr int kMap = 2;
    static constexpr int kCampaignStage = 3;
    static constexpr int kUnit = 4; ///< its name key
    static constexpr int kBoss = 11;
    static constexpr int kLeague = 13;

    static std::string GABattleType(BattleType p_battleType); ///< "Raid PvP"; "Campaign" for all that are not named
    static std::string GAMap();                               ///< where the current battle is fought; may be empty
    static std::string GABoss();                              ///< "Boss 03": the master-lock level
    static std::string GACampaignStage();                     ///< "07 stage.mill", "09 Boss stage.gorge"; empty without a stage
};
