#pragma once
// The events that the game itself raises on sequences. Add each new event here, or the content test reports the steps that wait for it.
#include <string_view>

inline constexpr std::string_view kGameEvents[] = {
    // On all sequences.
    "OnStart",  // the sequence was played
    "OnUpdate", // each frame, or after each period that the sequence sets

    // On the sequences of a unit.
    "BattleStart",     // the battle has begun
    "AssignUnit",      // the unit has joined a squad
    "WillDisbandUnit", // the unit is leaving its squad
    "UpdateFlag",      // the squad's flags have changed, or the unit has joined or left a squad
    "UpdateFlagUnit",  // the unit's own flags have changed
    "MapAreaUpdate",   // the terrain under the unit has changed; may also come for the first terrain

    // On the sequences of a squad.
    "UpdateCharge", // each frame while the player aims a power at a target, for heroes with m_updateCharge and m_specificChargeSequence
    // On the sequences of the battle.
    "ObjectiveTaken",   // a capture point now belongs to the player's side (User::Team)
    "ObjectiveLost",    // a capture point now belongs to another side
    "OnInfoPopupClose", // the player has seen the hero that a tutorial battle unlocked
    // On the sequences of a lesson.
    "OnSculptorUnlocked", // the sculptor's unlock sequence has ended

    // On the sequences of the camp.
    "MineFull", "MineEmpty", // for miners: the bank is full, or has room
    // The number is that of the training place.
    "StartUpgrade0", "StartUpgrade1", // the place begins to show a training
    "EndUpgrade0", "EndUpgrade1",     // the place shows the end of the training
};
