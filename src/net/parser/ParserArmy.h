#pragma once
// Reads armies, the player's and those of others, from replies, recordings and content. Damaged parts are skipped and never throw, because
// other players may have sent them.
#include "army/TeamPlayer.h"
#include "net/ParseManager.h"

#include <boost/describe/class.hpp>

class Army;
class Squad;

class ParserArmy
{
public:
    // --- Replies ---
    static void user_zerkavons_get(const Value& p_reply, const RequestHandler& p_handler);
    static void user_zerkavons_new(const Value& p_reply, const RequestHandler& p_handler);
    static void user_zerkavons_update(const Value& p_reply, const RequestHandler& p_handler);
    static void user_zerkavons_delete(const Value& p_reply, const RequestHandler& p_handler);
    static void army_get(const Value& p_reply, const RequestHandler& p_handler);
    static void army_update(const Value& p_reply, const RequestHandler& p_handler);
    static void army_refill(const Value& p_reply, const RequestHandler& p_handler);

    // --- The army reader ---
    /// Null for a value without "squads".
    static std::shared_ptr<Army> ParseArmy(const Value& p_army, TeamPlayer p_team);
    /// Takes the list of the player's defence plans from "battle_plans". Keeps the game's own version of a listed plan, and
    /// new plans that the server doesn't have yet.
    static void ParsePlans(const Value& p_reply);
    /// Replaces the squads of the player's attack army by those of "army", and calls CheckActiveArmy.
    static void ParseActiveArmy(const Value& p_reply);
    /// Removes troops for which the camps are too small. A squad that would be left without troops, or whose hero can't lead them, gets
    /// another kind that he can lead. It keeps its troops if no camp has room for a full squad.
    static void CheckActiveArmy();

    static std::shared_ptr<Squad> ParseSquad(const Value& p_squad, TeamPlayer p_team, int p_fallbackIndex,
                                             const std::shared_ptr<Army>& p_army);
    static bool ParseSquadComposition(const std::shared_ptr<Squad>& p_squad, const Value& p_values);
    static bool ParseSquadData(const std::shared_ptr<Squad>& p_squad, const Value& p_values, int p_fallbackIndex);

    BOOST_DESCRIBE_CLASS(ParserArmy, (),
                         (user_zerkavons_get, user_zerkavons_new, user_zerkavons_update, user_zerkavons_delete, army_get, army_update,
                          army_refill),
                         (), ())
};
