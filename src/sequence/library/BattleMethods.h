#pragma once
// The course of a battle: the attackers' landing, its start, what its screen shows. Without a battle or a deployment, all
// but PostLanding do nothing.
#include "battle/deployment/LandingType.h"

#include <boost/describe/class.hpp>

class Sequence;

class BattleMethods
{
public:
    // --- The attackers' turtles ---
    /// Moves the turtles at the beach to the place for this kind of landing.
    static void PreLanding(LandingType p_landingType);
    /// Lets the owner, a turtle, swim back.
    static void PostLanding(Sequence& p_sequence);
    /// Puts the turtles into their slots at the beach, or back to their waiting places.
    static void SwitchTurtleToBeach(bool p_enable);

    // --- The battle ---
    /// Plays the sequence of the battle's start, which has to call Landing.
    static void StartBattle();
    /// Begins the fight. p_delay: seconds until the attackers begin to leave their turtles.
    static void Landing(float p_delay);
    static void DisplayBattleUI(bool p_enable);
    static void DisplayBattleTimer(bool p_enable);

private:
    BOOST_DESCRIBE_CLASS(BattleMethods, (),
                         (PreLanding, PostLanding, SwitchTurtleToBeach, StartBattle, Landing, DisplayBattleUI, DisplayBattleTimer), (), ())
};
