#pragma once
// The player's progress in the tutorial. The enumerators' values give the order of play, the numbers in their names don't. Files hold the
// names.
#include <boost/describe/enum.hpp>

enum class TutorialState
{
    Undefined = -1, ///< the tutorial hasn't started
    Step01_EditSquad = 0,
    Step02_CampaignHero = 1,
    Step03_Worldmap = 2,
    Step04_ActiveCapture = 3,
    Step05_PassivePlan = 4,
    Step07_BackToCamp = 5,
    Step08_TrainingHero = 6,
    Step09_UpgradePeasants = 7,
    Step06_WatchingReplay = 8,
    Step10_CampaignTroop = 9,
    Step11_SetupArcher = 10,
    Step12_PlayerName = 11,
    Done = 12,
};
BOOST_DESCRIBE_ENUM(TutorialState, Undefined, Step01_EditSquad, Step02_CampaignHero, Step03_Worldmap, Step04_ActiveCapture,
                    Step05_PassivePlan, Step07_BackToCamp, Step08_TrainingHero, Step09_UpgradePeasants, Step06_WatchingReplay,
                    Step10_CampaignTroop, Step11_SetupArcher, Step12_PlayerName, Done)

/// Published when SetTutoState changes the player's state, or when a lesson is completed.
struct TutorialStateUpdateEvent
{
};
