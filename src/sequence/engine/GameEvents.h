#pragma once
// The events that the game itself raises on sequences. Add each new name that code passes to SequenceSystem::TriggerEvent, or the content
// test reports the steps that wait for it.
#include <string_view>

inline constexpr std::string_view kGameEvents[] = {
    // On all sequences.
    "OnStart",  // the sequence was played
    "OnUpdate", // each frame, or after each period that the sequence sets

    // On the sequences of a unit.
    "BattleStart",     // the battle has begun
    "AssignUnit",      // the unit has joined a squad
    "WillDisbandUnit", // the unit is about to leave its squad
    "UpdateFlag",      // the squad's flags have changed, or the unit has joined or left a squad
    "UpdateFlagUnit",  // the unit's own flags have changed
    "MapAreaUpdate",   // the unit has entered or left an area of the map

    // On the sequences of a squad, the battle and its lessons.
    "UpdateCharge",       // each frame while the player aims a power at a target, for heroes with m_updateCharge
    "ObjectiveTaken",     // a capture point now belongs to the player's side (User::Team)
    "ObjectiveLost",      // a capture point now belongs to another side
    "OnInfoPopupClose",   // the player has seen the hero won in a tutorial battle
    "OnSculptorUnlocked", // the first hero of the campaign has been shown

    // On the sequences of the camp.
    "MineFull", "MineEmpty", // for miners: the bank is full, or has room
    // The number is that of the training place.
    "StartUpgrade0", "StartUpgrade1", // a training begins, or goes on when the camp opens
    "EndUpgrade0", "EndUpgrade1",     // the training has ended
};
