#pragma once
// Turns the player's state into the short labels that the analytics services know.
#include <string>

class GAKey
{
public:
    // Numbers of the web analytics' own dimensions.
    static constexpr int kCampaignStage = 3;
    static constexpr int kBoss = 11;
    static constexpr int kLeague = 13;

    static std::string GABoss();          ///< "Boss 03": the master-lock level
    static std::string GACampaignStage(); ///< "07 stage.mill", "09 Boss stage.gorge"; empty without a stage
};
