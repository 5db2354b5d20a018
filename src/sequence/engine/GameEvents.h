#pragma once
// The events that the game itself raises on sequences. All others come from the sequence's own steps, so an event that is neither
// here nor there is misspelt, and its steps would never run: the content test says so. Whoever calls SequenceSystem::TriggerEvent
// with a new name adds it.
#include <string_view>

inline constexpr std::string_view kGameEvents[] = {
    // Of every sequence.
    "OnStart",  // it was played
    "OnUpdate", // a frame has passed, or the sequence's own period

    // Of a unit.
    "BattleStart",     // the battle around it has begun
    "AssignUnit",      // it has joined a squad
    "WillDisbandUnit", // it is about to leave its squad
    "UpdateFlag",      // its squad's flags have changed, or it has come under those of another
    "UpdateFlagUnit",  // its own flags have changed
    "MapAreaUpdate",   // it has entered or left an area of the map

    // Of a squad, the battle and its lessons.
    "UpdateCharge",       // the player loads the hero's power
    "ObjectiveTaken",     // by the player's side
    "ObjectiveLost",      // by the player's side
    "OnInfoPopupClose",   // the player has read about the hero that he has won
    "OnSculptorUnlocked", // the first hero of the campaign has been shown

    // Of the camp.
    "MineFull", "MineEmpty", // for its miner
    // The training place of heroes with this number.
    "StartUpgrade0", "StartUpgrade1", // a hero has come
    "EndUpgrade0", "EndUpgrade1",     // he has left
};
