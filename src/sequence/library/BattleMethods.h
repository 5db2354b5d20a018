#pragma once
// The course of a battle: the attackers' landing, its start, what its screen shows. Where there is no battle or no deployment
// nothing happens.
#include "battle/deployment/LandingType.h"

#include <boost/describe/class.hpp>

class Sequence;

class BattleMethods
{
public:
    // --- The attackers' turtles ---
    /// All of them move.
    static void PreLanding(LandingType p_landingType);
    /// The one that owns the sequence swims back.
    static void PostLanding(Sequence& p_sequence);
    /// Puts them before their beaches, or back to where they wait.
    static void SwitchTurtleToBeach(bool p_enable);

    // --- The battle ---
    /// Plays its start, which has to call Landing.
    static void StartBattle();
    /// From now on the units fight. The delay is for those who show it.
    static void Landing(float p_delay);
    static void DisplayBattleUI(bool p_enable);
    static void DisplayBattleTimer(bool p_enable);

private:
    BOOST_DESCRIBE_CLASS(BattleMethods, (),
                         (PreLanding, PostLanding, SwitchTurtleToBeach, StartBattle, Landing, DisplayBattleUI, DisplayBattleTimer), (), ())
};
