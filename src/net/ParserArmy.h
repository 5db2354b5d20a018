#pragma once
// Reads armies: the player's attack army and defence plans, opponents' plans, and the armies kept in replays, stages and
// tutorial data. What another player sent may be absurd: it costs at most that squad or its data, never the caller.
#include "army/TeamPlayer.h"
#include "engine/object/Value.h"

class Army;
class Squad;

class ParserArmy
{
public:
    /// Null for a value without "squads".
    static std::shared_ptr<Army> ParseArmy(const Value& p_army, TeamPlayer p_team);
    /// Replaces the player's defence plans by "battle_plans".
    static void ParsePlans(const Value& p_reply);
    /// Replaces the squads of the player's attack army by those of "army".
    static void ParseActiveArmy(const Value& p_reply);
    /// Gives the squads that the camps can't fill any more fewer troops, or others.
    static void CheckActiveArmy();

    static std::shared_ptr<Squad> ParseSquad(const Value& p_squad, TeamPlayer p_team, int p_fallbackIndex,
                                             const std::shared_ptr<Army>& p_army);
    static bool ParseSquadComposition(const std::shared_ptr<Squad>& p_squad, const Value& p_values);
    static bool ParseSquadData(const std::shared_ptr<Squad>& p_squad, const Value& p_values, int p_fallbackIndex);
};
