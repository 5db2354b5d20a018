#pragma once
// Custom steps of the lessons.
#include <boost/describe/class.hpp>

class Sequence;

class ActionSystemTutorial
{
public:
    /// After the seconds that the context holds as "delay".
    static void DisplayBattleResult(Sequence& p_sequence);
    /// Gives the price of the first hero, with which the player recruits one in a lesson of the hero shop.
    static void AddFakePremiumForHeroBuy();

private:
    BOOST_DESCRIBE_CLASS(ActionSystemTutorial, (), (DisplayBattleResult, AddFakePremiumForHeroBuy), (), ())
};
