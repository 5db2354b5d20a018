#pragma once
// Attacks without the world map (--battle): for developers, and for the neighbour whom ./play lets raid the player. If the army has no
// squads, it gets all heroes that can come along.
#include <string>

/// Asks the server for the battle and opens it. p_target is a stage of the campaign, a player whose plan the map offers, or "anybody" for
/// the first of these plans.
void AttackStage(const std::string& p_target);
