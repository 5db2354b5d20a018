#pragma once
// Predicates on squads, by side and index, and on their orders. Those with a tag hold when the tested place is nearer than
// p_close to the first active object with this tag.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class UnitData;

class OrderConditions
{
public:
    /// Tests the destination of the squad's group. Without a tag: whether the group still follows an order, not its AI.
    static bool SquadDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    /// Tests where the squad's group stands.
    static bool SquadPosition(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool SquadSelected(TeamPlayer p_team, int p_index);
    static bool IsAnySquadSelected();

    // --- Orders and the attack army ---
    static bool OrderSelected(bool p_isSelected);
    static bool OrderDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool OrderTime(TeamPlayer p_team, int p_index, int p_time);

    /// Whether the player's attack army has a squad with this hero and troop. Without p_troop the hero is enough.
    static bool ActiveArmyHasSquad(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

private:
    BOOST_DESCRIBE_CLASS(OrderConditions, (),
                         (SquadDestination, SquadPosition, SquadSelected, IsAnySquadSelected, OrderSelected, OrderDestination, OrderTime,
                          ActiveArmyHasSquad),
                         (), ())
};
