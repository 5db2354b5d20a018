#pragma once
// The course of a battle: its start, the landing, what its screen shows. Nothing happens where there is no battle.
#include <boost/describe/class.hpp>

class BattleMethods
{
public:
    /// Plays its start, which has to call Landing.
    static void StartBattle();
    /// From now on the units fight. The delay is for those who show it.
    static void Landing(float p_delay);
    static void DisplayBattleUI(bool p_enable);
    static void DisplayBattleTimer(bool p_enable);

private:
    BOOST_DESCRIBE_CLASS(BattleMethods, (), (StartBattle, Landing, DisplayBattleUI, DisplayBattleTimer), (), ())
};
