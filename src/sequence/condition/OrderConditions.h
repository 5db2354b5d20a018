#pragma once
// Predicates on the squads in the scene, by side and index, and on their orders. Those with a tag measure to the first object that has it;
// a squad exactly at the distance p_close isn't close.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class UnitData;

class OrderConditions
{
public:
    /// Whether the squad's group moves to the tagged object. Without a tag: whether it still follows an order of the player.
    static bool SquadDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    /// Whether the squad's group stands near the tagged object.
    static bool SquadPosition(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool SquadSelected(TeamPlayer p_team, int p_index);
    static bool IsAnySquadSelected();

    // --- Planned orders ---
    static bool OrderSelected(bool p_isSelected);
    static bool OrderDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool OrderTime(TeamPlayer p_team, int p_index, int p_time);

    /// Whether the player's attack army has a squad with this hero and troop. Without a troop: with any.
    static bool ActiveArmyHasSquad(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

private:
    BOOST_DESCRIBE_CLASS(OrderConditions, (),
                         (SquadDestination, SquadPosition, SquadSelected, IsAnySquadSelected, OrderSelected, OrderDestination, OrderTime,
                          ActiveArmyHasSquad),
                         (), ())
};
