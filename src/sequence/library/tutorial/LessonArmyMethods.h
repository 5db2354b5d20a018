#pragma once
// Functions that fill the player's armies and move squads. Armies don't change during a replay: its sequences may be another player's.
#include "army/TeamPlayer.h"

#include <boost/describe/class.hpp>
#include <memory>
#include <string>

class Map;
class UnitData;

class LessonArmyMethods
{
public:
    // --- The attack army ---
    static void ClearActiveSquad();
    /// Adds a squad, in place of any with this index, with as many troops as the hero and the roster allow.
    static void SetActiveSquad(int p_squadIndex, const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

    /// Empties all plans of all maps; p_map is ignored. Call it only during the tutorial.
    static void ClearPassiveMap(const std::shared_ptr<Map>& p_map);

    // --- Moving in the scene, to the first object with the tag ---
    static void SetSquadDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team);
    /// Moves the squad's order and its banner to the object.
    static void SetSquadOrderDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team);

private:
    BOOST_DESCRIBE_CLASS(LessonArmyMethods, (),
                         (ClearActiveSquad, SetActiveSquad, ClearPassiveMap, SetSquadDestination, SetSquadOrderDestination), (), ())
};
