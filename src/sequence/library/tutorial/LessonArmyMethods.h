#pragma once
// The player's squads, and where squads stand and go. Watched recordings, which other players make, change no army.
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
    /// Makes the squad anew, with as many troops as the camp has for the hero.
    static void SetActiveSquad(int p_squadIndex, const std::shared_ptr<UnitData>& p_hero, const std::shared_ptr<UnitData>& p_troop);

    /// Empties every plan of every map, whichever is given: only for players who are still in the tutorial.
    static void ClearPassiveMap(const std::shared_ptr<Map>& p_map);

    // --- In the scene: to the first object with the tag ---
    static void SetSquadDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team);
    /// Puts the banner of the squad's order there.
    static void SetSquadOrderDestination(const std::string& p_tag, int p_squadIndex, TeamPlayer p_team);

private:
    BOOST_DESCRIBE_CLASS(LessonArmyMethods, (),
                         (ClearActiveSquad, SetActiveSquad, ClearPassiveMap, SetSquadDestination, SetSquadOrderDestination), (), ())
};
