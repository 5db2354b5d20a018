#pragma once
// For people who develop the game: attacks a stage of the campaign without the world map (--battle).
// Without squads of his own the player takes all heroes along.
#include <string>

/// Asks the server for the battle and opens it.
void AttackStage(const std::string& p_stage);
