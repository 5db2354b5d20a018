#pragma once
// For people who develop the game: attacks a stage of the campaign without the world map (--battle).
#include <string>

/// Asks the server for the battle and opens it.
void AttackStage(const std::string& p_stage);
