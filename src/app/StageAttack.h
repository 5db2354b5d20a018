#pragma once
// Attacks without the world map, for people who develop the game and for the neighbour of ./play (--battle). Without squads of his
// own the player takes all heroes along.
#include <string>

/// Asks the server for the battle and opens it. p_target: a stage of the campaign, the name of a player whose plan the player's
/// map offers, or "anybody" for the newest of those.
void AttackStage(const std::string& p_target);
