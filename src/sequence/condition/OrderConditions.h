#pragma once
// Predicates on the squads in the scene, by their side and number, and on what they are told to do. Where a tag is asked for,
// they measure to the first object that carries it; a squad exactly at the distance is not close.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class UnitData;

class OrderConditions
{
public:
    /// Its group goes there. Without a tag: it still follows an order of the player.
    static bool SquadDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    /// Its group is there.
    static bool SquadPosition(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool SquadSelected(TeamPlayer p_team, int p_index);
    static bool IsAnySquadSelected();

    // --- Planned orders ---
    static bool OrderSelected(bool p_isSelected);
    static bool OrderDestination(TeamPlayer p_team, int p_index, const std::string& p_tag, float p_close);
    static bool OrderTime(TeamPlayer p_team, int p_index, int p_time);

    /// With which the player attacks. Without a troop: of any type.
    static bool ActiveArmyHasSquad(const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

private:
    BOOST_DESCRIBE_CLASS(OrderConditions, (),
                         (SquadDestination, SquadPosition, SquadSelected, IsAnySquadSelected, OrderSelected, OrderDestination, OrderTime,
                          ActiveArmyHasSquad),
                         (), ())
};
